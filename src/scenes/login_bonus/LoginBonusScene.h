#pragma once

#include "async/Future.h"
#include "scenes/login_bonus/LoginCardScene.h"

class CharaSerifuSprite;

/// Stamps today's box of a login card on the way into the game, while its host tells of the
/// presents. It ends by starting the game again, which leads to the next card or home.
class LoginBonusScene : public LoginCardScene {
 public:
  LoginBonusScene(Ref<LoginCampaign> campaign, LoginClips clips);
  ~LoginBonusScene() override;

  bool globalTabEnabled() const override { return false; }

 protected:
  void initialize() override;
  Future<> showPresent(const LoginBonusItem& day) override;

 private:
  Future<> showLogo();
  Future<> moveLogoToLeftTop();
  Future<> showSheet();
  Future<> showExplainCampaign();
  Future<> stamp();
  Future<> showExplainTodayItem();
  Future<> showExplainNextItem();
  Future<> hideChara();
  Future<> waitTapOk();

  Future<> talk(const std::vector<QString>& lines, const LoginBonusItem* bonus, bool isToday);
  void onConnectError(const Error& error);
  const LoginBonusItem& todayBonus() const { return campaign_->dailyBonus.at(stampDay_); }
  /// The next day that has a present, or null.
  const LoginBonusItem* nextBonus() const;

  Ref<Container> logoGroup_, periodLabel_;
  Ref<CharaSerifuSprite> serifuSprite_;
  Future<> connected_;  // however it went
  bool connectError_ = false;
};
