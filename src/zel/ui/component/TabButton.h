#pragma once

#include "platform/base/Value.h"
#include "platform/clip/Clip.h"
#include "zel/ui/touch/Touchable.h"

/// One of several tabs: item categories, periods of a ranking. In an art file its first group is
/// how it looks in the background and its second how it looks when it's the chosen one. A
/// `TabButtonGroup` lets one tab at a time be chosen.
class TabButton : public Touchable<Clip> {
 public:
  Signal<TabButton*> sigTap;

  bool isActive() const { return isActive_; }
  void activate();
  void deactivate();

  /// Takes effect when the tab next reaches the stage.
  bool isEnable = true;
  Value data;  // whatever the owner attaches

  /// Shows only beside the chosen tab: a caption or mark from the same view. From now on it's
  /// hidden until the tab is chosen again.
  const Ref<Node>& accessory() const { return accessory_; }
  void setAccessory(Ref<Node> accessory);
  void setAlpha(double alpha) override;  // of both

  void onArtBuilt(const ArtNode& art) override;

 protected:
  void onAddedToStage() override;
  void onVisibleChanged() override;
  void onShownAgain() override { onVisibleChanged(); }
  void onUp(QPointF place) override;

 private:
  void showAccessory(bool show);

  bool isActive_ = false;
  Ref<Node> accessory_;
};
