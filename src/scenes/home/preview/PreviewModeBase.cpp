/*
 * Runs one trial from entry to exit: the room is brought to rest, the subclass starts loading,
 * shows the piece and asks, and the answer ends the mode. Callbacks of loading, delay and question
 * are tied to entry_, which is made anew on entering and disposed of on leaving, so none of them
 * reaches a later stay. The server call in commit is the exception and may finish long after.
 */
#include "scenes/home/preview/PreviewModeBase.h"

#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/room/CharaRoomScene.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/dialog/TamveloQuestionDialog.h"
#include "util/DisplayErrorUtil.h"
#include "zel/ui/touch/TouchManager.h"

void PreviewModeBase::enterMode() {
  entry_ = make<Object>();
  room()->scrollBack();
  if (Ref<CharaRoomScene> scene = charaRoom()) {
    scene->pauseCreature();
    scene->scriptRuntime->end();  // and with it go its words and what the creature holds
    scene->pomul()->stopMove();
  }
  preview();
}

void PreviewModeBase::exitMode() {
  // The member is emptied before the disposal, so a second exit finds null and does nothing here.
  if (auto entry = std::exchange(entry_, nullptr)) entry->dispose();
  loadingIcon_.set(false);
  TouchManager::setEnableTouchArea(true);
  ScriptHelper::enableUi();
}

void PreviewModeBase::whenLoaded(const QString& name, const AnyFuture& loading,
                                 std::function<void()> show) {
  constexpr double Patience = 20;
  loadingIcon_.set(true);
  // The value is dropped, so one method serves every kind of load; `show` must get at the result
  // by its own captures.
  loading.withoutValue().within(Patience).then(
      entry_.get(),
      [this, show] {
        loadingIcon_.set(false);
        show();
      },
      [this, name](const Error& error) {
        leave();
        if (error.kind == Error::Kind::Timeout) return void(DisplayErrorUtil::timeout());
        TamveloDialog::showAlert("エラー", "「" + name + "」の\n読み込みに失敗しました。");
      });
}

void PreviewModeBase::confirm(double delay, OpenBox::Place place,
                              std::function<void(bool)> decide) {
  room()->delay(entry_.get(), delay, [this, place, decide] {
    auto question = OpenBox::open(make<TamveloQuestionDialog>("確認", "変更しますか？"),
                                  /*darken=*/false, place);
    room()->takeAlong(question.get());
    question->answer().then(entry_.get(), [this, decide](bool yes) {
      // The decision comes first, while the mode is still current; leaving ends the stay and with
      // it entry_.
      decide(yes);
      leave();
    });
  });
}

void PreviewModeBase::commit(const Equipments& wanted, const AnyFuture& call,
                             const QString& errorText) {
  Ref<UserData> player = UserData::viewer();
  Equipments before = std::exchange(player->equipments, wanted);
  // Tied to the app and not to entry_, since the mode is left right after a yes and a failure must
  // still be heard.
  call.withoutValue().then(
      app(), [] {},
      [=, begun = Clock::now()] {
        TamveloDialog::showAlert("エラー", errorText);
        if (player->asked >= begun) return;  // the record has been fetched since
        // Field by field, since he may have changed something else meanwhile.
        using E = Equipments;
        // Only fields that still hold the wanted value go back. If wall 10 became 12 and the call
        // fails, 12 turns into 10 again, but a 15 chosen meanwhile stays.
        for (int E::* field : {&E::cdId, &E::clothesId, &E::wallId, &E::floorId, &E::objId,
                               &E::tableId, &E::objX, &E::tableX}) {
          int& now = player->equipments.*field;
          if (now == wanted.*field) now = before.*field;
        }
      });
}

void PreviewModeBase::leave() {
  room()->exitCurrentMode();
}
