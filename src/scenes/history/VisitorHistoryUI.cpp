/*
 * Turns recorded visits into list rows and leads from a row to its visitor's room. Each visit
 * holds only the visitor's id, so the user's record is fetched from UserDataCache and joined with
 * the visit in visitRecord. The record travels along in the row, where onSelected picks it up
 * again.
 */
#include "scenes/history/VisitorHistoryUI.h"

#include "model/social/VisitorHistory.h"
#include "platform/art/Art.h"
#include "scenes/common/ListPage.h"
#include "scenes/history/HistoryData.h"
#include "service/social/UserDataCache.h"
#include "ui/list/UserRow.h"
#include "ui/status/FavoComponentCreator.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"

namespace {

constexpr auto VisitRow = R"(
  <frame>
    <imageLoader id="profile_img" scale="false">88</imageLoader>
    <label id="date" x="104" y="2" width="300" alignH="fill"><font color="#B07A3C" size="20"/></label>
    <image id="favo" x="688" scale="false">138,28</image>
    <label id="name_and_lv" x="104" y="29" width="640" alignH="fill" autosize="true">
      <font color="#003399" size="28"/></label>
    <image id="action_icon1" x="758" y="31" scale="false">28</image>
    <image id="action_icon2" x="792" y="31" scale="false">28</image>
    <label id="message_oneline" x="104" y="65" width="720" alignH="fill">
      <font color="#524027" size="20"/></label>
  </frame>)";

// The keys match the ids in VisitRow, except "user", which has no element there and only serves
// onSelected. The user must not be null, as it is dereferenced at once.
Value visitRecord(const VisitorHistory& visit, const Ref<UserData>& user) {
  ValueMap row{{"date", DisplayStringUtil::date_MDHMM(visit.created)},
               {"name_and_lv", user->userName + " LV" + QString::number(user->level)},
               {"message_oneline", UserRow::firstLine(user->message)},
               {"profile_img",
                UserRow::picture(*user, {.friendMark = UserData::viewer()->isFriend(user->id)})},
               {"favo", FavoComponentCreator::create(user)},
               {"user", user}};
  // Marks fill the icon places from the left without a gap. A visit with both a present and a
  // stroke uses action_icon1 and action_icon2; one with a stroke alone puts it into action_icon1.
  // VisitRow has just these two places, so a third kind of mark would need another.
  int slot = 0;
  auto mark = [&](const QString& name) {
    auto icon = Art::make("history/visitors.svg#" + name);
    icon->setName(name);
    row["action_icon" + QString::number(++slot)] = icon;
  };
  if (visit.isPresent()) mark("MiniIconPresent");
  if (visit.isStroke()) mark("MiniIconStroke");
  return row;
}

}  // namespace

VisitorHistoryUI::VisitorHistoryUI(const Ref<Container>& container)
    : AbstractPaginationHelper(
          ListPage::createList(container, "list", VisitRow, ListPage::PAGED_HEIGHT),
          make<VisitorHistoryData>()) {}

ValueList VisitorHistoryUI::createListData(const ValueList& datas) {
  ValueList rows;
  for (const Value& data : datas) {
    auto visit = data.toObject<VisitorHistory>();
    // Without a user there is nothing to show or to visit, so a page can have fewer rows than
    // records.
    if (auto user = UserDataCache::getUser(visit->visitorId))
      rows.push_back(visitRecord(*visit, user));
  }
  return rows;
}

void VisitorHistoryUI::onSelected(int, const Value& data) {
  TransitSceneUtil::transitOtherUserRoomScene(data["user"].toObject<UserData>());
}
