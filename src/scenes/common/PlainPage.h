#pragma once

#include "ui/GlobalTab.h"
#include "zel/core/Scene.h"

/// A page that still has nothing but its title and the way back: to the screen that it covers, or
/// home.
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

/// Such a page for a place to which the navigation bar leads; the bar stays beside it.
class PlainPlace : public PlainPage {
 public:
  using PlainPage::PlainPage;
  bool globalTabVisibleOnNarrowScreen() const override { return true; }
  bool globalTabInvisible() const override { return false; }
};
