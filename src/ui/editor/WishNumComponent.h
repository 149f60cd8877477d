#pragma once

#include "async/Future.h"
#include "model/Item.h"
#include "ui/editor/NumberEditor.h"

/// Asks how many of an item the player wishes for, and tells the server. It has left its parent
/// when it signals; when the call fails it stays, for another try.
class WishNumComponent : public NumberEditor {
 public:
  /// The item's count is what stands on his list now. With a `min` of 0 he can take it off.
  WishNumComponent(Ref<Item> wishItem, int min) : wishItem_(std::move(wishItem)), min_(min) {}

 protected:
  void setUp() override;
  void onOk() override;

 private:
  void send(const AnyFuture& call, const QString& notice);

  Ref<Item> wishItem_;
  int min_;
};
