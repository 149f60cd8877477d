/*
 * Puts each message box on Director's dialog layer and turns its closing into a future. alert()
 * and confirm() both go through show(), whose future gives the index of the chosen button, and
 * chain() reduces that to nothing or to a yes or no. closeAll() finds the open boxes in the layer
 * itself, so no list of them is kept.
 */
#include "zel/core/Dialog.h"

#include "zel/core/Director.h"
#include "zel/core/ZELSetting.h"
#include "zel/display/dialog/DialogBox.h"
#include "zel/util/DisplayObjectContainerUtil.h"

namespace {

QString orDefault(const QString& art, const QString& standard) {
  return art.isEmpty() ? standard : art;
}

/// The one of the game's message boxes: whichever has come last lies on top.
const Ref<Container>& layer() {
  return Director::dialogLayerSprite();
}

/// Completes with the index of the chosen button.
Future<int> show(const QString& title, const QString& message, const DialogOptions& options,
                 const std::vector<DialogWindow::Button>& buttons) {
  const QString& standard = title.isEmpty() ? ZELSetting::untitledDialogWindowBgClass
                                            : ZELSetting::defaultDialogWindowBgClass;
  auto window =
      DialogWindow::build(title, message, orDefault(options.windowArt, standard), buttons);
  auto box = make<DialogBox>(window, options.modal);
  Completer<int> answer;
  window->sigCompleteClose.add(box.get(), [box = box.get(), answer] {
    // Keeps the box alive past removeFromParent(), as it is still read below.
    Ref<DialogBox> self(box);
    box->removeFromParent();
    if (box->executeCallback) answer.complete(box->dialogWin()->choice());
  });
  // Centred, then shifted by a fixed 2 to the right and 24 up: with no offset, a window 400 high
  // on a stage of 1000 stands at 300 - 24 = 276.
  box->setPosition((Director::stageWidth() - DialogWindow::WIDTH) / 2 + options.offsetX + 2,
                   (Director::stageHeight() - window->dialogHeight()) / 2 + options.offsetY - 24);
  layer()->addChild(box);
  return answer.future();
}

DialogWindow::Button okButton(const QString& label, const DialogOptions& options) {
  return {label, orDefault(options.okArt, ZELSetting::defaultDialogOkButtonBgClass)};
}

Object* owner() {
  // Never given back, so that chain() has a living owner although Dialog has no instances.
  static auto* owner = new Ref<Object>(make<Object>());
  return owner->get();
}

}  // namespace

Future<> Dialog::alert(const QString& title, const QString& message, const DialogOptions& options) {
  return show(title, message, options, {okButton("　ＯＫ　", options)}).chain(owner(), [] {});
}

Future<bool> Dialog::confirm(const QString& title, const QString& message,
                             const DialogOptions& options) {
  DialogWindow::Button cancel{
      "キャンセル", orDefault(options.cancelArt, ZELSetting::defaultDialogCancelButtonBgClass)};
  // The order of the buttons decides the answer: OK is index 0 and gives true, any other choice
  // gives false.
  return show(title, message, options, {okButton(" 　ＯＫ 　", options), cancel})
      .chain(owner(), [](int choice) { return choice == 0; });
}

Future<> Dialog::error(const QString& message, const Error& error) {
  return alert("エラー", message + ' ' + error.toString());
}

bool Dialog::closeAll(bool executeCallback) {
  // A list apart from the layer, since closing takes boxes out of it. The flag has to be set
  // before close(), because the listener in show() reads it.
  auto boxes = DisplayObjectContainerUtil::getAllChildren<DialogBox>(*layer());
  for (const Ref<DialogBox>& box : boxes) {
    box->executeCallback = executeCallback;
    box->dialogWin()->close(0.15);
  }
  return !boxes.empty();
}
