/*
 * Draws the sheet, a button for each day's item and the stamps so far. The buttons start disabled
 * and wait for `setEnableTouch`. `stamp` adds the mark for the box at `stampedDay_` but doesn't
 * raise that count.
 */
#include "scenes/login_bonus/StampSheet.h"

#include "async/Tween.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "ui/item/ItemIconButton.h"
#include "zel/display/Layouter.h"

StampSheet::StampSheet(Ref<Loader> bg, Ref<Loader> stamp, std::vector<LoginBonusItem> bonusItems,
                       int stampedDay)
    : bg_(std::move(bg)),
      stamp_(std::move(stamp)),
      bonusItems_(std::move(bonusItems)),
      stampedDay_(stampedDay) {}

StampSheet::~StampSheet() = default;

void StampSheet::setUp() {
  MSprite::setUp();
  addChild(bg_);
  for (const LoginBonusItem& day : bonusItems_) {
    Ref<ItemInfo> info = day.itemInfo();
    auto button = $(make<ItemIconButton>(info, day.width))
                      .name("day")
                      .pos(day.x, day.y)
                      .enabled(false)
                      .addTo(this);
    // An internal item shows its number even at 1, others only from 2 on.
    if (info.as<ItemInfoInternal>() && day.num > 0) {
      button->icon()->attachInternalNum(day.num);
    } else if (info && day.num > 1) {
      button->icon()->setNum(day.num);
    }
    // The listener refers into `bonusItems_`, so that vector must not change after this.
    button->sigTouch.add(this, [this, &day] { sigTouchItemIcon.dispatch(day); });
    itemIconButtons_.push_back(button);
  }
  // Capped at the boxes there are: 12 stamps on a card of 10 draw 10.
  for (int day = 0; day < std::min(stampedDay_, int(bonusItems_.size())); ++day)
    addStamp(bonusItems_[day]);
}

void StampSheet::setEnableTouch(bool enable) {
  for (const Ref<ItemIconButton>& button : itemIconButtons_) {
    button->setEnabled(enable);
    enable ? button->refreshTouchArea() : button->removeTouchArea();
  }
}

Ref<Node> StampSheet::addStamp(const LoginBonusItem& day) {
  QPointF half(day.width / 2., day.height / 2.);
  auto box = $(make<Container>()).name("stamp").pos(day.x + half.x(), day.y + half.y()).addTo(this);
  // A box 80 wide scales the stamp to 0.8.
  $(stamp_->clone()).scale(day.width / 100.).pos(-half.x(), -half.y()).addTo(box);
  return box;
}

Future<> StampSheet::stamp() {
  // Needs a box that is left: `at` throws once `stampedDay_` equals their count.
  Ref<Node> mark = addStamp(bonusItems_.at(stampedDay_));
  $(mark).scale(2).alpha(0);
  return Tween::to(mark.get(), 0.6, {.alpha = 1, .scaleX = 1, .scaleY = 1}, Ease::BounceOut, 0.1)
      ->done();
}
