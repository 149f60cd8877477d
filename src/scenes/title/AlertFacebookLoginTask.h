#pragma once

#include "task/FutureTask.h"

class Container;

/// Tells players who can sign in by Facebook alone that they had better add another way. It is over
/// when he has, or doesn't want to.
class AlertFacebookLoginTask : public FutureTask {
 public:
  explicit AlertFacebookLoginTask(Ref<Container> container) : container_(std::move(container)) {}

 protected:
  void run(const Value& input) override;

 private:
  Ref<Container> container_;
};
