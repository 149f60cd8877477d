#pragma once

#include "platform/text/Text.h"
#include "ui/item/ItemIcon.h"
#include "zel/display/TouchButton.h"

/// A line of a list of rewards: a small cell and the item's name.
class ItemDisplay : public TouchButton {
 public:
  explicit ItemDisplay(Ref<Item> item, bool noTouch = false)
      : TouchButton(make<Container>()), item_(std::move(item)), noTouch_(noTouch) {}

  const Ref<Item>& item() const { return item_; }
  const Ref<Text>& text() const { return text_; }
  /// A recipe then says, in two lines, what can be made with it.
  void replaceItem(const Ref<Item>& item, const Ref<LoaderWrapper>& wrapper = nullptr);

  void dispose() override;

 protected:
  void setUp() override;
  double disabledBrightness() const override { return noTouch_ ? 1 : 0.3; }

 private:
  void showAmount();

  Ref<Item> item_;
  bool noTouch_;
  Ref<ItemIcon> icon_;
  Ref<Text> text_;
};
