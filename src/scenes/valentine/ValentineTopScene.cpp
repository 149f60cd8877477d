/*
 * Fills the shared event page and gives its buttons their targets while the event runs. The
 * period, level, guest count and book come from the view's own `fill`; this scene adds the notice
 * about the next party, the ways to the other screens and the help pages. The notice is worked out
 * once, when the scene opens, and doesn't follow the clock afterwards.
 */
#include "scenes/valentine/ValentineTopScene.h"

#include "helper/valentine/ValentineUtil.h"
#include "model/player/UserData.h"
#include "platform/net/Servers.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/valentine/ValentineConfigScene.h"
#include "scenes/valentine/ValentineTopSceneView.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

QString ValentineTopScene::nextPartyText(const TravelInfo& party) {
  QDateTime now = GameClock::now();
  if (party.isAvailable(*UserData::viewer(), now)) return "ただいまパーティー開催中!";
  const Duration* next = party.durations.getCurrentOrNextOrLast();
  // Without a period, or when the last one has ended, the text is empty, and `initialize` then
  // hides the notice.
  if (!next || next->isPast(now)) return {};
  // A party that starts later today is announced by hour and minute alone; one that starts
  // tomorrow gets its month and day too.
  return "次のパーティーは" +
         (DateUtil::isSameDay(next->start, now) ? DisplayStringUtil::date_HMM(next->start)
                                                : DisplayStringUtil::date_MDHMM(next->start)) +
         "から";
}

void ValentineTopScene::initialize() {
  auto view = addChild(make<ValentineTopSceneView>());
  view->fill();
  Ref<TravelInfo> party = ValentineUtil::partyTravelInfo();
  QString next = party ? nextPartyText(*party) : QString();
  view->tfNexParty->find<Text>("tfText")->setText(next);
  view->tfNexParty->setVisible(!next.isEmpty());

  view->btnClose->sigTouch.add(this, [] {
    // Reading the flag also clears it, so the way back to the shop is taken once and a later visit
    // leads home again.
    if (!std::exchange(*ShopTopScene::fromShopTopScene, false))
      return TransitSceneUtil::transitHome();
    TransitSceneUtil::transitShopTopScene();
  });
  view->btnRoom->sigTouch.add(this, [] { TransitSceneUtil::transitValentinePartyRoomTop(); });
  view->btnGift->sigTouch.add(this, [] { ValentineUtil::transitPartyGiftListScene(); });
  view->btnConfig->sigTouch.add(this, [] { Director::pushScene(classOf<ValentineConfigScene>()); });
  view->btnHelp->sigTouch.add(this, [this] { showHelp("180209valentine.html"); });
  view->btnHint->sigTouch.add(this, [this] { showHelp("180209valentine_hint.html"); });
  view->btnLevelHelp->sigTouch.add(this, [] {
    TamveloDialog::showAlert(
        "バレンタインレベル",
        "パーティーにゲストが来ると、経験値がたまります。\n\n"
        "レベルがアップすると、アイテムがもらえて、おみやげと、配置できるアイテムの属性が増えていきます。");
  });
}

void ValentineTopScene::showHelp(const QString& page) {
  WebViewUtil::show(Servers::content() + "/tamvelo_info/detail/" + page, *this);
}
