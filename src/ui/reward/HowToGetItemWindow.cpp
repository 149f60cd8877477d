/*
 * Opens a window with one line for each way to an item, after trying to learn what the medal shop
 * sells. The shop is fetched ahead and kept, so later windows open without a request. setUp()
 * turns each way into a row of icon and text, with a button row below it for a recipe or a
 * certificate, which leads to the atelier or to a panel over the window.
 */
#include "ui/reward/HowToGetItemWindow.h"

#include "async/Futures.h"
#include "model/PerRun.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "scenes/atelier/AtelierScene.h"
#include "service/Services.h"
#include "service/shop/MedalShopService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIcon.h"
#include "ui/material/HowToGetMaterialWindow.h"
#include "ui/reward/CertInfoPanel.h"
#include "ui/reward/WaysToItem.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextField.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"

namespace {

// The holder is allocated once and not deleted, which keeps it out of the destruction of statics
// at exit.
Ref<MedalShop>& knownMedalShop() {
  static auto* shop = new PerRun<Ref<MedalShop>>;
  return **shop;
}

/// Never fails, and doesn't take long: the window can do without.
Future<> fetchMedalShopOnce() {
  if (knownMedalShop()) return Futures::success();
  constexpr double Patience = 10;
  Future<> fetch = $medalShop().getMedalShop().chain(
      &$medalShop(), [](const Ref<MedalShop>& shop) { knownMedalShop() = shop; });
  // recover() turns a failure into success. The shop then stays null, the ways are searched
  // without it, and the next window asks again.
  return HandleFutureUtil::syncQuietly(fetch, Patience).recover(&$medalShop(), [] {});
}

}  // namespace

// Materials have a window of their own and skip the shop request.
Future<> HowToGetItemWindow::show(const Ref<Container>& container, const Ref<ItemInfo>& info) {
  if (info.as<ItemInfoMaterial>()) return HowToGetMaterialWindow::show(container, info);
  return fetchMedalShopOnce().chain(container.get(), [container = container.get(), info] {
    return make<HowToGetItemWindow>(info)->open(container);
  });
}

HowToGetItemWindow::HowToGetItemWindow(Ref<ItemInfo> info) : info_(std::move(info)) {}

HowToGetItemWindow::~HowToGetItemWindow() = default;

void HowToGetItemWindow::setUp() {
  HowToWindow::setUp();
  $(rows_).x(85).addTo(this);
  int row = 0;
  for (const WayToItem& way : findWaysToItem(*info_, knownMedalShop())) {
    if (way.material) addIcon(row, make<ItemIcon>(way.material, 46), {-5, -9});
    if (QString icon = way.icon; !icon.isEmpty()) {
      QPointF offset = icon == "IconCert"   ? QPointF()
                       : icon == "IconShop" ? QPointF(-2, 0)
                                            : QPointF(-2, -6);
      addIcon(row, Art::make("ui/reward/marks.svg#" + icon), offset);
    }
    // A way with a button takes two rows: a plain way followed by a recipe uses rows 0, 1 and 2,
    // and leaves `row` at 3.
    addText(row++, way.text);
    if (!way.recipe && !way.cert) continue;
    addDetailButton(row++)->sigTouch.add(
        this, [this, way] { way.recipe ? openAtelier(way.recipe) : showCert(way.cert); });
  }
  // The background needs the final number of rows, so it is made last and put at index 0, behind
  // them. Fewer than three rows still get the height of three.
  addChildAt(Art::make("common.svg#window", {WIDTH, 116 + ROW_HEIGHT * std::max(row, 3)}), 0);
  addChildAt(Art::make("ui/reward/marks.svg#howToHeading"), 1);
  addTitle(info_->name + "の入手方法", 28, 36);
}

// Both conditions must hold before the scene is pushed; the first one missing is explained in an
// alert.
void HowToGetItemWindow::openAtelier(const Ref<ItemInfoRecipe>& recipe) {
  if (!UserData::viewer()->enableAtelier()) {
    TamveloDialog::showAlert("", "工房はレベルが9以上にならないと利用できません。");
    return;
  }
  if (!UserData::viewer()->flags.get(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK)) {
    TamveloDialog::showAlert("", "まだユニバース工房へ行くことはできません。");
    return;
  }
  Director::pushScene(
      classOf<AtelierScene>(), ValueMap{{"recipe", recipe}},
      {this, [music = XSoundManager::currentBgm()] { XSoundManager::playBgm(music); }});
}

void HowToGetItemWindow::showCert(const Ref<CertInfo>& cert) {
  if (!cert->isAppear(*UserData::viewer(), GameClock::now())) {
    QString how = cert->getApeearConditionText();
    // The second line appears just when the certificate can name its condition.
    TamveloDialog::showAlert(
        "", "賞状の詳細を見る条件を満たしていません。" +
                (how.isEmpty() ? QString() : "\n" + how + "と、詳細を見ることができます。"));
    return;
  }
  auto panel = make<CertInfoPanel>();
  panel->title->setVisible(false);
  panel->setCertInfo(cert);
  auto pane = createPane(this, [panel] { panel->removeFromParent(); });
  // Children are placed relative to the window, so its position is taken off to get places on the
  // screen. With the window at y 100 and a screen 640 high, a panel of 112 goes to 264 - 100 =
  // 164. The pane is added first and stays behind the panel.
  pane->setPosition(pane->x() - x(), pane->y() - y());
  addChild(pane);
  $(panel).pos(30, (LayoutConst::SCREEN_HEIGHT - panel->height()) / 2 - y()).addTo(this);
}
