/*
 * Puts a waiting icon on the stage when a page starts to load and takes it off when the load
 * completes or fails, or when the view is disposed of.
 */
#include "zel/display/XStageWebView.h"

#include "platform/stage/Stage.h"

void XStageWebView::setUp() {
  WebView::setUp();
  setViewPort(place_);
  sigLocationChanging.add(this, &XStageWebView::showConnectioningIcon);
  sigComplete.add(this, &XStageWebView::hideConnectioningIcon);
  sigError.add(this, &XStageWebView::hideConnectioningIcon);
}

void XStageWebView::setConnectioningIcon(Ref<Node> icon, double x, double y) {
  // The old icon has to leave the stage first: once icon_ is overwritten, hideConnectioningIcon
  // can't reach it.
  hideConnectioningIcon();
  icon_ = std::move(icon);
  icon_->setPosition(x, y);
}

void XStageWebView::showConnectioningIcon() {
  if (icon_ && icon_->parent() != &Stage::get()) Stage::get().addChild(icon_);
}

void XStageWebView::hideConnectioningIcon() {
  if (icon_ && icon_->parent() == &Stage::get()) icon_->removeFromParent();
}

void XStageWebView::loadURL(const QString& url) {
  showConnectioningIcon();
  WebView::loadURL(url);
}

void XStageWebView::dispose() {
  hideConnectioningIcon();
  WebView::dispose();
}
