#pragma once

#include "model/Item.h"
#include "platform/display/Container.h"
#include "task/FutureTask.h"

/// Shows what the recipes of a reward let the player make, until he closes it. Its buttons work
/// also where the caller has switched buttons off. An empty reward shows nothing.
class ShowGetRecipeTask : public FutureTask {
 public:
  ShowGetRecipeTask(std::vector<Ref<Item>> bonus, Ref<Container> container, QString title = {})
      : bonus_(std::move(bonus)), container_(std::move(container)), title_(std::move(title)) {}

 protected:
  void run(const Value& input) override;

 private:
  std::vector<Ref<Item>> bonus_;
  Ref<Container> container_;
  QString title_;
};
