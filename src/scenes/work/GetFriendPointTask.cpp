/*
 * Builds one of two windows, with or without a list of companions, and slides it in over the
 * scene. The slide then drives the rest: on arrival the new total is put into the player's record
 * and the scene is refreshed, and the task ends when the window has left.
 */
#include "scenes/work/GetFriendPointTask.h"

#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "scenes/home/MyRoomScene.h"
#include "ui/item/ItemIcon.h"
#include "ui/window/SlideIn.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {

Ref<ItemIcon> friendPointIcon(int amount, int size) {
  return ItemIcon::create(Item::create(ItemInfoInternal::ID_FRIEND_POINT, amount), size);
}

class GetFriendPointSelfWin : public ViewOf<GetFriendPointSelfWin> {
 public:
  static constexpr auto File = "work/friend_point_self.svg";

  Part<Container> iconPlace{this, "iconPlace"};
};

class GetFriendPointWin : public ViewOf<GetFriendPointWin> {
 public:
  static constexpr auto File = "work/friend_point.svg";

  void showMembers(const QStringList& names, int friendPoint) {
    double x = 0;
    // Companions stand side by side, 256 apart: for two of them the icons are at x 0 and 256, the
    // names at 48 and 304.
    for (const QString& name : names) {
      members->addChild(friendPointIcon(friendPoint, 40))->setX(x);
      members->addChild(FTETextFieldBuilder::build(name)
                            .color(0x524027)
                            .size(20)
                            .width(200)
                            .pos(x + 48, 8)
                            .asFTETextField());
      x += 256;
    }
  }

  Part<Container> iconPlace{this, "iconPlace"}, members{this, "members"};
};

}  // namespace

void GetFriendPointTask::run(const Value&) {
  SlideIn slide{.from = {147, -440}};
  Ref<Container> window;
  // What counts is whether there is a list, not its length.
  if (memberNames_) {
    auto together = make<GetFriendPointWin>();
    together->iconPlace->addChild(friendPointIcon(gotPoint_, 100));
    together->showMembers(*memberNames_, friendPoint_);
    slide.restY = 130;
    window = together;
  } else {
    auto alone = make<GetFriendPointSelfWin>();
    alone->iconPlace->addChild(friendPointIcon(gotPoint_, 100));
    slide.restY = 180;
    window = alone;
  }
  SlideIn::Steps steps = slide.play(Ref(scene_), window);
  steps.arrived.then(this, [this] {
    // The total is set, not added to, so `gotPoint_` serves for display alone. It is written
    // before the refresh that follows.
    UserData::viewer()->friendPoint = curFriendPoint_;
    scene_->refreshFriendPoint();
  });
  follow(steps.left);
}
