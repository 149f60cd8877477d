/*
 * Draws one set of clothes as an icon, a name and a few parameter tags, laid out by a Look. The
 * three Looks serve the different places where it is shown, and put() swaps a new display into a
 * place that may already hold one.
 */
#include "scenes/party/start/ClothesDisplay.h"

#include "scenes/party/start/ChoicedPartyMember.h"
#include "ui/item/ItemIcon.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"

// In order: icon size, name place, name size and width, tag place, tag scale, divisor. The
// player's own clothes count in full, a member's by the same divisor as in the party's sums, so
// that tags and sums agree.
const ClothesDisplay::Look ClothesDisplay::Own{80, {102, 0}, 28, 500, {102, 46}, 1, 1};
const ClothesDisplay::Look ClothesDisplay::OnCard{
    50, {60, -2}, 20, 400, {60, 24}, 0.9, ChoicedPartyMember::MemberDivisor};
const ClothesDisplay::Look ClothesDisplay::InRow{
    50, {56, 12}, 20, 210, {272, 14}, 0.9, ChoicedPartyMember::MemberDivisor};

ClothesDisplay::ClothesDisplay(Ref<ItemInfo> clothes, const Look& look)
    : clothes_(std::move(clothes)), look_(look) {}

ClothesDisplay::~ClothesDisplay() = default;

// Reads the name and the parameters straight from the clothes, which therefore must not be null.
void ClothesDisplay::setUp() {
  Container::setUp();
  addChild(make<ItemIcon>(clothes_, look_.iconSize));
  FTETextFieldBuilder::build(clothes_->name)
      .size(look_.nameSize)
      .width(look_.nameWidth)
      .autoSize()
      .color(0x524027)
      .pos(look_.namePlace.x(), look_.namePlace.y())
      .addTo(this);
  auto tags = $(make<Container>())
                  .pos(look_.tagsPlace.x(), look_.tagsPlace.y())
                  .scale(look_.tagsScale)
                  .addTo(this);
  ItemParameterDisplaySet(*tags, 0, 0, 3).setParameters(*clothes_, look_.divisor);
}

void ClothesDisplay::put(Container& place, const Ref<ItemInfo>& clothes, const Look& look) {
  // The old displays are disposed while the place still lists them; once it is emptied they
  // couldn't be reached from here.
  for (const Ref<Node>& old : place.children()) old->dispose();
  place.removeAllChildren();
  place.addChild(make<ClothesDisplay>(clothes, look));
}
