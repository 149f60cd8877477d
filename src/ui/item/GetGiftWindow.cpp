/*
 * Lays out a drawn window with cells for the player's items and smaller, named cells for those of
 * the companions.
 */
#include "ui/item/GetGiftWindow.h"

#include "platform/art/View.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"

class GetGiftWinView : public ViewOf<GetGiftWinView> {
 public:
  static constexpr auto File = "ui/item/get_gift.svg";
};

void GetGiftWindow::setUp() {
  MSprite::setUp();
  addChild(make<GetGiftWinView>());
  // The number of items picks the row: two items stand at x 174 and 306. A number without a row
  // gets no cells.
  static const std::vector<int> places[] = {{}, {239}, {174, 306}, {107, 239, 371}};
  if (size_t count = viewerItems_.size(); count < std::size(places)) {
    for (size_t i = 0; i < count; ++i) {
      $(make<ItemIcon>(viewerItems_[i])).pos(places[count][i], 88).addTo(this);
    }
  }
  for (int i = 0; i < std::min(int(memberItems_.size()), 2); ++i) {
    $(make<ItemIcon>(memberItems_[i], 40)).pos(70 + 248 * i, 344).addTo(this);
    // `value` gives an empty string when there are fewer names than items.
    FTETextFieldBuilder::build(memberNames_.value(i))
        .width(176)
        .size(20)
        .autoSize()
        .color(0x534128)
        .pos(112 + 248 * i, 352)
        .addTo(this);
  }
}

void GetGiftWindow::dispose() {
  for (const Ref<Node>& child : children()) child->dispose();
  MSprite::dispose();
}
