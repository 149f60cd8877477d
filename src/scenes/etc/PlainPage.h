#pragma once

#include "zel/core/Scene.h"

/// A page that still has nothing but its title and the way back.
class PlainPage : public Scene {
 public:
  explicit PlainPage(QString title) : title_(std::move(title)) {}
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  QString title_;
};
