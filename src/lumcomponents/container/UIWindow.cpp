#include "lumcomponents/container/UIWindow.h"

#include "lumcomponents/core/Shading.h"
#include "lumcomponents/navigation/UIBackButton.h"

namespace {

constexpr unsigned PanelColour = 0x666666, PanelColour7 = 0xF5F5F5, PanelLineColour = 0xBABABA;
constexpr double PanelOutline = 2, PanelShadowOffset = 4, PanelShadowAlpha = 0.2;
constexpr double ShineDepth = 24;  // below the content's top
constexpr double ButtonBarHeight = 26, ButtonsAboveBottom = 30;

}  // namespace

UIWindow::UIWindow(Container* parent, LayoutXml xml, const Attributes& attributes, double curve,
                   bool centre)
    : UIForm(parent, std::move(xml), attributes),
      curve_(curve < 0 ? CURVE : curve),
      centred_(centre) {}

UIWindow::~UIWindow() = default;

void UIWindow::setUp() {
  UIForm::setUp();
  if (!xml_.says("alt", "true") && !attributes_.style7) setMask(clip_ = addChild(make<Shape>()));
  if (xml_.has("leftButton")) setLeftButtonText(xml_["leftButton"]);
  if (xml_.has("rightButton")) setRightButtonText(xml_["rightButton"]);
  drawBackground();
}

QString UIWindow::leftButtonText() const {
  return leftButton_ ? leftButton_->text() : QString();
}

QString UIWindow::rightButtonText() const {
  return rightButton_ ? rightButton_->text() : QString();
}

void UIWindow::setButtonText(Ref<UIBackButton>& button, double x, const QString& text) {
  if (!button) {
    button = make<UIBackButton>(this, x, attributes_.height - ButtonsAboveBottom, text, 0,
                                UIBackButton::Look{.classic = false, .arrow = false});
  }
  button->setText(text);
  button->setVisible(!text.isEmpty());
  button->setFixwidth(attributes_.width / 2 + curve_);
  drawBackground();
}

void UIWindow::resize(double width, double height) {
  xml_ = xml_.with("width", QString::number(width)).with("height", QString::number(height));
  doLayout();
}

void UIWindow::drawBackground(const Colours& given) {
  const Attributes& own = attributes_;
  const Colours& colours = given.empty() ? own.backgroundColours : given;
  unsigned colour = Colour::entry(colours, 0, own.style7 ? PanelColour7 : PanelColour);
  unsigned lineColour = Colour::entry(colours, 2, PanelLineColour);
  auto tracePanel = [&](Shape& shape, double offset = 0) {
    shape.roundRect(own.x - curve_ + offset, own.y - curve_ + offset, own.width + 2 * curve_,
                    own.height + 2 * curve_, curve_);
  };

  Shape& shape = graphics().clear();
  if (!own.style7) {
    tracePanel(shape.fill(Colour::entry(colours, 3, 0), PanelShadowAlpha), PanelShadowOffset);
  }
  if (clip_) clip_->clear();  // or it would count in the height
  tracePanel(shape.fill(
      colours.size() > 1 ? Shading::down(0, std::max(height(), 1.0), {{0, colour}, {1, colours[1]}})
                         : Paint::solid(colour)));
  if (clip_) {
    tracePanel(clip_->fill(0));
    drawShine(shape, colour);
  }
  drawButtonLines(shape, lineColour);
  if (own.style7) return;
  // The clip takes the outer half of the line away.
  tracePanel(shape.fill(Paint::none()).line((clip_ ? 2 : 1) * PanelOutline, lineColour));
}

void UIWindow::drawShine(Shape& shape, unsigned colour) const {
  double w = std::max(attributes_.width, 1.0), top = ShineDepth - w / 2;
  double boxHeight = w / 2 + ShineDepth;
  Paint shine = Paint::radial({0, 0}, 0.5, {{0, Colour::lighten(colour, 64)}, {1, colour}});
  shine.matrix =
      Matrix::translation(w / 2, top + boxHeight / 2) * Matrix::scaling(2 * w, boxHeight);
  shape.fill(shine).ellipse(-w / 2, top, 2 * w, w / 2);
}

void UIWindow::drawButtonLines(Shape& shape, unsigned colour) const {
  bool hasLeft = leftButton_ && leftButton_->visible();
  bool hasRight = rightButton_ && rightButton_->visible();
  double w = attributes_.width, y = attributes_.height - ButtonBarHeight;
  if (hasLeft || hasRight) shape.fill(colour).rect(-curve_, y, w + 2 * curve_, 1);
  if (hasLeft && hasRight) shape.rect(w / 2, y + 1, 1, ButtonBarHeight + curve_ - 1);
}

void UIWindow::destructor() {
  for (const auto& button : {leftButton_, rightButton_}) {
    if (button) button->destructor();
  }
  UIForm::destructor();
}
