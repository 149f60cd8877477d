/*
 * Puts a bar of tabs below the pages of UIPages, one tab per page, and turns to a page when its
 * tab is pressed and released. Each tab's name is its page's index, which the release handler
 * reads back. Captions and icons come from the first data element that fits the screen, or from
 * setData(). whole_ keeps the area with the bar, and pagesHeight() is the part of its height that
 * the base class gets.
 */
#include "lumcomponents/navigation/UITabPages.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/core/Shading.h"
#include "lumcomponents/list/ListRecords.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/Markup.h"
#include "platform/device/Device.h"
#include "platform/stage/Events.h"

static const bool hasTabPagesTag = UI::extend<UITabPages>("tabPages");

namespace {

constexpr double RimAboveTabs = 1;
constexpr double TabsBelowEdge = 5;

// Without a size it fits any screen; 240dpi fits a screen of 160 or 240 but not of 320, and a size
// without the DPI ending never fits.
bool fitsScreen(const LayoutXml& data) {
  QString size = data["size"];
  return !data.has("size") || (size.endsWith(u"DPI", Qt::CaseInsensitive) &&
                               LayoutXml::leadingInteger(size) >= Device::get().dpi);
}

}  // namespace

void UITabPages::setUp() {
  whole_ = attributes_;
  colour_ = whole_.colour;
  endsAtEdge_ = xml_.says("alt", "true");
  pixelSnapping_ = xml_.says("pixelSnapping", "true") || xml_.child("data");
  UIPages::setUp();

  bar_ = make<LumSprite>(this);
  makeTabButtons();
  bar_->sigPointerDown().add(
      this, [this](PointerEvent& event) { pressed_ = event.target.as<UITabButton>(); });
  bar_->sigPointerUp().add(this, [this](PointerEvent& event) {
    // A release counts only over the tab that was pressed; pressed_ is emptied each time, so an
    // old press can't match a later release.
    Ref<UITabButton> tab = std::exchange(pressed_, {}).lock();
    if (tab && event.target == tab) goToPage(tab->name().toInt());
  });

  // Only the first element that fits is used, so smaller sizes have to come before larger ones.
  for (const LayoutXml& child : xml_.children()) {
    if (!child.is("data") || !fitsScreen(child)) continue;
    setXmlData(child);
    break;
  }
  doLayout();
}

void UITabPages::makeTabButtons() {
  UI::clear(bar_.get());
  tabs_.clear();
  for (int i = 0; i < numPages(); ++i) {
    // Half a pixel is added on both sides: of 320 for 4 tabs each gets 81, the second from 79.5.
    double width = whole_.width / numPages();
    auto tab = make<UITabButton>(bar_.get(), i * width - 0.5, 0, QString::number(i), colour_,
                                 xml_.says("alt", "true"), whole_.style7);
    tab->setName(QString::number(i));
    tab->setFixwidth(width + 1);
    tabs_.push_back(tab);
  }
  // Placed only now, as the height of the tabs goes into pagesHeight().
  bar_->setY(pagesHeight());
  drawTabButtonBackground();
  selectTab(0);
}

void UITabPages::attachPages(std::vector<Ref<Container>> pages, bool alt) {
  UIPages::attachPages(std::move(pages));
  page_ = 0;
  setInitialPage();
  endsAtEdge_ = alt;
  makeTabButtons();
  moveToFront(bar_.get());
  doLayout();
}

// Captions and icons.

void UITabPages::setXmlData(const LayoutXml& xml) {
  setData(ListRecords::fromXml(xml));
}

void UITabPages::setData(const ValueList& tabs) {
  for (int i = 0; const Value& tab : tabs) {
    setTab(i++, Markup::plainText(tab.isMap() ? tab["label"] : tab),
           UIImage::makePicture(iconFor(tab)));
  }
}

QString UITabPages::iconFor(const Value& record) {
  struct Density {
    const char* key;
    double from, below;
  };
  static constexpr Density Densities[] = {{"ldpi", 0, 160},
                                          {"mdpi", 0, 240},
                                          {"hdpi", 0, 320},
                                          {"xhdpi", 0, 400},
                                          {"xxhdpi", 400, 1e9}};
  double dpi = Device::get().dpi;
  // The first match in this order wins: at 320 dpi only xhdpi can match, at 160 mdpi, then hdpi,
  // then xhdpi. A match turns snapping on, and it stays on for the tabs that follow; without one
  // the image key is used.
  for (auto [key, from, below] : Densities) {
    if (!record[key] || dpi < from || dpi >= below) continue;
    pixelSnapping_ = true;
    return Markup::plainText(record[key]);
  }
  return Markup::plainText(record["image"]);
}

void UITabPages::setTab(int index, const QString& label, const Ref<Node>& picture) {
  Ref<UITabButton> tab = button(index);
  if (!tab) return;
  tab->setText(label);
  if (!picture) return;
  tab->setIcon(picture);
  if (pixelSnapping_) tab->pixelSnapImage(xml_.number("iconOffset").value_or(0));
}

Ref<UITabButton> UITabPages::button(int index) const {
  return index >= 0 && index < std::ssize(tabs_) ? tabs_[index] : nullptr;
}

void UITabPages::setPageNumber(int index) {
  // A click selects its tab in UITabButton; a call from code has to do it here.
  selectTab(index);
  goToPage(index);
}

void UITabPages::selectTab(int index) {
  // An index out of range gives null, which leaves no tab selected.
  for (const Ref<UITabButton>& tab : tabs_) tab->setState(tab == button(index));
}

// The bar.

void UITabPages::setColour(unsigned colour) {
  colour_ = colour;
  drawTabButtonBackground();
  for (const Ref<UITabButton>& tab : tabs_) tab->setColour(colour);
}

double UITabPages::barHeight() const {
  double height = 0;
  for (const Ref<UITabButton>& tab : tabs_) height = std::max(height, tab->height());
  return height;
}

double UITabPages::pagesHeight() const {
  // With 480 in all and tabs 49 high the pages get 480 - 49 + 5 = 436, so the tabs run 5 below the
  // edge unless endsAtEdge_ is set.
  return std::max(whole_.height - barHeight() + (endsAtEdge_ ? 0 : TabsBelowEdge), 0.0);
}

void UITabPages::drawTabButtonBackground() {
  bar_->graphics()
      .clear()
      .fill(Shading::of(colour_, {96, -64, -64}, 0, std::max(whole_.height, 1.0)))
      .rect(0, -RimAboveTabs, whole_.width, barHeight() + RimAboveTabs);
}

void UITabPages::layout(const Attributes& attributes) {
  whole_ = attributes;
  if (isSliding()) return UIPages::layout(attributes);  // it comes back here afterwards
  Attributes pages = whole_;
  pages.height = pagesHeight();
  bar_->setY(pages.height);
  UIPages::layout(pages);
  refreshMasking(whole_);
  for (int i = 0; i < std::ssize(tabs_); ++i) {
    double width = whole_.width / tabs_.size();
    tabs_[i]->setX(i * width);
    tabs_[i]->setFixwidth(width);
  }
  drawTabButtonBackground();
}

void UITabPages::destructor() {
  UI::clear(bar_.get());
  tabs_.clear();
  UIPages::destructor();
}
