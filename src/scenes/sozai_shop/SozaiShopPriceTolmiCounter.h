#pragma once

#include "async/Tween.h"
#include "platform/text/Text.h"

/// The price on the button that draws for tolmi, which runs up before the player's eyes.
class SozaiShopPriceTolmiCounter : public Object {
 public:
  explicit SozaiShopPriceTolmiCounter(Ref<Text> text) : text_(std::move(text)) {}

  void show(int price) {
    shown_ = price;
    text_->setText(QString::number(price));
  }
  /// Any rise takes a second; a price that hasn't risen is there at once.
  Future<> start(int nextPrice) {
    int from = shown_;
    if (nextPrice > from) {
      auto step = [=, this](double share) { show(from + int((nextPrice - from) * share)); };
      return Tween::run(this, 1, step)->done();
    }
    show(nextPrice);
    return AnyFuture().withoutValue();
  }

 private:
  Ref<Text> text_;
  int shown_ = 0;
};
