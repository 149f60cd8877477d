#pragma once

#include "model/PerRun.h"
#include "zel/core/Scene.h"

class Loader;
class NewShopTopSceneView;
class XSound;

/// The town: seven houses, of which some let the player in only from a level on, his money, and
/// balloons over the houses in which something waits for him. The room's music goes on here.
/// `TransitSceneUtil::transitShopTopScene` leads here.
class ShopTopScene : public Scene {
 public:
  /// The season's map and banner; either may be null.
  ShopTopScene(Ref<Loader> bg, Ref<Loader> infoBanner);
  ~ShopTopScene() override;

  /// The banner has opened the running screen, whose way back may then lead here.
  static inline PerRun<bool> fromShopTopScene;

  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void wireHouses();
  void enterAtelier();
  void layOutOffers();
  void layOutHeader();
  void captureWings();
  void refresh();
  void onActive();
  void refreshFinger();
  void onTouchBanner();

  Ref<Loader> bg_, banner_;
  Ref<NewShopTopSceneView> view_;
  Ref<Node> freeKmoneyButton_;  // the large or the small one; null without videos
  Ref<Node> finger_;
  Ref<XSound> musicBefore_;
};
