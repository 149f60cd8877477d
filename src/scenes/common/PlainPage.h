#pragma once

#include "ui/GlobalTab.h"
#include "zel/core/Scene.h"

/// A page with nothing but its title and the way back: to the screen that it covers, or home.
class PlainPage : public Scene {
 public:
  explicit PlainPage(QString title) : title_(std::move(title)) {}
  bool globalTabVisibleOnNarrowScreen() const override { return false; }
  /// Some of these pages can also be opened from the title, where the bar has no place yet.
  bool globalTabInvisible() const override { return !GlobalTab::afterShowing; }

 protected:
  void initialize() override;

 private:
  QString title_;
};
