#pragma once

#include <optional>

#include "zel/core/Scene.h"

class GetKmoneySceneView;

/// The ways to K-money that cost nothing: the comic, a video, the offerwall, inviting friends.
class GetKmoneyScene : public Scene {
 public:
  GetKmoneyScene();
  ~GetKmoneyScene() override;

  /// How many times the usual amount the offerwall pays, such as "1.5", while that is more.
  static std::optional<QString> offerwallFactor();

 protected:
  void initialize() override;

 private:
  void showAppeals();
  void watchVideo();
  void setWatching(bool watching);

  Ref<GetKmoneySceneView> view_;
};
