/*
 * Draws one destination as a button, with a picture cut to the frame's opening, the name and a
 * caption for the period. The view is built in `setUp`, and `replaceItem` then swaps the content
 * as often as needed, so it may be given a destination only after `setUp`. Pictures load on their
 * own and show a loading mark until they are there.
 */
#include "scenes/travel/airport/TravelInfoButton.h"

#include "helper/valentine/ValentinePartyRoomImage.h"
#include "helper/valentine/ValentineUtil.h"
#include "platform/art/View.h"
#include "platform/display/Bitmap.h"
#include "platform/text/Text.h"
#include "scenes/travel/airport/AirportRules.h"
#include "service/LoaderService.h"
#include "ui/component/CachedTextField.h"
#include "ui/image/LoaderWrapper.h"

class TravelInfoButtonView : public ViewOf<TravelInfoButtonView> {
 public:
  static constexpr auto File = "travel/destination.svg";

  Part<Container> holder{this, "holder"};
  Part<Node> opening{this, "opening"};
  Part<Text> tfName{this, "tfName"};
  Part<CachedTextField> ctfLimited{this, "ctfLimited"};
};

namespace {

constexpr QPointF ButtonMiddle(TravelInfoButton::WIDTH / 2, TravelInfoButton::HEIGHT / 2);

// The picture is shrunk to 0.3, and the marks inside it shrink too. They are therefore enlarged by
// 1 / 0.3 to come out at about their own size, and the offset (128.5, 96) becomes about (428, 320)
// in the picture's own measure.
Ref<Node> createPlacePicture(const TravelInfo& info) {
  constexpr double Scale = 0.3;
  Ref<Node> loading = LoaderWrapper::createLoadingMark();
  loading->setScale(1 / Scale);
  auto picture = make<LoaderWrapper>($loader().createLoaderByTravelInfo(info), loading);
  picture->errorObj = LoaderWrapper::createErrorPicture();
  picture->errorObj->setScale(1 / Scale);
  picture->setMarkOffset(ButtonMiddle / Scale);
  picture->setScale(Scale * 1.003);  // to the frame's very edge
  return picture;
}

Ref<Node> createPartyRoomPicture() {
  auto place = make<Container>();
  place->addChild(LoaderWrapper::createLoadingMark())
      ->setPosition(ButtonMiddle.x(), ButtonMiddle.y());
  // The callback holds a bare pointer, so it doesn't keep the container alive. Removing all
  // children takes the loading mark away before the room is added.
  ValentinePartyRoomImage::getImage().then(place.get(), [place = place.get()](Ref<Bitmap> room) {
    place->removeAllChildren();
    place->addChild(room)->setScale(0.516);
  });
  return place;
}

}  // namespace

TravelInfoButton::TravelInfoButton() : TouchButton(make<Container>(), nullptr, 0, 0) {}
TravelInfoButton::~TravelInfoButton() = default;

void TravelInfoButton::setUp() {
  view_ = make<TravelInfoButtonView>();
  view_->holder->setMask(view_->opening);
  setSpriteNormal(view_);
  TouchButton::setUp();
}

void TravelInfoButton::replaceItem(const Ref<TravelInfo>& info) {
  info_ = info;
  // The old picture goes first, even when there is no new destination. The exchange leaves
  // `picture_` null, so a hidden button keeps no pointer to a disposed picture.
  if (auto old = std::exchange(picture_, nullptr)) {
    old->removeFromParent();
    old->dispose();
  }
  setVisible(bool(info));
  if (!info) return;

  picture_ = view_->holder->addChild(
      ValentineUtil::isPartyTravel(*info) ? createPartyRoomPicture() : createPlacePicture(*info));
  view_->tfName->setSize(AirportRules::getFontSize(info->name));
  view_->tfName->setText(info->name);
  auto [caption, color] = AirportRules::periodCaption(*info);
  view_->ctfLimited->setValue(caption);
  view_->ctfLimited->setColor(color);
  view_->ctfLimited->setVisible(!caption.isEmpty());
}
