/*
 * Decides whether the talk about the shop level is due and plays it with the shopkeeper silenced.
 */
#include "scenes/shop/ExplainShopLevelTask.h"

#include "helper/player/TutorialStatus.h"
#include "scenes/shop/ShopScene.h"
#include "ui/guide/KurageExplain.h"

bool ExplainShopLevelTask::isDue() {
  // Level 5 still counts, level 6 does not.
  return TutorialStatus::completeAll() && UserData::viewer()->level <= 5 &&
         !ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_SHOP_LEVEL);
}

void ExplainShopLevelTask::run(const Value&) {
  scene_.silenceShopkeeper(true);
  QStringList lines{
      "ショップで未入手の\nアイテムを購入すると、\n左上のショップレベル\nメーターが1増えるよ。",
      "メーターがたまると\nショップレベルがあがるよ。\nフフフ…",
      "ショップレベルが\n高くなると、\n貴重なアイテムが\n販売されるようになるよ。"};
  KurageExplain::simpleShow(&scene_, lines, /*delay=*/0).then(this, [this] {
    scene_.silenceShopkeeper(false);
    // Set once the talk has ended, so one that was cut short comes due again.
    ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_SHOP_LEVEL);
    ClientStatus::instance().save();
    complete();
  });
}
