#pragma once

#include "model/social/Message.h"
#include "zel/display/MSprite.h"

/// How many stamps answer a message, and how many of them are unread. Nothing when there are none.
class StampNumComponent : public MSprite {
 public:
  explicit StampNumComponent(Ref<Message> message) : message_(std::move(message)) {}

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;

 private:
  void refresh();

  Ref<Message> message_;
};
