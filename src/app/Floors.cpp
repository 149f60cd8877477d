/*
 * Gives lower layers the functions and values they take from higher ones, so that alerts, toasts,
 * fonts, loaders and the console can use the game's classes without including them.
 */
#include "app/Floors.h"

#include "helper/item/XmasTreeHelper.h"
#include "lumcomponents/list/UIList.h"
#include "model/ClientConfig.h"
#include "service/LoaderService.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/LocalLogUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/display/text/FontNames.h"
#include "zel/util/Notice.h"

void Floors::connect() {
  NavigationBar::setSource([] { return &GlobalTab::instance(); });
  Notice::setAlert([](const QString& title, const QString& message) {
    TamveloDialog::showAlert(title, message);
  });
  Notice::setToast([](const QString& text, int seconds) { Toast::show(text, seconds); });
  UIList::HIGHLIGHT = 0x8EE1FF;
  // Handed over as a function, so the config is read when the font is asked for and not once at
  // the start.
  FontNames::setFontIndex([] { return ClientConfig::instance().fontIndex; });
  LoaderService::setFurnisher(
      [](const Ref<ItemInfoEquipment>& equipment, const Ref<Loader>& loader) {
        if (XmasTreeHelper::isTree(equipment)) XmasTreeHelper::refreshVisible(loader);
      });

  struct Listener : Object {};
  // A signal's listener needs an owner, and this class has no objects. The reference is never
  // deleted, so it lasts for the whole run.
  static auto* listener = new Ref<Listener>(make<Listener>());
  Director::sigSceneFailed.add(listener->get(), [] {
    TransitSceneUtil::transitErrorScene(Error("画面を開けませんでした。"));
  });
  Console::setRecorder(&LocalLogUtil::log);
}
