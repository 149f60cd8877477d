/*
 * Fetches the notices, then their posters, and only then builds the rows. The order matters
 * because a notice carries just its poster's id, and noticeRows looks the poster up in
 * UserDataCache without waiting. Touching a row opens the notice that was stored in it.
 */
#include "scenes/recruit/WatchRecruitListScene.h"

#include "platform/art/View.h"
#include "scenes/recruit/RecruitHelper.h"
#include "scenes/recruit/WatchPostedRecruitScene.h"
#include "service/RecruitService.h"
#include "service/Services.h"
#include "service/social/UserDataCache.h"
#include "ui/list/UserRow.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct WatchRecruitListSceneView : ViewOf<WatchRecruitListSceneView> {
  static constexpr auto File = "recruit/list.svg";
  Part<Node> text_no_message{this, "text_no_message"};
  Part<TmButton> btnReturn{this, "btnReturn"};
};

// The ids "level", "values" and "message_oneline" must match the keys that noticeRows writes.
constexpr auto NoticeRow = R"(
  <frame>
    <imageLoader id="image" scale="false">88</imageLoader>
    <label id="name" x="104" y="0" width="720" alignH="fill" autosize="true">
      <font color="#003399" size="28"/></label>
    <label id="level" x="104" y="37" width="340" alignH="fill" autosize="true">
      <font color="#B07A3C" size="20"/></label>
    <label id="values" x="330" y="38" width="500" alignH="fill"><font color="#2F8FB8" size="19"/></label>
    <label id="message_oneline" x="104" y="65" width="720" alignH="fill">
      <font color="#524027" size="20"/></label>
  </frame>)";

// Needs the posters in the cache already; a notice whose poster isn't there gets no row.
ValueList noticeRows(const std::vector<Ref<Recruit>>& notices) {
  ValueList rows;
  for (const auto& notice : notices) {
    auto poster = UserDataCache::getUser(notice->userDataId);
    if (!poster) continue;
    ValueMap row = UserRow::record(poster);
    // This label starts at x 330, inside the level's box, which runs from 104 to 444. The leading
    // full-width spaces push the words to the right, clear of the level text.
    row["values"] = "　　　　　　　希望なでまわり頻度: " +
                    RecruitHelper::createStrokeFrequencyText(notice->strokeFrequency);
    row["level"] = RecruitHelper::createPosterText(*poster, ": ");
    row["message_oneline"] = UserRow::firstLine(notice->message);
    // The row shows only the first line of the message, so the whole notice travels along for the
    // page that a touch opens.
    row["recruit"] = notice;
    rows.push_back(row);
  }
  return rows;
}

}  // namespace

void WatchRecruitListScene::initialize() {
  ListPage::initialize();
  auto view = addChild(make<WatchRecruitListSceneView>());
  view->text_no_message->setVisible(false);
  view->btnReturn->sigTouch.addOnce(this, [] { Director::popScene(); });
  sigRow.add(this, [](const Value& row) {
    Director::pushScene(make<WatchPostedRecruitScene>(row["recruit"].toObject<Recruit>(),
                                                      row["data"].toObject<UserData>()));
  });
  // Searches only the first time the scene becomes active; coming back from a notice keeps the
  // list as it was.
  sigSceneActive.addOnce(this, [this, view] { find(view->text_no_message); });
}

// An empty result shows the text that initialize has hidden, and a failure goes to closeWithError
// with this page's own message.
void WatchRecruitListScene::find(const Ref<Node>& ifNone) {
  HandleFutureUtil::syncQuietly($recruit().find())
      .then(
          this,
          [this, ifNone](const Notices& notices) {
            notices.empty() ? ifNone->setVisible(true) : showNotices(notices);
          },
          [this](const Error& error) {
            closeWithError("ぽむる友募集の取得に失敗しました", error);
          });
}

void WatchRecruitListScene::showNotices(const Notices& notices) {
  std::vector<QString> posterIds;
  for (const auto& notice : notices) posterIds.push_back(notice->userDataId);
  HandleFutureUtil::syncNormal(UserDataCache::loadUsers(posterIds), 30).then(this, [this, notices] {
    // Captures the notices by value, since the parameter is a reference that may be gone when the
    // rows are built.
    showList(NoticeRow, [notices] { return noticeRows(notices); });
  });
}
