/*
 * Runs the editor while no piece is being placed. On entry it listens for touches on pieces and
 * for releases on the screen: a touched piece leads on to the placing mode, and a release can
 * toggle the buttons. If the editor has a finger, entry also picks a tutorial guide by what has
 * been read and by how many pieces stand in the room.
 */
#include "scenes/deco/modes/ChoiceItemMode.h"

#include "async/Futures.h"
#include "scenes/deco/modes/LayoutDecoItemMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "ui/guide/KurageExplain.h"
#include "zel/display/Layouter.h"
#include "zel/ui/touch/TouchManager.h"

void ChoiceItemMode::enterMode() {
  TouchManager::sigUp.add(this, &ChoiceItemMode::onTouchScreen);
  Ref<DecoLayoutRoomContainer> pieces = editor()->decoRoom();
  pieces->setEnabledTouchContainers(true);
  pieces->sigTouchDecoItemSprite.add(
      this, [this](const Ref<DecoItemSprite>& sprite, const Ref<DecoItemSpriteContainer>&) {
        onTouchDecoItemSprite(sprite);
      });
  if (editor()->finger) {
    guide();
    // After a clear the count of placed pieces has changed, so the guide is chosen afresh.
    editor()->sigAllClear.add(this, &ChoiceItemMode::guide);
  }
  editor()->showButtons();
}

void ChoiceItemMode::exitMode() {
  dropCallbacks();
  // Leaving during the 0.35 seconds of a button slide drops the callback that would have ended it.
  // The side buttons are therefore enabled here, and the flag is cleared, or taps would stay
  // ignored on the next entry.
  if (std::exchange(workingSwitchButtons, false)) editor()->setSideButtonEnable();
  if (editor()->finger) editor()->finger->setVisible(false);
  editor()->decoRoom()->setEnabledTouchContainers(false);
}

void ChoiceItemMode::guide() {
  // Once this guide is read, nothing more shows until the guide to placing has been read as well.
  // From then on an empty room sends him to the stock, and one with a piece in it to the
  // completion button.
  if (!*alreadyShowMessage) {
    guideToStock(0.8).then(this, [] { *alreadyShowMessage = true; });
  } else if (*LayoutDecoItemMode::alreadyShowMessage) {
    // He may have put his piece away again.
    bool isEmpty = editor()->decoRoom()->createDecoLayout().getPlacedTotalNum() == 0;
    isEmpty ? guideToStock(0.4) : guideToComplete();
  }
}

Future<> ChoiceItemMode::guideToStock(double delay) {
  // There is one finger for all guides, so each of them sets its rotation, place and parent anew.
  $(editor()->finger).rotation(0).pos(-68, 308).visible(true).addTo(editor()->view->menuPanel);
  return KurageExplain::simpleShow(
      editor(), {"まずは倉庫から、\n作ったアイテムをとりだして部屋に配置してみてよ。\n\nフフフ…"},
      delay);
}

Future<> ChoiceItemMode::guideToComplete() {
  $(editor()->finger).rotation(90).pos(75, 434).visible(true).addTo(editor()->view->menuPanel);
  return KurageExplain::simpleShow(
      editor(), {"位置が決まったようだね。\nそれじゃあ「完了ボタン」を押してよ。"}, 0.4);
}

const ClassInfo& ChoiceItemMode::layoutDecoItemModeClass() const {
  return classOf<LayoutDecoItemMode>();
}

void ChoiceItemMode::onTouchDecoItemSprite(const Ref<DecoItemSprite>& sprite) {
  // Selected before the mode changes, because the placing mode may start a guide on entry that
  // needs the selected piece.
  editor()->selectItemSprite(sprite);
  editor()->changeMode(ModeHolder::get(layoutDecoItemModeClass()));
}

void ChoiceItemMode::onTouchScreen() {
  // Further taps are ignored until the slide is over, so the buttons are not turned round halfway.
  if (restrictTouchScreen || workingSwitchButtons || !editor()->isActive()) return;
  editor()->isShownButton() ? editor()->hideButtons() : editor()->showButtons();
  workingSwitchButtons = true;
  editor()->setSideButtonDisable();
  Futures::delayed(0.35).then(this, [this] {
    workingSwitchButtons = false;
    editor()->setSideButtonEnable();
  });
}
