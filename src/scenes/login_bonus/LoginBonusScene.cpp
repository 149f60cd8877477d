/*
 * Plays the stamping of today's box as one chain of steps, set up in `initialize`. Each step
 * returns a future, and a step with nothing to do returns a completed one, so the chain goes on.
 * The request to the server runs beside the animation in `connected_`; a failure sets
 * `connectError_`, which silences the talk about the presents. The chain waits for the request
 * before it starts the game.
 */
#include "scenes/login_bonus/LoginBonusScene.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "scenes/login_bonus/CharaSerifuSprite.h"
#include "scenes/login_bonus/StampSheet.h"
#include "service/CampaignService.h"
#include "service/Services.h"
#include "service/social/MessageChecker.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/toast/ToastStack.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/display/Layouter.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"

LoginBonusScene::LoginBonusScene(Ref<LoginCampaign> campaign, LoginClips clips)
    : LoginCardScene(std::move(campaign), std::move(clips)) {}

LoginBonusScene::~LoginBonusScene() = default;

void LoginBonusScene::initialize() {
  LoginCardScene::initialize();
  auto day = $(Art::make("login_bonus/marks.svg#text_login_day")).pos(756, 24).addTo(this);
  // `stampDay_` counts from 0: after 3 stamps this reads 4日め.
  day->find<Text>("tfDay")->setText(QString::number(stampDay_ + 1) + "日め");

  // Gives a function and not a future, so that a pause begins only when the chain reaches it.
  auto wait = [](double seconds) { return [seconds] { return Futures::delayed(seconds); }; };
  Futures::delayed(0.25)
      .chain(this, &LoginBonusScene::showLogo)
      .chain(this, wait(0.9))
      .chain(this, &LoginBonusScene::moveLogoToLeftTop)
      .chain(this, wait(0.2))
      .chain(this, &LoginBonusScene::showSheet)
      .chain(this, wait(0.5))
      .chain(this, &LoginBonusScene::showExplainCampaign)
      .chain(this, &LoginBonusScene::stamp)
      .chain(this, wait(0.6))
      .chain(this, &LoginBonusScene::showExplainTodayItem)
      .chain(this, &LoginBonusScene::showExplainNextItem)
      .chain(this, &LoginBonusScene::hideChara)
      .chain(this, &LoginBonusScene::waitTapOk)
      .chain(this, [this] { return BusyWait::during(connected_); })
      .then(this, [] { TransitSceneUtil::startGame(); });
}

Future<> LoginBonusScene::showLogo() {
  logoGroup_ = $(make<Container>()).name("logo").pos(480, 320).scale(2).addTo(this);
  QRectF logo = clips_.logo->contentBounds();
  // Centred on the group's origin, so that the logo scales around its middle.
  $(clips_.logo).pos(-logo.center().x(), -logo.center().y()).addTo(logoGroup_);
  periodLabel_ = $(createPeriodLabel("TextLoginLogoPeriod")).y(logo.height() / 2).addTo(logoGroup_);
  return Tween::to(logoGroup_.get(), 0.65, {.scaleX = 1, .scaleY = 1}, Ease::BackOut)->done();
}

Future<> LoginBonusScene::moveLogoToLeftTop() {
  // Makes the logo's top left land on `Corner` after the shrinking: bounds that start at (-200,
  // -100) give (4 + 70, 6 + 35) = (74, 41).
  QPointF place = Corner - clips_.logo->bounds().topLeft() * CornerScale;
  // Grows against the shrinking group: 1.75 × 0.35 leaves the period at about 0.61 of its first
  // size.
  Tween::to(periodLabel_.get(), 0.4, {.scaleX = 1.75, .scaleY = 1.75});
  return Tween::to(logoGroup_.get(), 0.4,
                   {.x = place.x(), .y = place.y(), .scaleX = CornerScale, .scaleY = CornerScale})
      ->done();
}

Future<> LoginBonusScene::showSheet() {
  // Touch stays off until `waitTapOk`, so that no present opens in the middle of the show.
  $(stampSheet_).alpha(0).y(12).addTo(this)->setEnableTouch(false);
  return Tween::to(stampSheet_.get(), 0.2, {.y = 0, .alpha = 1})->done();
}

Future<> LoginBonusScene::showExplainCampaign() {
  if (stampDay_ != 0 || campaign_->startSerif.empty()) return Futures::success();
  return talk(campaign_->startSerif, nullptr, false)
      .chain(this, &LoginBonusScene::hideChara)
      .chain(this, [] { return Futures::delayed(0.6); });
}

Future<> LoginBonusScene::stamp() {
  // `recover` turns a failure into a completion, so the last wait of the chain still leads into
  // the game. The step itself ends with the animation, not with the answer.
  connected_ = Futures::delayed(0.8)
                   .chain(this, [this] { return $campaign().stamp(campaign_); })
                   .chain(this,
                          [] {
                            Toast::show("今日のプレゼントがメッセージBOXに入りました", 4);
                            MessageChecker::instance().forceCheck();
                          })
                   .recover(this, &LoginBonusScene::onConnectError);
  LoadingIcon::showDuring(connected_);
  return stampSheet_->stamp();
}

void LoginBonusScene::onConnectError(const Error& error) {
  connectError_ = true;
  // Without this, the start of the game at the end could lead back to this same card.
  TransitSceneUtil::skipLoginCampaign(*campaign_);
  constexpr int FirstRefusal = 10000;  // lower codes tell of trouble at the server
  // A server code of 10000 or more is told as a stamp already given; 9999, or another kind of
  // error, gets the general message.
  if (error.kind == Error::Kind::Server && error.code >= FirstRefusal) {
    TamveloDialog::showAlert("", "今日のスタンプは既に押されています。");
  } else {
    DisplayErrorUtil::show(error);
  }
}

Future<> LoginBonusScene::showExplainTodayItem() {
  const LoginBonusItem& today = todayBonus();
  // Looks at the failure known so far, as the request may still be under way.
  if (connectError_ || (today.serif.empty() && !today.itemInfo())) return Futures::success();
  return talk(today.serif, &today, true);
}

Future<> LoginBonusScene::showExplainNextItem() {
  const LoginBonusItem* next = nextBonus();
  const std::vector<QString>& lines = todayBonus().tomorrowSerif;
  bool hasNothing = lines.empty() && !(next && next->itemInfo());
  // On the last day, boxes that are left can't be reached any more: with 7 boxes and `stampDay_`
  // 3, 4 < 7 keeps him silent about the next present.
  bool endsEarly =
      campaign_->isLastDay(GameClock::now()) && stampDay_ + 1 < std::ssize(campaign_->dailyBonus);
  return connectError_ || hasNothing || endsEarly ? Futures::success() : talk(lines, next, false);
}

// With today at 2 and no item on 3, this gives day 4. The pointer leads into the campaign's own
// list.
const LoginBonusItem* LoginBonusScene::nextBonus() const {
  for (size_t day = stampDay_ + 1; day < campaign_->dailyBonus.size(); ++day) {
    if (!campaign_->dailyBonus[day].noItem()) return &campaign_->dailyBonus[day];
  }
  return nullptr;
}

Future<> LoginBonusScene::talk(const std::vector<QString>& lines, const LoginBonusItem* bonus,
                               bool isToday) {
  // Kept between talks, so that he rises once for both today's and the next present. After
  // `hideChara` has emptied the field, a new sprite takes the same picture.
  if (!serifuSprite_) serifuSprite_ = addChild(make<CharaSerifuSprite>(clips_.chara));
  return serifuSprite_->showSerifu(lines, bonus ? bonus->toItem() : nullptr, isToday);
}

Future<> LoginBonusScene::hideChara() {
  return serifuSprite_ ? std::exchange(serifuSprite_, nullptr)->hide() : Futures::success();
}

Future<> LoginBonusScene::showPresent(const LoginBonusItem& day) {
  ToastStack::get().settle();  // it covers the button, and they would lie on its texts
  return LoginCardScene::showPresent(day).then(this, [this] {
    // Found by the name that `waitTapOk` gives it; without a button the toasts stay as they are.
    if (auto ok = childByName("btnOk").as<TmButton>()) ToastStack::get().keepAbove(*ok);
  });
}

Future<> LoginBonusScene::waitTapOk() {
  stampSheet_->setEnableTouch(true);
  Completer<> tapped;
  auto ok = $(Art::make<TmButton>("login_bonus/marks.svg#ButtonOrangeOkLarge"))
                .name("btnOk")
                .centerX()
                .y(552)
                .addTo(this);
  ToastStack::get().keepAbove(*ok);
  ok->sigTouch.addOnce(this, [tapped] { tapped.complete(); });
  return tapped.future();
}
