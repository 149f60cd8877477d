#pragma once

#include "zel/core/Scene.h"

class Pixels;
class StageTextField;

/// Lets the player edit a message and send it to others, with a picture if there is one. Its data,
/// all of which may be missing:
///
/// - `message`: what stands in the box at first;
/// - `bitmap_data`: `Pixels`, which stay the caller's and must live until the scene has gone;
/// - `imgShare`: a post goes by the game's server, which pays a bonus for it once a day.
class ShareScene : public Scene {
 public:
  static constexpr int LIMIT = 140;

  ShareScene();
  ~ShareScene() override;

  bool defaultGlobalTabVisible = true;

  void attachImage(const Ref<Pixels>& picture);

  bool globalTabVisibleOnNarrowScreen() const override { return defaultGlobalTabVisible; }

 protected:
  void initialize() override;

 private:
  /// Tells the player what is wrong with it, if anything is.
  bool checkMessage() const;
  void shareBySheet();
  void shareToFacebook();
  void shareToMixi();
  void postToMixi();

  Ref<StageTextField> stfMessage_;
  Ref<Pixels> bitmapData_;
  Ref<Node> previewImage_;
};
