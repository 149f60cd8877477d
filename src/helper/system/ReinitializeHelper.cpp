#include "helper/system/ReinitializeHelper.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/RemoveBannerAdWindowManager.h"
#include "helper/item/EventUtil.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/museum/MuseumHelper.h"
#include "helper/party/ReplayGuard.h"
#include "helper/player/NadeMawariHelper.h"
#include "helper/player/ProfileImageHelper.h"
#include "helper/shop/PurchaseHelper.h"
#include "helper/shop/VipShopUtil.h"
#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "scenes/museum/ShowMuseumResultTask.h"
#include "scenes/recruit/RecruitHelper.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/visit/OtherUserMenuMode.h"
#include "script/scripts/GreetingScripts.h"
#include "service/social/FriendHelper.h"
#include "service/social/NoFriendMemberHelper.h"
#include "service/social/UnopendMessageHelper.h"
#include "service/social/UserDataCache.h"
#include "task/FutureTask.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "ui/ad/LoadingAdMiniKurage.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/material/HowToGetMaterialWindow.h"
#include "ui/parts/LoadingIcon.h"
#include "ui/popup/PopupChoice.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/core/Dialog.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// Nobody hears of it: what would follow belongs to the run before.
void closeWindows() {
  FutureTask::disposeAll();
  TransitSceneUtil::forgetWays();
  TamveloDialog::dismissAll();
  Dialog::closeAll(/*executeCallback=*/false);
  InfomationWindow::immediatelyHide();
  RemoveBannerAdWindowManager::hide();
  const Ref<Container>& top = Director::topLayerSprite();
  for (const Ref<Node>& window : std::vector(top->children())) window->dropCallbacks();
  top->removeAllChildren();
}

void resetTab() {
  if (GlobalTab::alreadyInitialized()) GlobalTab::instance().refreshBalloon();
  GlobalTab::afterShowing = false;
  if (GlobalTab::alreadyInitialized()) GlobalTab::instance().resetLayout();
  Director::setDisableGlobalTab(false);
}

void resetTouch() {
  TouchManager::setEnableTouchArea(true);
  TouchManager::enableStageTouchSignal = true;
  TouchManager::sigUp.removeAll();
  TouchManager::sigDown.removeAll();
}

void endWaiting() {
  TouchManager::removeArea(ScreenTouchArea::instance());
  LoadingIconWithDark::hide(true);
  LoadingIcon::reset();
  LoadingAdMiniKurage::hide();
}

void forgetOtherPlayers() {
  NadeMawariHelper::reset();
  OtherUserMenuMode::forgetRequest();
  NoFriendMemberHelper::reset();
  FriendHelper::disposeCache();
  UserDataCache::disposeCache();
  ProfileImageHelper::reset();
}

void forgetItems() {
  HowToGetMaterialData::clearCache();
  MuseumHelper::clearNextBonusCache();
  ShowMuseumResultTask::certs().clear();
  EventUtil::resetEventItems();
  RoomLayoutHolder::reset();
  ItemInfoUtil::resetSortedMaterialInfos();
  VipShopUtil::disposeVipShop();
  PurchaseHelper::forgetFetch();
  UnopendMessageHelper::instance().reset();
}

}  // namespace

void ReinitializeHelper::reinitialize() {
  closeWindows();
  ReplayGuard::abandon();
  resetTab();
  resetTouch();
  BootLoadingScene::resetRetries();
  RoomModeQueue::clear();
  endWaiting();
  forgetOtherPlayers();
  GreetingScripts::willOccur = true;
  *RecruitHelper::postedRecruit = nullptr;
  UserData::viewer()->sigChangeValues.removeAll();
  AdBannerManager::instance().reset();
  AdBannerManager::instance().isRestrict = false;
  ModeHolder::reset();
  Director::sigSetOffset.removeAll();
  PopupChoice::reset();
  forgetItems();
  if (GlobalTab::alreadyInitialized()) GlobalTab::instance().disableEndark = false;
  RemoveBannerAdWindowManager::SHOW_REMOVE_BANNER_AD_BUTTON = true;
  UiLoader::resetMyRoomBanner();
  Director::setOffset(0, 0);
  sigReinitialize.dispatch();
}

void ReinitializeHelper::restart() {
  reinitialize();
  // It stays until the next frame, and a reply that comes before that might lead elsewhere.
  if (Ref<Scene> scene = Director::runningScene()) scene->dropCallbacks();
  Director::replaceScene(classOf<BootLoadingScene>());
}
