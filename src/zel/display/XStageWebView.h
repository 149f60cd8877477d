#pragma once

#include "platform/display/Node.h"
#include "platform/web/WebView.h"

/// The web pages of the game: news, terms, help. A native view over a fixed part of the stage, with
/// an icon that tells the player to wait while a page loads.
class XStageWebView : public WebView {
 public:
  XStageWebView(int width, int height, int x = 0, int y = 0) : place_(x, y, width, height) {}

  /// From now on the icon stands there, on top of the stage, while a page loads.
  void setConnectioningIcon(Ref<Node> icon, double x, double y);
  void showConnectioningIcon();
  void hideConnectioningIcon();

  void loadURL(const QString& url) override;
  /// Takes the view off the screen for good.
  void remove() { dispose(); }
  void dispose() override;

 protected:
  void setUp() override;

 private:
  QRectF place_;
  Ref<Node> icon_;
};
