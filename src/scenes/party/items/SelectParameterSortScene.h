#pragma once

#include "scenes/select/sort/Sort.h"
#include "zel/core/Scene.h"

class EventLevelComponent;

/// The player chooses by which of a party event's parameters a list is ordered, and sees which of
/// them his level hasn't brought yet. It pops the `Sort`, or null.
class SelectParameterSortScene : public Scene {
 public:
  /// The first 15 show.
  SelectParameterSortScene(QString title, Sort::List sorts);
  ~SelectParameterSortScene() override;

  Ref<EventLevelComponent> levelComponent;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  QString title_;
  Sort::List sorts_;
};
