#pragma once

#include "zel/core/Scene.h"

class XStageWebView;

/// The game's help: web pages below a title bar, beside the navigation bar.
class HelpScene : public Scene {
 public:
  /// Without an address, the first page of the help.
  explicit HelpScene(QString topUrl = {});
  ~HelpScene() override;

 protected:
  void initialize() override;
  void finalize() override;

 private:
  QString topUrl_;
  Ref<XStageWebView> webView_;
};

/// The same over the whole width.
class WideHelpScene : public HelpScene {
 public:
  using HelpScene::HelpScene;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }
};
