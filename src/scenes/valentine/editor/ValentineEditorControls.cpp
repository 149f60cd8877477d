/*
 * Slides the editor's buttons and score panel in and out, and fits the panel to its number of
 * parameters. `shownShare_` runs from 0 (away) to 1 (in place), and `arrange` derives all three
 * positions from it. `settle` gives the touch areas back once nothing moves.
 */
#include "scenes/valentine/editor/ValentineEditorControls.h"

#include "async/Tween.h"
#include "helper/valentine/ValentineUtil.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"

ValentineEditorControls::ValentineEditorControls() = default;
ValentineEditorControls::~ValentineEditorControls() = default;

void ValentineEditorControls::setUp() {
  ViewOf::setUp();
  tags_.emplace(*scorePanel, 14, 98);
  tags_->maxDisplayNum = 4;
  tags_->bgWhite = false;
  setVisible(false);
  ScreenResolutionUtil::keepToEdge(*btnKagu, 1);
  ScreenResolutionUtil::keepToEdge(*btnGuest, -1);
  ScreenResolutionUtil::keepToEdge(*scorePanel, -1);
}

void ValentineEditorControls::showScore(const V2018RoomStatus& status) {
  tfValentine->setText(QString::number(status.valentinePoint()));
  std::vector<ItemParameter> best = ValentineUtil::strongestParameters(status);
  // Each parameter takes a row of 40: three make 120, so the panel is 264 high and the detail
  // button stands at 224.
  double rows = 40 * double(best.size());
  tags_->reset();
  // All of them count here, whatever party event the player has looked at.
  int index = 0;
  for (const auto& [key, value, bonus] : best) tags_->setOrAdd(index++, key, value, bonus);

  panelHeight_ = 144 + rows;
  bg->removeAllChildren();
  bg->addChild(Art::make("valentine/parts.svg#darkPanel", {224, panelHeight_}));
  btnDetial->setY(104 + rows);
  settle();
}

void ValentineEditorControls::slide(bool in) {
  // Asking again for the direction already taken changes nothing, even in the middle of a slide.
  if (std::exchange(isShown_, in) == in) return;
  setVisible(true);
  for (TmButton* button : buttons()) button->removeTouchArea();
  if (slide_) slide_->stop();
  // Starts from the share reached so far, so turning round halfway causes no jump.
  auto step = [this, from = shownShare_, in](double done) {
    shownShare_ = std::lerp(from, in ? 1. : 0., done);
    arrange();
  };
  slide_ = Tween::run(this, 0.3, step, Ease::QuadOut);
  slide_->done().then(this, [this] {
    // Cleared before `settle`, which gives no touch areas while a slide is set.
    slide_ = nullptr;
    setVisible(isShown_);
    settle();
  });
}

void ValentineEditorControls::arrange() {
  // At a share of 0.5 this button stands at -36, halfway between -88 and 16.
  btnKagu->setY(std::lerp(-88., 16., shownShare_));
  btnGuest->setY(std::lerp(-54., 11., shownShare_));
  scorePanel->setY(LayoutConst::SCREEN_HEIGHT - panelHeight_ * shownShare_);
}

/// Under another screen they wait for their touch areas until the editor is back on the stage.
void ValentineEditorControls::settle() {
  arrange();
  if (slide_ || !isShown_ || !isOnStage()) return;
  for (TmButton* button : buttons()) button->refreshTouchArea();
}
