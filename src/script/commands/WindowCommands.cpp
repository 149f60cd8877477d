/*
 * Shows windows and toasts, and what the server has answered to the script's report. Windows hold
 * up the script until they are done, while toasts let it go on. `ShowItemWindowCommand` and
 * `ShowChangeValuesCommand` read the runtime's `changeValues`, so the report should have been sent
 * and waited for before them.
 */
#include "script/commands/WindowCommands.h"

#include "model/Master.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/player/ChangeValues.h"
#include "model/player/PersonalityInfo.h"
#include "model/player/UpdateValues.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/museum/ShowMuseumHelpTask.h"
#include "script/ScriptPaths.h"
#include "script/ScriptRuntime.h"
#include "script/TalkTextConverter.h"
#include "task/ShowGetRecipeTask.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/GetItemWindow.h"
#include "ui/toast/Toast.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

namespace {

// Level and kmoney count here although `refreshMeters` moves neither, so the header can appear
// without a meter moving.
bool showsOnHeader(const ChangeValues& changes) {
  return std::ranges::any_of(std::array{changes.hungry, changes.fatigue, changes.clean, changes.exp,
                                        changes.level, changes.tolmi, changes.kmoney},
                             &ChangeValue::isChanged);
}

/// Whether one of them moves.
bool refreshMeters(MyRoomScene& home, const ChangeValues& changes) {
  auto chime = [] { XSoundManager::playSe(SeAssets::getXSound("sys_param_up")); };
  if (changes.hungry.isChanged()) home.refreshHungry(changes.hungry.add);
  if (changes.clean.isChanged()) home.refreshClean(changes.clean.add);
  if (changes.fatigue.isChanged()) {
    chime();
    home.refreshFatigue(changes.fatigue.add);
  }
  if (changes.exp.isChanged()) {
    chime();
    home.refreshHappy(changes.exp.add);
  }
  if (changes.tolmi.isChanged()) home.refreshTolmi(changes.tolmi.add);
  // Tolmi is left out: when it alone changes, it is refreshed but the script doesn't pause for it.
  return std::ranges::any_of(
      std::array{changes.hungry, changes.clean, changes.fatigue, changes.exp},
      &ChangeValue::isChanged);
}

}  // namespace

void AlertCommand::run(QString message, QString title) {
  sleepUntil(TamveloDialog::showAlert(title, TalkTextConverter::convert(message)));
}

void MiniMessageCommand::run(double life, QString message) {
  Toast::show(message, life);
}

void InfoPageCommand::onConverted(Script& script) {
  if (!ScriptPaths::isSafeAddress(argument<0>())) script.reportFault(line, "no safe address");
}

void InfoPageCommand::run(QString url) {
  // An address that was reported at conversion is refused here again, and the script goes on
  // without a window.
  if (!ScriptPaths::isSafeAddress(url)) return;
  InfomationWindow::show(url);
  sleep();
  InfomationWindow::sigClose.addOnce(this, &InfoPageCommand::wake);
}

void ShowItemWindowCommand::run(int itemId, int num, QString title) {
  Ref<ItemInfo> info = Master::getItemInfoById(itemId);
  if (!info) return fault("there is no item " + QString::number(itemId));
  const Ref<ChangeValues>& answer = runtime()->changeValues;
  // The report may have failed, or he had no room for it.
  bool hasCome = answer ? answer->items.contains(itemId) : !runtime()->futureError;
  // Only an item of the report can be held back. If the answer lacks it, or there is no answer but
  // an error, no window comes. An item that the report doesn't name is shown in any case.
  if (runtime()->updateValues()->items.contains(itemId) && !hasCome) return;
  // A recipe has its own task, which uses neither the number nor the title.
  if (!info.as<ItemInfoRecipe>()) {
    return sleepUntil(GetItemWindow::show(Director::runningScene(), info, num, {.title = title}));
  }
  std::vector recipes{Item::create(itemId, 1)};
  auto shown = make<ShowGetRecipeTask>(recipes, Director::topLayerSprite())->start();
  if (Ref<CharaRoomScene> host = runtime()->targetSelector->charaRoomScene()) {
    host->restrictTabEnable = true;
    auto release = [host = host.get()] { host->restrictTabEnable = false; };
    // Given for success and for failure, so that an error doesn't leave the tab restricted.
    shown.then(host.get(), release, release);
  }
  sleepUntil(shown);
}

void ShowChangeValuesCommand::run() {
  Ref<ChangeValues> changes = runtime()->changeValues;
  auto home = scene().as<MyRoomScene>();  // other scenes have no meters
  // Without an answer the header is hidden too, before the command gives up.
  if (home) home->header->setVisible(changes && showsOnHeader(*changes));
  if (!changes) return;
  double pause = 0;
  if (Ref<PersonalityInfo> personality = changes->personalityInfo()) {
    Toast::show("性格が" + personality->nameJp + "になりました", 2);
    pause = 0.5;
  }
  // This replaces the pause for the personality and isn't added to it: a new personality alone
  // waits 0.5 seconds, one with a moved meter 1.6.
  if (home && refreshMeters(*home, *changes)) pause = 1.6;
  if (pause > 0) sleep(pause);
}

void GeneralCommand::run(QString id, int, int) {
  // Other ids do nothing, and the script goes straight on.
  if (id == "show_museum_help") sleepUntil(make<ShowMuseumHelpTask>(scene(), true)->start());
}
