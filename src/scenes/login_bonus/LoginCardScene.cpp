/*
 * Holds what the stamping and the watching screen share: the campaign, its pictures and the card.
 * `initialize` makes the card without adding it, so that each derived scene chooses when it
 * appears. `finalize` disposes of the card and unloads the pictures.
 */
#include "scenes/login_bonus/LoginCardScene.h"

#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "scenes/login_bonus/StampSheet.h"
#include "ui/reward/BonusItemDetailDisplay.h"
#include "util/DisplayStringUtil.h"

LoginCardScene::LoginCardScene(Ref<LoginCampaign> campaign, LoginClips clips)
    : campaign_(std::move(campaign)), clips_(std::move(clips)) {}

LoginCardScene::~LoginCardScene() = default;

void LoginCardScene::initialize() {
  stampDay_ = UserData::viewer()->getOrCreateLoginStamp(*campaign_)->days;
  addChild(clips_.bg);
  stampSheet_ = make<StampSheet>(clips_.sheet, clips_.stamp, campaign_->dailyBonus, stampDay_);
  stampSheet_->sigTouchItemIcon.add(this, [this](const LoginBonusItem& day) {
    if (day.itemInfo()) showPresent(day);
  });
}

Future<> LoginCardScene::showPresent(const LoginBonusItem& day) {
  // Days are stored from 0, so day 0 is titled 1日め.
  return BonusItemDetailDisplay::show(QString::number(day.day + 1) + "日めのボーナス", day.toItem(),
                                      nullptr, {.bgAlpha = 0.75, .closeWithBgTouch = true});
}

Ref<Container> LoginCardScene::createPeriodLabel(const char* name) const {
  // An empty container instead of null lets callers place and scale the result without a check.
  if (!campaign_->startDate.isValid() || !campaign_->endDate.isValid()) return make<Container>();
  auto label = Art::make(QStringLiteral("login_bonus/marks.svg#") + name);
  label->find<Text>("tfPeriod")
      ->setText("期間：" + DisplayStringUtil::date_MD(campaign_->startDate) + " 〜 " +
                DisplayStringUtil::date_MD(campaign_->endDate));
  return label;
}

void LoginCardScene::finalize() {
  // The card goes before the clips that it shows. It may not have been added to the scene yet, so
  // it is disposed of by hand.
  if (stampSheet_) stampSheet_->dispose();
  for (const Ref<Loader>& clip :
       {clips_.bg, clips_.chara, clips_.logo, clips_.sheet, clips_.stamp}) {
    if (clip) clip->unload();
  }
}
