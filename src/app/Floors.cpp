#include "app/Floors.h"

#include "app/TabPlaces.h"
#include "helper/item/XmasTreeHelper.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/ClientConfig.h"
#include "model/ClientStatus.h"
#include "model/NoticeInfo.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/etc/AddSnsScene.h"
#include "scenes/room/PlainRoomScene.h"
#include "scenes/title/AlertFacebookLoginTask.h"
#include "scenes/title/BootLoadingScene.h"
#include "service/LoaderService.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/Toast.h"
#include "util/LocalLogUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/display/text/FontNames.h"
#include "zel/util/Notice.h"

void Floors::connect() {
  NavigationBar::setSource([] { return &GlobalTab::instance(); });
  GlobalTab::setGame(std::make_shared<TabPlaces>());
  Notice::setAlert([](const QString& title, const QString& message) {
    TamveloDialog::showAlert(title, message);
  });
  Notice::setToast([](const QString& text, int seconds) { Toast::show(text, seconds); });
  FontNames::setFontIndex([] { return ClientConfig::instance().fontIndex; });
  MyRoomBanner::setShowCounter(
      [](int id) { return ClientStatus::instance().getMyRoomBannerCount(id); });
  LoaderService::setFurnisher(
      [](const Ref<ItemInfoEquipment>& equipment, const Ref<Loader>& loader) {
        if (XmasTreeHelper::isTree(equipment)) XmasTreeHelper::refreshVisible(loader);
      });

  struct Listener : Object {};
  static auto* listener = new Ref<Listener>(make<Listener>());
  TransitSceneUtil::setErrorScene(
      [](const Error& error) { Director::replaceScene(make<ErrorScene>(error)); });
  Director::sigSceneFailed.add(listener->get(), [] {
    TransitSceneUtil::transitErrorScene(Error("画面を開けませんでした。"));
  });
  ReinitializeHelper::setBootScene(classOf<BootLoadingScene>());
  ReinitializeHelper::sigReinitialize.add(listener->get(), &BootLoadingScene::resetRetries);
  TransitSceneUtil::setHome([] { Director::replaceScene(classOf<PlainRoomScene>()); });
  AlertFacebookLoginTask::setAddScene([](const std::function<void()>& added) {
    auto scene = make<AddSnsScene>();
    scene->sigComplete.addOnce(listener->get(), added);
    Director::pushScene(scene);
  });
  Console::setRecorder(&LocalLogUtil::log);
}
