#pragma once

#include "model/player/PlayerSettings.h"
#include "model/reward/CertInfo.h"
#include "zel/core/Scene.h"

class UnAchivedUI;

/// What the screens that list certificates have in common: they fetch the player's counters first,
/// and a tap on one that he lacks opens its detail.
class CertListScene : public Scene {
 public:
  ~CertListScene() override;

 protected:
  /// Adds the ground and the place of the list. The view goes over them.
  void initialize() override;
  void finalize() override { removeList(); }

  /// Builds what the screen lists, after `removeList`: once the counters have come, and again
  /// whenever another screen has covered it.
  virtual void showList(int page, double scrollY) = 0;
  void refreshList(int page = 0, double scrollY = 0);
  void removeList();
  /// Shows it, and follows its taps.
  void showUnachieved(const Ref<UnAchivedUI>& list, int page, double scrollY);
  /// The list ignores the finger while a window lies over it.
  void setListCovered(bool covered);

  Ref<Container> container_;
  Ref<Object> list_;                // is disposed of with its rows
  std::optional<Counter> counter_;  // nothing when they couldn't be had

 private:
  void fetchCounter();
  /// Remembers where it stood.
  void putListAway();
  void showDetail(const Ref<CertInfo>& cert);

  Ref<Container> place_;
  bool isListed_ = false;
  int page_ = 0;
  double scrollY_ = 0;
};
