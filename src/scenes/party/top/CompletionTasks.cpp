/*
 * Shows the congratulations of a party event on the top layer and has the party service set a flag
 * for what was shown. Three of the tasks differ just in picture, count and flag and leave the rest
 * to `showPicture`; `ShowEventClearTask` chains two other tasks instead and sets its flag between
 * them.
 */
#include "scenes/party/top/CompletionTasks.h"

#include "helper/party/PartyEventUtil.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "platform/text/Text.h"
#include "scenes/party/result/ShowClearImageTask.h"
#include "scenes/party/top/ShowExplainCharaCoinTask.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "task/ShowDisplayObjectTask.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/core/Director.h"

void CompletionTask::showPicture(const char* name, const QString& count,
                                 PartyEventData::Flag flag) {
  auto picture = Art::make(QStringLiteral("party/top/completion.svg#") + name);
  picture->setName(name);
  if (!count.isEmpty()) picture->find<Text>("tfNum")->setText(count);
  auto show = make<ShowDisplayObjectTask>(picture, Director::topLayerSprite(), /*darkenBg=*/true);
  // The flag hangs on the show task's own signal, apart from the future that this task follows, so
  // the request doesn't hold up the end.
  show->sigCompleteShow.addOnce(this, [flag] { noteAsTold(flag); });
  follow(show->start());
}

void CompletionTask::noteAsTold(PartyEventData::Flag flag) {
  LoadingIcon::showDuring($party().setFlag(flag));
}

void ShowCompleteGuestTask::run(const Value&) {
  auto items = PartyEventUtil::getEventItems(/*includeLocked=*/true);
  // Items with `num` 0 count in the total but not as owned: numbers of 2, 0 and 1 give "2 / 3".
  auto owned = std::ranges::count_if(items, [](const Ref<Item>& item) { return item->num > 0; });
  showPicture("CompleteGuest", QString("%1 / %2").arg(owned).arg(items.size()),
              PartyEventData::ToldOneComplete);
}

// Shares its flag with `ShowCompleteGuestTask`, so whichever of the two is shown first rules out
// the other.
void ShowCompleteItemTask::run(const Value&) {
  showPicture(
      "CompleteItem",
      QString("%1 / %2").arg(PartyEventUtil::foundGuestNum()).arg(PartyEventUtil::guestTotalNum()),
      PartyEventData::ToldOneComplete);
}

void ShowEventClearTask::run(const Value&) {
  follow(make<ShowClearImageTask>(Director::topLayerSprite().get())->start().chain(this, [] {
    noteAsTold(PartyEventData::ToldCleared);
    return make<ShowExplainCharaCoinTask>(Director::topLayerSprite())->start();
  }));
}

void ShowCompleteFullTask::run(const Value&) {
  showPicture("CompleteFull", {}, PartyEventData::ToldAllCerts);
}
