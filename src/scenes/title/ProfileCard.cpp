/*
 * Builds the card from the viewing player's data when it is set up, adds his message as a bubble
 * if he has one, and takes itself off the screen after a time. UserData::viewer() must be there by
 * then, as it is read without a test.
 */
#include "scenes/title/ProfileCard.h"

#include "async/Tween.h"
#include "helper/player/ProfileImageHelper.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/time/Clock.h"
#include "scenes/room/DengonFukidashi.h"
#include "ui/parts/ProfileImageSprite.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {

class ProfileCardView : public ViewOf<ProfileCardView> {
 public:
  static constexpr auto File = "title/profile.svg";

  Part<Container> image{this, "image"};
};

}  // namespace

void ProfileCard::setUp() {
  MSprite::setUp();
  const auto& player = UserData::viewer();
  auto view = addChild(make<ProfileCardView>());
  // Both lines of text share one style and differ in size and height only.
  auto write = [&](const QString& text, double size, double y) {
    FTETextFieldBuilder::build(text)
        .width(221)
        .size(size)
        .bold()
        .autoSize()
        .border()
        .color(UiColor::TEXT_BROWN)
        .pos(92, y)
        .addTo(view);
  };
  write("レベル " + QString::number(player->level), 20, 14);
  write(player->userName, 23, 46);
  view->image->addChild(ProfileImageHelper::createProfileImage(player->personId, 66));
  // Without a message no bubble is made, so no empty one hangs above the card.
  if (!player->friendMessage.isEmpty()) {
    constexpr int LinesAboveButtons = 8;
    addChild(make<DengonFukidashi>(player->friendMessage, LinesAboveButtons))->setY(-24);
  }
  // With the fade of 0.4 seconds the card is gone after about 4.4.
  Clock::after(this, 4, &ProfileCard::leave);
}

void ProfileCard::leave() {
  Tween::to(this, 0.4, {.alpha = 0})->done().then(this, [this] {
    // The card may have been taken off by others during the fade.
    if (parent()) removeFromParent();
  });
}
