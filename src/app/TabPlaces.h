#pragma once

#include "ui/GlobalTab.h"

/// Where the navigation bar leads, and what it knows of the player. A place without a screen of its
/// own has a page that says so, with a way home.
class TabPlaces : public GlobalTabGame {
 public:
  bool isEnableNademawari() const override;

  bool isAt(Place place) const override;
  void go(Place place) override;
  bool hasStrokePower() const override;
  void showAlert(const QString& title, const QString& message) override;

  bool isMakeItemEnd() const override;
  bool isFreeTravel() const override;
};
