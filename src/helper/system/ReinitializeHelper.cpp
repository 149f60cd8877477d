#include "helper/system/ReinitializeHelper.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/item/EventUtil.h"
#include "model/UserData.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/title/BootLoadingScene.h"
#include "service/social/FriendHelper.h"
#include "service/social/NoFriendMemberHelper.h"
#include "service/social/UnopendMessageHelper.h"
#include "service/social/UserDataCache.h"
#include "ui/GlobalTab.h"
#include "ui/parts/LoadingIcon.h"
#include "ui/popup/PopupChoice.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

void resetTab() {
  GlobalTab& tab = GlobalTab::instance();
  tab.refreshBalloon();
  GlobalTab::afterShowing = false;
  tab.resetLayout();
  tab.disableEndark = false;
}

void resetTouch() {
  TouchManager::enableStageTouchSignal = true;
  TouchManager::sigUp.removeAll();
  TouchManager::sigDown.removeAll();
  TouchManager::removeArea(ScreenTouchArea::instance());
}

void forgetOtherPlayers() {
  NoFriendMemberHelper::reset();
  FriendHelper::disposeCache();
  UserDataCache::disposeCache();
  UnopendMessageHelper::instance().reset();
}

}  // namespace

void ReinitializeHelper::reinitialize() {
  Director::topLayerSprite()->removeAllChildren();
  if (GlobalTab::alreadyInitialized()) resetTab();
  BootLoadingScene::resetRetries();
  resetTouch();
  LoadingIconWithDark::hide(true);
  LoadingIcon::reset();
  UserData::viewer()->sigChangeValues.removeAll();
  AdBannerManager::instance().reset();
  Director::sigSetOffset.removeAll();
  forgetOtherPlayers();
  PopupChoice::reset();
  RoomModeQueue::clear();
  ModeHolder::reset();
  EventUtil::resetEventItems();
  Director::setOffset(0, 0);
  sigReinitialize.dispatch();
}

void ReinitializeHelper::restart() {
  reinitialize();
  Director::replaceScene(classOf<BootLoadingScene>());
}
