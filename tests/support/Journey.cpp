/*
 * Starts the whole game as a given player and brings him past the title, as often as a test asks.
 * launchAs sets the date, the rules, the dice, the device and the player, and only then has
 * relaunch make the Main; passTitle goes on from there to the first real screen. A restart keeps
 * the process, so relaunch takes the old game down by hand before it builds the next. isWelcomed_
 * is kept from launchAs for the restarts that follow.
 */
#include "support/Journey.h"

#include <QTimeZone>

#include "app/Main.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/ClientConfig.h"
#include "model/DeviceRecord.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "scenes/common/LoadingBaseScene.h"
#include "scenes/login_bonus/LoginBonusScene.h"
#include "scenes/title/BootErrorScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/title/ExplainAdScene.h"
#include "script/scripts/GreetingScripts.h"
#include "support/Album.h"
#include "support/PreparedDevice.h"
#include "ui/popup/PopupManager.h"
#include "zel/time/GameClock.h"
#include "zel/util/NativeApplicationUtil.h"
#include "zel/util/RandomUtil.h"

namespace {

// Runs while the argument for the base class is made, so the time zone holds before Playing is
// built. In the TZ notation the sign is reversed: "JST-9" is nine hours ahead of UTC.
Driver::Options inJapan() {
  qputenv("TZ", "JST-9");
  tzset();
  return {.screen = Album::screen()};
}

}  // namespace

// False between scenes too, while the next one isn't active yet.
bool Journey::isPastTitle() {
  Ref<Scene> scene = Director::runningScene();
  return scene && scene->isActive() && !scene.as<BootLoadingScene>() &&
         !scene.as<BootErrorScene>() && !scene.as<ExplainAdScene>() &&
         !scene.as<LoadingBaseScene>() && !scene.as<LoginBonusScene>();
}

Journey::Journey() : Playing(inJapan()) {
  standIn.replyInOrder();
}

void Journey::startAs(const QString& name, const Start& start, Line line) {
  launchAs(name, start);
  passTitle(line);
}

void Journey::launchAs(const QString& name, const Start& start) {
  // relaunch sets game_, so a second launch in the same journey ends here.
  if (game_) throw std::logic_error("a journey has one player; others are met");
  QDateTime date = QDateTime::fromString(start.date, Qt::ISODate);
  if (!date.isValid()) throw std::invalid_argument("no date: " + start.date.toStdString());
  Clock::setDate(date);
  standIn.setDate(date);
  if (start.luck) standIn.changeRules({{"luck", *start.luck}});
  standIn.changeRules({{"challengeCertificates", start.challenges}});
  RandomUtil::setSeed(start.seed);
  Device::set(start.device);
  player = Player(standIn, name, start.with, true);
  if (!start.loginCard) player.change("{'stampedToday': true}");
  isWelcomed_ = start.welcome;
  if (!isWelcomed_ && name != "new") player.change("{'lastNoticeId': 99999}");
  AdBannerManager::ENABLE_AD = start.ads;
  if (!start.ads) {
    ClientConfig::instance().hideMiniKurage = true;
    ClientStatus::instance().lastShowPopupDate = date.addYears(10);
  }
  prepareDevice(name);
  relaunch();
}

void Journey::restart(Line line) {
  relaunch();
  passTitle(line);
}

void Journey::restartElsewhere(Line line) {
  // The flags live on the device, so a different one starts without them. They are saved before
  // the restart.
  ClientStatus::instance().flags.assign(ClientStatus::FLAG_NUM, false);
  ClientStatus::instance().save();
  restart(line);
}

void Journey::relaunch(const QString& link) {
  // Skipped at the first launch, when there is nothing to take down.
  if (game_) {
    driver.setActive(false);  // its last chance to save
    ReinitializeHelper::reinitialize();
    // The process goes on, so its scenes must end: what they listen to is still there.
    Director::replaceScene(make<Scene>());
    Director::actorManager().update();
    Stage::get().removeAllChildren();
    game_->dispose();
    Stage::get().sigTouch.removeAll();  // the next root listens before the game's own areas
    driver.setActive(true);
    NativeApplicationUtil::setIsActive(true);  // no root was there to hear of it
    DeviceRecordLoading::forgetAll();
    // An empty viewer, so that nothing of the last run's player shows in the next.
    UserData::setViewer(make<UserData>());
  }
  auto game = make<Main>();
  // The link is handed over before the game joins the stage, so it is known from the start.
  if (!link.isEmpty()) game->onInvoked({link});
  game_ = Stage::get().addChild(game);
}

void Journey::passTitle(Line line) {
  // One try, which waitFor repeats for up to 60 s. It does a little and returns false, so that the
  // scene is looked at afresh before the next tap.
  auto goOn = [&] {
    if (isPastTitle()) return true;
    // On each try, since greetings and popups could come up at any point on the way.
    if (!isWelcomed_) {
      *GreetingScripts::willOccur = false;
      PopupManager::removeAllPopup();
      ClientStatus::instance().cancelPhotoBonusPopupDate = GameClock::now();
    }
    if (driver.find("talk_arrow")) tapAt({480, 60});  // the host of a login card
    // By preference, and one tap for each try: the start first, and "btnNo" before "btnOk", so
    // that offers are turned down.
    for (const char* button :
         {"btnStartApp", "btnAccept", "btnStartSoon", "btnNo", "btnClose", "btnOk"}) {
      if (!driver.find(button) || !canTap(button)) continue;
      tapAt(placeOf(button, line));  // at once: another window may be on its way
      break;
    }
    return false;
  };
  if (!waitFor(goOn, 60s)) fail("The game doesn't get past the title", line);
}
