#pragma once

#include "model/itemInfo/ItemInfoMaterial.h"
#include "platform/display/Container.h"
#include "task/FutureTask.h"

/// Lets the player choose the case in which a material is to stand. The result is an
/// `ItemInfoCase`, or null when he closes the window. With `notUsable` he only looks at them.
class ShowSelectCaseTask : public FutureTask {
 public:
  ShowSelectCaseTask(Ref<Container> container, Ref<ItemInfoMaterial> material,
                     bool notUsable = false)
      : container_(std::move(container)), material_(std::move(material)), notUsable_(notUsable) {}

 protected:
  void run(const Value& input) override;

 private:
  Ref<Container> container_;
  Ref<ItemInfoMaterial> material_;
  bool notUsable_;
};
