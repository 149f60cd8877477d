#include "app/Floors.h"

#include "helper/ReinitializeHelper.h"
#include "scenes/etc/ErrorScene.h"
#include "scenes/room/PlainRoomScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/Toast.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/GlobalTab.h"
#include "zel/util/Notice.h"

void Floors::connect() {
  NavigationBar::setSource([] { return &GlobalTab::instance(); });
  Notice::setAlert([](const QString& title, const QString& message) {
    TamveloDialog::showAlert(title, message);
  });
  Notice::setToast([](const QString& text, int seconds) { Toast::show(text, seconds); });

  struct Listener : Object {};
  static auto* listener = new Ref<Listener>(make<Listener>());
  TransitSceneUtil::setErrorScene(
      [](const Error& error) { Director::replaceScene(make<ErrorScene>(error)); });
  Director::sigSceneFailed.add(listener->get(), [] {
    TransitSceneUtil::transitErrorScene(Error("画面を開けませんでした。"));
  });
  ReinitializeHelper::setBootScene(classOf<PlainRoomScene>());
}
