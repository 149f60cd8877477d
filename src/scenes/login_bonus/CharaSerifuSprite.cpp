/*
 * Darkens the screen, lets a figure rise from below it and runs a talk that the player taps
 * through. `showLine` and `onTap` hand over to each other through a one-time touch listener until
 * the lines are used up, which completes `spoken_`. `setUp` must come first, as it makes the
 * balloon and the rise that `showSerifu` waits for.
 */
#include "scenes/login_bonus/CharaSerifuSprite.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "platform/art/Art.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"
#include "ui/item/ItemIcon.h"
#include "ui/reward/RewardPicture.h"
#include "util/FutureCreator.h"
#include "zel/display/Layouter.h"
#include "zel/ui/touch/TouchManager.h"

void CharaSerifuSprite::setUp() {
  MSprite::setUp();
  addChild(make<Shape>())
      ->fill(0, 0.5)
      .rect(0, 0, LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT);
  $(chara_).y(LayoutConst::SCREEN_HEIGHT).addTo(this);
  risen_ = Tween::to(chara_.get(), 0.8, {.y = 0}, Ease::CubicOut)->done();
  balloon_ = $(Art::make("login_bonus/balloon.svg")).pos(20, 118).visible(false).addTo(this);
  balloon_->find<Text>("ftfSerifu")->setMultiline(true);
  balloon_->find<Text>("ftfSerifu")->set(&TextStyle::leading, 8);
  balloon_->find<Text>("ftfSerifu")->set(&TextStyle::keepsWords, true);
}

Future<> CharaSerifuSprite::showSerifu(std::vector<QString> texts, const Ref<Item>& item,
                                       bool isToday) {
  texts_ = std::move(texts);
  pos_ = 0;
  // Each talk needs its own completer, as the same sprite can speak several times.
  spoken_ = {};
  risen_.then(this, [this, item, isToday] {
    showLine();
    if (item && item->itemInfo()) showItem(item, isToday);
  });
  return spoken_.future();
}

void CharaSerifuSprite::showLine() {
  balloon_->setVisible(!texts_.empty());
  // `pos_` names the line after the shown one: with two lines it is 2 once the second shows, and
  // the next tap ends the talk.
  if (pos_ < texts_.size())
    balloon_->find<Text>("ftfSerifu")->setText(texts_[pos_++].replace("\\n", "\n"));
  balloon_->find("talk_arrow")->setVisible(true);
  TouchManager::sigUp.addOnce(this, &CharaSerifuSprite::onTap);
}

void CharaSerifuSprite::onTap() {
  balloon_->find("talk_arrow")->setVisible(false);
  balloon_->find<Text>("ftfSerifu")->setText("");
  if (pos_ < texts_.size()) {
    // `showLine` sets the listener again, so taps during this pause do nothing.
    Futures::delayed(0.2).then(this, &CharaSerifuSprite::showLine);
    return;
  }
  if (auto present = std::exchange(present_, nullptr)) {
    present->removeFromParent();
    present->dispose();
  }
  // Completed through a copy, since what follows may start a new talk and replace `spoken_`.
  Completer(spoken_).complete();
}

void CharaSerifuSprite::showItem(const Ref<Item>& item, bool isToday) {
  constexpr QPointF Middle{480 + 192, 320};
  Ref<ItemInfo> info = item->itemInfo();
  present_ = $(make<Container>()).name("present").addTo(this);
  $(Art::make("login_bonus/marks.svg#presentLight")).pos(Middle.x(), Middle.y()).addTo(present_);
  // A deco item, or one without a loader, is shown as its icon instead.
  if (Ref<Loader> picture = info.as<ItemInfoDeco>() ? nullptr : RewardPicture::load(info)) {
    FutureCreator::loader(picture).then(present_.get(), [=, present = present_.get()] {
      double scale =
          LayoutConst::ROOM_OBJECT_SCALE * (RewardPicture::isWallOrFloor(info) ? 0.5 : 1);
      // Index 1 puts the picture above the light and below the label, though it arrives after
      // both.
      present->addChildAt(make<RewardPicture>(info, picture, scale, Middle), 1);
    });
  } else {
    // Half of 180 is taken off to centre the icon: its corner is at (582, 230).
    $(ItemIcon::create(item, 180)).pos(Middle.x() - 90, Middle.y() - 90).addTo(present_);
  }
  QString label = isToday ? "text_today_present" : "text_next_present";
  $(Art::make("login_bonus/marks.svg#" + label)).pos(Middle.x(), 120).addTo(present_);
}

Future<> CharaSerifuSprite::hide() {
  balloon_->removeFromParent();
  return Tween::to(chara_.get(), 0.6, {.y = LayoutConst::SCREEN_HEIGHT})
      ->done()
      .chain(this, [this] { removeFromParent(); });
}
