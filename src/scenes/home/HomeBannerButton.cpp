/*
 * Shows a banner picture and acts on a touch according to the func and parameter of its
 * MyRoomBanner. The picture goes away after any touch, even if the func is unknown or its target
 * is refused.
 */
#include "scenes/home/HomeBannerButton.h"

#include <QUrl>

#include "model/ContentPath.h"
#include "model/campaign/NoticeInfo.h"
#include "platform/net/Servers.h"
#include "script/ScriptPaths.h"
#include "ui/InfomationWindow.h"
#include "util/LinkedScenes.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"

HomeBannerButton::HomeBannerButton(Ref<MyRoomBanner> info, Ref<Node> picture)
    : TouchButton(std::move(picture)), info_(std::move(info)) {}

HomeBannerButton::~HomeBannerButton() = default;

void HomeBannerButton::setUp() {
  TouchButton::setUp();
  setName("homeBanner");
}

QRectF HomeBannerButton::getTouchAreaRect() const {
  // The touch area reaches 10 beyond the picture on each side, so 248 by 70 becomes 268 by 90.
  return QRectF(toStage({0, 0}), Size).adjusted(-10, -10, 10, 10);
}

void HomeBannerButton::onTouched() {
  const QString& target = info_->parameter;
  if (info_->func == "push_scene") {
    // A name that LinkedScenes doesn't know opens nothing.
    if (const ClassInfo* scene = LinkedScenes::find(target)) {
      LinkedScenes::whenReady(*scene, [scene] { Director::pushScene(*scene); });
    }
  } else if (info_->func == "info") {
    // Such a page can open screens of the game.
    QString page = staysInFolder(target, "/") ? Servers::content() + target : target;
    if (ScriptPaths::isOwnAddress(page)) InfomationWindow::show(page);
  } else if (info_->func == "web") {
    QString scheme = QUrl(target).scheme();
    if (scheme == "http" || scheme == "https") WebViewUtil::openOutside(target);
  }
  // Holds the button until the method ends, in case the parent had the last reference.
  Ref<Node> self = this;
  removeFromParent();
}
