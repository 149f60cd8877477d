/*
 * Lays the guests out in a centred row, keeping the buttons of earlier recipes for reuse and
 * making new ones only for a longer list.
 */
#include "scenes/atelier/GuestWishInfoPanel.h"

#include "model/guest/GuestInfo.h"
#include "scenes/party/GuestButton.h"

void GuestWishInfoPanel::refreshGuest(const std::vector<Ref<GuestInfo>>& guests) {
  constexpr int Size = 70, Step = 76;
  for (const Ref<party::GuestButton>& button : buttons_) button->setVisible(false);
  for (size_t i = 0; i < guests.size(); ++i) {
    if (i < buttons_.size()) {
      buttons_[i]->refreshIcon(guests[i]);
    } else {
      buttons_.push_back(make<party::GuestButton>(guests[i], /*notFound=*/false, Size));
      $(buttons_[i]).enabled(false).x(Step * i).addTo(guestButtonContainer.ref());
    }
    buttons_[i]->setVisible(true);
    buttons_[i]->removeTouchArea();
  }
  // Centres the row on x = 210. Three guests take 2 * 76 + 70 = 222, so it starts at 99.
  // `std::ssize` is signed, which keeps an empty list from wrapping around.
  guestButtonContainer->setX(210 - (Step * (std::ssize(guests) - 1) + Size) / 2.);
}
