/*
 * Draws a guest's icon on a square cell, with a text over it on demand. The icon can be exchanged
 * later by refreshIcon, while the text field is made at the first setText and then kept. Both are
 * added to square_, so they need setUp to have run.
 */
#include "scenes/party/GuestButton.h"

#include "helper/party/GuestHelper.h"
#include "platform/art/Art.h"
#include "ui/component/CachedTextField.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/display/UiColor.h"

namespace party {

GuestButton::GuestButton(Ref<GuestInfo> guest, bool notFound, int size, double paddingWidth,
                         double paddingHeight)
    : TouchButton(make<Container>(), nullptr, paddingWidth, paddingHeight),
      guest_(std::move(guest)),
      notFound_(notFound),
      size_(size) {}

GuestButton::~GuestButton() = default;

void GuestButton::setUp() {
  square_ = spriteNormal().as<Container>();
  $(Art::make("ui/item/cell.svg#IconBg")).scale(size_ / 100.).addTo(square_);
  refreshIcon(guest_, notFound_);
  TouchButton::setUp();
}

void GuestButton::refreshIcon(const Ref<GuestInfo>& guest, bool notFound) {
  guest_ = guest;
  notFound_ = notFound;
  // The old icon goes before the check for null, so a null guest leaves the bare cell.
  if (auto old = std::exchange(icon_, nullptr)) {
    old->removeFromParent();
    old->dispose();
  }
  if (!guest) return;
  // Everybody would know the jellyfish by its shadow.
  if (notFound && guest->iconSwf == "kurage") {
    icon_ = Art::make("party/big_icon_hatena.svg");
  } else {
    icon_ = GuestHelper::createIconLoaderWrapper(*guest);
    if (notFound) icon_->setColors(ColorMatrix::silhouette(UiColor::TEXT_BROWN));
  }
  // The icon is measured against 130 and the cell against 100: at size 130 they are scaled by 1
  // and 1.3. Index 1 keeps a new icon above the cell and below an existing text.
  $(icon_).scale(size_ / 130.).addToAt(square_, 1);
}

void GuestButton::setText(const QString& text, unsigned color) {
  if (!count_) {
    // A font smaller than 24 is moved down by half the difference. At size 130 and font 20, y is
    // 65 * 1.3 + 2 = 86.5.
    double scale = size_ / 100., lower = fontSize == -1 ? 0 : (24 - fontSize) / 2.;
    count_ = $(Art::make<CachedTextField>("ui/item/cell.svg#CTFItemNum"))
                 .scale(scale)
                 .pos(7 * scale, 65 * scale + lower)
                 .addTo(square_);
    if (fontSize != -1) count_->setSize(fontSize);
  }
  count_->setVisible(true);
  count_->setColor(color);
  count_->setValue(text);
}

}  // namespace party
