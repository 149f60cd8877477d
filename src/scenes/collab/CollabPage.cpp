/*
 * Holds the actions that the collaboration pages share: web pages, the two reward lists and the
 * registered id. A reward list is pushed when fetchStatus succeeds; a failed fetch ends in an
 * alert and opens nothing.
 */
#include "scenes/collab/CollabPage.h"

#include "platform/net/Servers.h"
#include "scenes/collab/CollabRewardScenes.h"
#include "service/CampaignService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"

void CollabPage::showHelp() {
  showWebPage("/tamvelo_info/collab/help" + QString::number(info_->id) + ".html");
}

void CollabPage::showWebPage(const QString& url) {
  // A leading slash marks a path of the content server: for id 7, showHelp passes
  // /tamvelo_info/collab/help7.html and the server goes in front of it.
  WebViewUtil::show(url.startsWith(u'/') ? Servers::content() + url : url, *this);
}

void CollabPage::showOwnRewards() {
  auto open = [this](const Ref<CollabStatus>& status) {
    Director::pushScene(make<CollabPomulAppRewardScene>(info_, status));
  };
  // CollabRewardScene turns the null into an empty status.
  if (!info_->rewarded) return open(nullptr);
  fetchStatus().then(this, open);
}

void CollabPage::showOtherAppRewards() {
  fetchStatus().then(this, [this](const Ref<CollabStatus>& status) {
    Director::pushScene(make<CollabOtherAppRewardScene>(info_, status));
  });
}

Future<Ref<CollabStatus>> CollabPage::fetchStatus() {
  auto status = HandleFutureUtil::syncNoTimeout($campaign().getCollabStatus(info_), true, false);
  // The failure is reported here for both callers, which handle success only.
  status.then(
      this, [] {},
      [](const Error& error) {
        TamveloDialog::showAlert(
            "エラー", "達成状況の取得に失敗しました。\n" + DisplayErrorUtil::reason(error));
      });
  return status;
}

QString CollabPage::registeredId() const {
  const auto& ids = UserData::viewer()->collabUserIds;
  // The key is the game and not the collaboration, so a second collaboration with the same game
  // finds the same id.
  auto found = ids.find(info_->gameId);
  return found == ids.end() ? QString() : found->second;
}
