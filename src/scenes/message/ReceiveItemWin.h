#pragma once

#include "model/Item.h"
#include "zel/display/MSprite.h"
#include "zel/ui/component/TmButton.h"

class Text;

/// Shows what came with a message, the first two items of it, and offers ways to thank the sender.
/// Nothing else can be touched until its owner disposes of it.
class ReceiveItemWin : public MSprite {
 public:
  explicit ReceiveItemWin(std::vector<Ref<Item>> items) : items_(std::move(items)) {}

  Ref<TmButton> btnClose, btnMessage, btnStamp, btnVisit;

 protected:
  void setUp() override;

 private:
  template <class Window>
  Ref<Window> addWindow(double y);
  void addItem(Container& row, Text& kind, const Item& item);

  std::vector<Ref<Item>> items_;
};
