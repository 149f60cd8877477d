#pragma once

#include "zel/core/Scene.h"

class FramedImage;
class SelectProfileImageSceneView;
class UrlImageButton;

/// The player chooses the picture by which others know him: one that everybody may have, or that of
/// an account which he has linked. The platform keeps it, not the game's server. It pops nothing.
class SelectProfileImageScene : public Scene {
 public:
  SelectProfileImageScene();
  ~SelectProfileImageScene() override;

 protected:
  void initialize() override;

 private:
  void showPage(int page);
  void confirm(const QString& url);
  void showCurrent(const Ref<FramedImage>& picture);

  std::vector<QString> urls_;
  int page_ = 0;
  bool changed_ = false;  // the picture that the device keeps may be the old one
  Ref<SelectProfileImageSceneView> view_;
  std::vector<Ref<UrlImageButton>> buttons_;
  Ref<FramedImage> current_;
};
