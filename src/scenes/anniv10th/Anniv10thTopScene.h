#pragma once

#include "async/Future.h"
#include "zel/core/Scene.h"

class Anniv10thTopSceneView;
class Products;
class XSound;

/// The page of the tenth anniversary, which news and banners open at any time: photos of rooms that
/// pass by, its music, a menu of twelve things to see, and the guests' good wishes.
class Anniv10thTopScene : public Scene {
 public:
  Anniv10thTopScene();
  ~Anniv10thTopScene() override;

  bool globalTabInvisible() const override { return true; }
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;

 private:
  void playMusic();
  void showMenu(bool show);
  void connectMenu();

  /// One of the windows of "anniv10th/contents.svg", over a dark pane, until its close button.
  Ref<Container> showContentWin(const QString& name);
  void onTouch(const Container& window, const QString& button, std::function<void()> action);
  void showWebPage(const QString& name);
  void showTalk();
  void showOiwaiMessage();
  void showPurchase();
  void showPacks(const Ref<Products>& products);

  Ref<Anniv10thTopSceneView> view_;
  Ref<Container> contentWin_;  // the last one that was opened
  Ref<XSound> music_;
  bool isFetchingProducts_ = false;
};
