/*
 * Wires the placement bar and its balloons to the editor's selected piece, and slides the bar in
 * and out. Setup makes the bar first, because the balloons hang on its tabs. Button actions go
 * through bind, which looks up the selection at the moment of the touch. Both show and hide run
 * through slideTo, which strips the bar of touch areas and balloons; only the end of show gives
 * them back.
 */
#include "scenes/deco/panel/LayoutPanel.h"

#include "async/Tween.h"
#include "platform/art/Art.h"
#include "scenes/deco/LayoutDecoItemScene.h"
#include "scenes/deco/LayoutHelper.h"
#include "scenes/deco/panel/SelectHelper.h"
#include "ui/toast/Toast.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {
using Piece = Ref<DecoItemSprite>;
// 550 + 90 = 640, so the hidden bar begins exactly where the shown one ends.
constexpr double HiddenPanelY = LayoutPanel::BOTTOM_POSITION_Y + LayoutPanel::HEIGHT;
}  // namespace

LayoutPanel::LayoutPanel(LayoutDecoItemScene* editor) : editor_(editor) {}

LayoutPanel::~LayoutPanel() = default;

template <class Action>
void LayoutPanel::bind(TmButton& button, Action action) {
  // The selection is read at each touch, not when the button is bound, so one binding serves
  // whatever piece is selected later. The action may rely on a piece that is not null.
  button.sigTouch.add(this, [this, action] {
    if (Piece piece = editor_->selectedItemSprite()) action(piece);
  });
}

void LayoutPanel::setUp() {
  Container::setUp();
  setUpBar();
  setUpBalloons();

  // It is a child of the panel and not of the bar, so it can be seen while the bar is invisible.
  openButton_ = addChild(Art::make<TmButton>("deco/panel.svg#openButton"));
  openButton_->setName("openButton");
  openButton_->setPosition(view_->closeButton->x(), HiddenPanelY - 37);
  for (TmButton* button : {openButton_.get(), view_->closeButton.get()}) {
    button->setVisible(false);
    ScreenResolutionUtil::keepToEdge(*button, -1);
  }
  // The open button comes back only through this handler: a hide() called from elsewhere leaves
  // the panel without it. If show() interrupts the slide, the future stays open and the button
  // stays hidden.
  view_->closeButton->sigTouch.add(
      this, [this] { hide().then(this, [this] { openButton_->setVisible(true); }); });
  openButton_->sigTouch.add(this, [this] { show(); });
}

void LayoutPanel::setUpBar() {
  view_ = addChild(make<LayoutItemPanelView>());
  view_->setVisible(false);

  flipToggle_ = keep(make<TabButtonGroup>());
  // A second touch on the tab switches it off. The change then arrives with an empty name, which
  // sets the piece upright again.
  flipToggle_->enableDeactiveByTouch = true;
  flipToggle_->addTabButton(view_->btnInvert);
  flipToggle_->sigChange.add(this, [this](const QString& active) {
    if (Piece piece = editor_->selectedItemSprite()) piece->setInverted(!active.isEmpty());
  });
  bind(*view_->btnKettei, [this](const Piece&) {
    editor_->decidePosition();
    sigComplete.dispatch();
  });
  bind(*view_->btnRemove, [this](const Piece&) {
    // The piece is gone before either signal goes out, and listeners of sigComplete hear of it
    // before those of sigRemove.
    editor_->removeSelectedItemSprite();
    sigComplete.dispatch();
    sigRemove.dispatch();
  });
}

void LayoutPanel::showInverted(bool inverted) {
  flipToggle_->setActiveTab(inverted ? view_->btnInvert.ref() : nullptr);
}

// Sliding.

Future<> LayoutPanel::slideTo(double y) {
  openButton_->setVisible(false);
  view_->closeButton->setVisible(false);
  // An empty name matches no tab, so this closes whatever balloon is open. The group keeps its
  // active tab, and show() uses that to open the same balloon again.
  openBalloon({});
  for (auto* control : view_->touchables()) control->removeTouchArea();
  // Stopping the old slide keeps its future from completing, so the end of an interrupted hide()
  // cannot make the bar invisible while it is coming in.
  if (slide_) slide_->stop();
  slide_ = Tween::to(view_.get(), 0.3, {.y = y}, Ease::CubicOut);
  return slide_->done();
}

Future<> LayoutPanel::show() {
  // The slide starts from below even if a hide() was still on its way, so the bar jumps down first
  // in that case.
  view_->setY(HiddenPanelY);
  view_->setVisible(true);
  return slideTo(BOTTOM_POSITION_Y).then(this, [this] {
    view_->closeButton->setVisible(true);
    // Touch areas are renewed only now that the bar has reached its place, since the slide ran
    // without them.
    for (auto* control : view_->touchables()) control->refreshTouchArea();
    if (const Ref<TabButton>& tab = balloonTabs_->activeTab()) openBalloon(tab->name());
  });
}

Future<> LayoutPanel::hide() {
  return slideTo(HiddenPanelY).then(this, [this] { view_->setVisible(false); });
}

// Balloons.

void LayoutPanel::setUpBalloons() {
  auto order = make<DecoUiFukidashiOrder>();
  auto restack = [this](TmButton& button, Restack step) {
    // The container is asked of the piece at the touch, so the step acts on the layer in which the
    // piece stands then.
    bind(button, [step](const Piece& piece) { (piece->container()->*step)(piece); });
  };
  restack(*order->btnFront, &DecoItemSpriteContainer::moveFront);
  restack(*order->btnBehind, &DecoItemSpriteContainer::moveBehind);
  restack(*order->btnMostFront, &DecoItemSpriteContainer::moveMostFront);
  restack(*order->btnMostBehind, &DecoItemSpriteContainer::moveMostBehind);

  auto move = make<DecoUiFukidashiMove>();
  auto nudge = [this](TmButton& button, double dx, double dy) {
    bind(button, [dx, dy](const Piece& piece) { LayoutHelper::move(*piece, dx, dy); });
  };
  // One touch moves the piece by one unit. y grows downwards, so up is -1.
  nudge(*move->btnLeft, -1, 0);
  nudge(*move->btnRight, 1, 0);
  nudge(*move->btnUp, 0, -1);
  nudge(*move->btnDown, 0, 1);

  auto select = make<DecoUiFukidashiSelect>();
  bind(*select->btnFront, [this](const Piece& piece) {
    selectNeighbour(SelectHelper::getFrontItemSprite(*editor_->decoRoom(), piece),
                    "これ以上、前にアイテムはありません");
  });
  bind(*select->btnBehind, [this](const Piece& piece) {
    selectNeighbour(SelectHelper::getBehindItemSprite(*editor_->decoRoom(), piece),
                    "これ以上、後にアイテムはありません");
  });

  balloonTabs_ = keep(make<TabButtonGroup>());
  balloonTabs_->enableDeactiveByTouch = true;
  balloonTabs_->sigChange.add(this, &LayoutPanel::openBalloon);
  addBalloon(view_->btnOrder, order);
  addBalloon(view_->btnMove, move);
  addBalloon(view_->btnSelect, select);
}

void LayoutPanel::addBalloon(const Ref<TabButton>& tab, const Ref<View>& balloon) {
  balloon->setPosition(8, BOTTOM_FUKIDASHI_Y);
  balloonTabs_->addTabButton(tab);
  // This reference keeps the balloon alive while it is off the stage, as openBalloon takes closed
  // ones from their parent.
  balloons_[tab->name()] = keep(balloon);
}

void LayoutPanel::openBalloon(const QString& tabName) {
  // Each balloon is taken off before the match is added, so at most one is open, and none when the
  // active tab has been switched off.
  for (const auto& [name, balloon] : balloons_) {
    balloon->removeFromParent();
    if (name == tabName) addChild(balloon);
  }
}

void LayoutPanel::selectNeighbour(const Piece& found, const QString& whenNone) {
  found ? editor_->selectItemSprite(found) : Toast::show(whenNone, 1);
}
