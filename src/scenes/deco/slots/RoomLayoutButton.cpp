/*
 * Builds a slot button from its drawing and lets its owner refill it at will: replace exchanges
 * name, number and thumbnail, so one button can serve many slots in turn. The mark of the chosen
 * slot is separate and survives a replace.
 */
#include "scenes/deco/slots/RoomLayoutButton.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/deco/slots/LayoutPicture.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "zel/util/StringUtil.h"

class RoomLayoutButtonView : public ViewOf<RoomLayoutButtonView> {
 public:
  static constexpr auto File = "deco/slot.svg";
  Part<Container> picture{this, "picture"};
  Part<Node> texts{this, "texts"}, chosen{this, "chosen"};
  Part<Text> ftfName{this, "ftfName"}, ctfDataSlot{this, "ctfDataSlot"};
};

namespace {

// Longer names get smaller type, tested from the longest down: 20 columns give 24, 21 give 22, 23
// give 20, and 25 or more give 18.
int sizeOfSlotName(const QString& name) {
  int columns = StringUtil::getMultiByteLength(name);
  return columns >= 25 ? 18 : columns >= 23 ? 20 : columns >= 21 ? 22 : 24;
}

}  // namespace

RoomLayoutButton::RoomLayoutButton(bool noText)
    : TouchButton(nullptr, nullptr, 0, 0), noText_(noText) {}

RoomLayoutButton::~RoomLayoutButton() = default;

void RoomLayoutButton::setUp() {
  view_ = make<RoomLayoutButtonView>();
  // replace still fills the texts of a button without text; they are merely invisible.
  view_->texts->setVisible(!noText_);
  thumbnail_ = view_->picture->addChild(make<LayoutPicture>(QSize(WIDTH, HEIGHT)));
  setChosen(false);
  setSpriteNormal(view_);
  // The base class sets itself up last, when the normal sprite is already in place.
  TouchButton::setUp();
}

void RoomLayoutButton::replace(const Ref<RoomLayout>& roomLayout, int index) {
  index_ = index;
  QString name = roomLayout ? roomLayout->name : "なし";
  view_->ftfName->setSize(sizeOfSlotName(name));
  view_->ftfName->setText(name);
  view_->ctfDataSlot->setText(RoomLayoutHolder::slotLabel(index));
  thumbnail_->showThumbnail(roomLayout);
}

void RoomLayoutButton::setChosen(bool chosen) {
  view_->chosen->setVisible(chosen);
}
