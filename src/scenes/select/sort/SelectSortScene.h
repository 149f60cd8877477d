#pragma once

#include "scenes/select/sort/Sort.h"
#include "zel/core/Scene.h"

/// Lets the player choose the order of a grid, and pops that `Sort`, or null. While an event is on
/// it may also offer to put the event's items first, which it saves in the settings itself.
class SelectSortScene : public Scene {
 public:
  /// At most 15 sorts.
  SelectSortScene(QString title, Sort::List sorts, bool enableSortEventItem)
      : title_(std::move(title)),
        sorts_(std::move(sorts)),
        enableSortEventItem_(enableSortEventItem) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  QString title_;
  Sort::List sorts_;
  bool enableSortEventItem_;
};
