/*
 * Shows the summed clothes parameters in a panel at the lower right, which starts below the screen
 * and slides to a height that fits its rows. A refresh fills the tags, sizes the board and places
 * the button before it asks for the slide.
 */
#include "scenes/party/start/AddParameterMiniPanel.h"

#include "async/Tween.h"
#include "scenes/party/start/ChoicedPartyMember.h"
#include "zel/display/LayoutConst.h"

namespace {
constexpr double SumPanelWidth = 240;
}

AddParameterMiniPanel::AddParameterMiniPanel() = default;
AddParameterMiniPanel::~AddParameterMiniPanel() = default;

void AddParameterMiniPanel::setUp() {
  ViewOf::setUp();
  parameters_.emplace(*tags, 0, 0, 2);
  parameters_->maxDisplayNum = 8;
  parameters_->horizontalGap = 175;
  parameters_->bgWhite = false;
  setPosition(LayoutConst::SCREEN_WIDTH - SumPanelWidth - 8, LayoutConst::SCREEN_HEIGHT);
}

void AddParameterMiniPanel::refresh(const ChoicedPartyMember& member) {
  parameters_->setKeyAndValues(member.getItemParameters());
  // Two tags share a row, rounded up: 5 tags give 3 rows, a board 172 high, the button at 124, and
  // a rest 166 above the screen's lower edge.
  int rows = (parameters_->currentNum() + 1) / 2;
  double height = 94 + 26 * rows;
  bg->removeAllChildren();
  bg->addChild(Art::make("party/start/sums.svg#board", {SumPanelWidth, height}));
  btnYoho->setY(46 + 26 * rows);
  slideTo(LayoutConst::SCREEN_HEIGHT - height + 6);
}

void AddParameterMiniPanel::slideTo(double y) {
  // The same height as before needs no slide, and leaves one that is under way alone.
  if (std::exchange(restingY_, y) == y) return;
  // A new height may come in mid-slide, and two tweens must not move the panel at once.
  if (slide_) slide_->stop();
  btnYoho->isDisabled = true;  // or it would take touches when its screen comes to the stage
  btnYoho->removeTouchArea();
  slide_ = Tween::to(this, 0.8, {.y = y}, Ease::QuadOut);
  slide_->done().then(this, [this] {
    slide_ = nullptr;
    btnYoho->isDisabled = false;
    btnYoho->refreshTouchArea();
  });
}
