/*
 * Builds a bar from a drawn background, a title doubled by a shadow, and buttons for both sides,
 * then shows the ones the XML asks for. setUp() makes the children first, gives them their texts,
 * and places them last, since the places depend on the widths that the texts produce. setColour()
 * redraws the background alone, while setFixwidth() also moves the children that are centred or
 * keep to the right edge.
 */
#include "lumcomponents/navigation/UINavigationBar.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/core/Shading.h"

namespace {

constexpr unsigned ArrowColour = 0x9999BB, LeftButtonColour = 0x7777AA, DoneButtonColour = 0xAA7777;
constexpr double TitleY = 8, BarButtonY = 5, BarButtonInset = 8, BarButtonTextSize = 14;

}  // namespace

UINavigationBar::UINavigationBar(Container* parent, LayoutXml xml, const Attributes& attributes)
    : firstParent_(parent),
      xml_(std::move(xml)),
      width_(attributes.width),
      style7_(attributes.style7),
      colour_(xml_.has("barColour") ? UI::toColourValue(xml_["barColour"]) : attributes.colour) {}

void UINavigationBar::setUp() {
  Container::setUp();
  std::exchange(firstParent_, nullptr)->addChildAt(Ref(this), 0);
  shape_ = addChild(make<Shape>());
  makeTitle();
  makeButtons();
  centrePanel_ = addChild(make<Container>());

  // The order decides which text stays: leftButton also sets the back button's text, which
  // leftArrow then replaces, and rightArrow replaces the text of rightButton on both right-hand
  // buttons.
  if (const QString* text = xml_.find("leftButton")) setLeftButtonText(*text);
  if (const QString* text = xml_.find("rightButton")) setRightButtonText(*text);
  if (const QString* text = xml_.find("rightArrow")) setRightButtonText(*text);
  if (const QString* text = xml_.find("leftArrow")) backButton_->setText(*text);
  leftButton_->setVisible(xml_.has("leftButton"));
  // UINavigation shows it once there is a page to go back to.
  backButton_->setVisible(false);
  rightButton_->setVisible(xml_.has("rightButton") && !xml_.has("rightArrow"));
  rightArrow_->setVisible(xml_.has("rightArrow"));
  setFixwidth(width_);
}

void UINavigationBar::makeTitle() {
  bool isPale = style7_ && colour_ == Attributes::COLOUR7;
  auto addLabel = [&](double y, unsigned colour) {
    auto label = make<UILabel>(this, 0, y, QString(),
                               TextFormat{.font = "Tahoma", .size = isPale ? 18.0 : 20.0});
    label->field()->setTextColor(colour);
    label->setText({});
    label->centreInOwnWidth();
    return label;
  };
  // Added first to lie beneath the title, one pixel higher, and setFixwidth() keeps it one pixel
  // to the left. On the pale bar it is white under black text.
  shadowLabel_ = addLabel(TitleY - 1, isPale ? 0xFFFFFF : 0x333366);
  label_ = addLabel(TitleY, isPale ? 0x000000 : 0xFFFFFF);
}

void UINavigationBar::makeButtons() {
  auto addButton = [&](const char* text, unsigned classicColour) {
    auto button = make<UIButton>(this, BarButtonInset, BarButtonY, text,
                                 style7_ ? colour_ : classicColour, Colours(), true, style7_);
    for (const auto& label : {button->label(), button->shadowLabel()}) {
      label->setTextFormat({.size = BarButtonTextSize});
    }
    button->setText(text);
    return button;
  };
  leftButton_ = addButton("left", LeftButtonColour);
  backButton_ =
      make<UIBackButton>(this, 4, 0, "Back", ArrowColour,
                         UIBackButton::Look{.classic = !style7_, .arrow = !xml_.has("leftLink")});
  rightArrow_ = make<UIBackButton>(
      this, 0, 0, "Next", ArrowColour,
      UIBackButton::Look{.forward = true, .classic = !style7_, .arrow = xml_.has("rightArrow")});
  rightButton_ = addButton("done", DoneButtonColour);
}

void UINavigationBar::setText(const QString& text) {
  for (const auto& label : {label_, shadowLabel_}) label->setText(text);
}

void UINavigationBar::setLeftButtonText(const QString& text) {
  leftButton_->setText(text);
  backButton_->setText(text);
}

void UINavigationBar::setRightButtonText(const QString& text) {
  rightButton_->setText(text);
  rightArrow_->setText(text);
}

void UINavigationBar::setCentrePanel(const Ref<Node>& item) {
  centrePanel_->removeAllChildren();
  if (!item) return;
  // The panel's origin is the bar's middle, so an item of 100 by 30 goes to -50 and (46 - 30) / 2
  // = 8.
  centrePanel_->addChild(item)->setPosition(-item->width() / 2, (HEIGHT - item->height()) / 2);
}

void UINavigationBar::setColour(unsigned colour) {
  colour_ = colour;
  drawBar();
}

void UINavigationBar::setFixwidth(double width) {
  width_ = width;
  label_->setX((width - label_->width()) / 2);
  shadowLabel_->setX(label_->x() - 1);
  // Right edges are kept: at a width of 320 a right button 60 wide goes to 320 - 60 - 8 = 252.
  rightArrow_->setX(width - rightArrow_->width() - (style7_ ? 6 : 0));
  rightButton_->setX(width - rightButton_->width() - BarButtonInset);
  centrePanel_->setX(width / 2);
  drawBar();
}

void UINavigationBar::drawBar() {
  shape_->clear()
      .fill(style7_ ? Paint::solid(colour_) : Shading::of(colour_, {64, -64}, 0, HEIGHT))
      .rect(0, 0, width_, HEIGHT);
  // The flat bar has no shading, so a darker line in its lowest pixel row marks its edge.
  if (style7_) shape_->fill(Colour::darken(colour_)).rect(0, HEIGHT - 1, width_, 1);
}
