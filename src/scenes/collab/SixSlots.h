#pragma once

#include "ui/parts/PaleButton.h"

/// Shows entries six at a time, in two columns, between two arrows that turn the page.
class SixSlots : public Object {
 public:
  static constexpr int ITEM_PER_PAGE = 6;
  using MakeEntry = std::function<Ref<Node>(int index)>;

  /// The view has `slots`, where they go, and `cursorLeft` and `cursorRight`.
  SixSlots(const Container& view, int count, MakeEntry makeEntry)
      : slots_(view.find<Container>("slots")),
        left_(view.find<TmButton>("cursorLeft")),
        right_(view.find<TmButton>("cursorRight")),
        count_(count),
        makeEntry_(std::move(makeEntry)) {}

 protected:
  void setUp() override {
    left_->sigTouch.add(this, [this] { showFrom(startPos_ - ITEM_PER_PAGE); });
    right_->sigTouch.add(this, [this] { showFrom(startPos_ + ITEM_PER_PAGE); });
    showFrom(0);
  }

 private:
  static constexpr QSizeF Slot{466, 158};

  void showFrom(int start) {
    startPos_ = start;
    for (const Ref<Node>& old : slots_->children()) old->dispose();
    slots_->removeAllChildren();
    for (int i = 0; i < std::min(ITEM_PER_PAGE, count_ - start); ++i) {
      Ref<Node> entry = makeEntry_(start + i);
      entry->setPosition(i % 2 * Slot.width(), i / 2 * Slot.height());
      slots_->addChild(entry);
    }
    enableOrPale(*left_, start > 0);
    enableOrPale(*right_, count_ > start + ITEM_PER_PAGE);
  }

  Ref<Container> slots_;
  Ref<TmButton> left_, right_;
  int count_, startPos_ = 0;
  MakeEntry makeEntry_;
};
