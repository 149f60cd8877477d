#include "scenes/home/HomeBannerButton.h"

#include <QUrl>

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "model/campaign/NoticeInfo.h"
#include "platform/device/Device.h"
#include "platform/net/Servers.h"
#include "script/ScriptPaths.h"
#include "ui/InfomationWindow.h"
#include "util/LinkedScenes.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

HomeBannerButton::HomeBannerButton(Ref<MyRoomBanner> info, Ref<Node> picture)
    : TouchButton(std::move(picture)), info_(std::move(info)) {}

HomeBannerButton::~HomeBannerButton() = default;

void HomeBannerButton::setUp() {
  touchPriority = 1000;
  TouchButton::setUp();
  setName("homeBanner");
}

QRectF HomeBannerButton::getTouchAreaRect() const {
  return QRectF(toStage({0, 0}), Size).adjusted(-10, -10, 10, 10);
}

void HomeBannerButton::onTouched() {
  const QString& target = info_->parameter;
  if (info_->func == "push_scene") {
    if (const ClassInfo* scene = LinkedScenes::find(target)) {
      LinkedScenes::whenReady(*scene, [scene] { Director::pushScene(*scene); });
    }
  } else if (info_->func == "info") {
    // Such a page can open screens of the game.
    QString page = staysInFolder(target, "/") ? Servers::content() + target : target;
    if (ScriptPaths::isOwnAddress(page)) showPage(page);
  } else if (info_->func == "web") {
    QString scheme = QUrl(target).scheme();
    if (scheme == "http" || scheme == "https") Device::openAddress(target);
  }
  Ref<Node> self = this;
  removeFromParent();
}

void HomeBannerButton::showPage(const QString& address) {
  Scene* room = Director::runningScene().get();
  TouchGuard::of(room).enableTouchArea(false).enableStageTouchSignal(false);
  InfomationWindow::show(address);
  InfomationWindow::sigClose.addOnce(room, [room] {
    // The touch that has closed it isn't meant for the room.
    Futures::delayed(0.2).then(room, [room] { TouchGuard::of(room).release(); });
  });
}
