/*
 * Connects the game with what surrounds it: settings, services, signals, the first scene, and what
 * comes from outside, such as touches, keys, links and going to the background. setUp loads
 * settings and builds services, and start then picks the first scene. Later on, comesBack_ ties
 * several methods together: onActive and a touch after a long pause raise it, and catchUp lowers
 * it and loads what the player may have done elsewhere. Links only leave an id or a scene behind,
 * which the start or onActive picks up.
 */
#include "app/Main.h"

#include <QRegularExpression>

#include "app/Floors.h"
#include "async/Futures.h"
#include "helper/ad/AdConfig.h"
#include "helper/ad/AdRestrictHelper.h"
#include "helper/ad/AdmobHelper.h"
#include "helper/item/AtelierSignalHandler.h"
#include "helper/item/MakableWishItemSignalHandler.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/player/ProfileImageHelper.h"
#include "helper/reward/AchiveCertSignal.h"
#include "helper/system/DisplayUtil.h"
#include "helper/system/GameStart.h"
#include "helper/system/QextApplicationUtil.h"
#include "helper/system/ReinitializeHelper.h"
#include "helper/system/UnsavedWork.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/display/Quality.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/window/Application.h"
#include "quorbi/Quorbi.h"
#include "quorbi/rpc/PeopleRpc.h"
#include "quorbi/rpc/PushNotificationsRpc.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/home/HeldBackPay.h"
#include "scenes/room/modes/LevelupMode.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/title/ExplainAdScene.h"
#include "service/DateService.h"
#include "service/UserDataService.h"
#include "service/Valentine2018Service.h"
#include "service/activity/AtelierService.h"
#include "service/analytics/Analytics.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/Development.h"
#include "util/LocalLogUtil.h"
#include "util/TamveloSetting.h"
#include "util/TransitSceneUtil.h"
#include "util/UrlUtil.h"
#include "zel/core/Console.h"
#include "zel/core/Dialog.h"
#include "zel/core/Director.h"
#include "zel/core/GlobalErrorUtil.h"
#include "zel/core/ZELSetting.h"
#include "zel/native/NativeUi.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/Intervals.h"
#include "zel/util/OsUtil.h"

namespace {

/// What a link names ends up in addresses and calls.
QString idFrom(const QString& value) {
  // The whole value must fit, 1 to 64 characters long: 12 passes, while 12&x=1 gives an empty
  // string, which onInvoked takes as no id.
  static const QRegularExpression id(QRegularExpression::anchoredPattern("[A-Za-z0-9_-]{1,64}"));
  return id.match(value).hasMatch() ? value : QString();
}

}  // namespace

void Main::setUp() {
  ZelRootSprite::setUp();
  Stage::get().sigTouch.add(this, &Main::onTouch);  // before the game's own areas take them
  // Has to come before Services::init, which takes the settings loaded here; connectServices in
  // turn hooks onto the services.
  readSettings();
  DisplayUtil::changeDisplayByConfig();
  Services::init(TamveloSetting::current());
  Floors::connect();
  connectServices();
  PushNotificationsRpc::initAne();
  Analytics::init();
  if (ClientConfig::instance().isShowAppOpenAd()) AdmobHelper::loadAppOpenAd();
  // The ads' settings come with the application's data, so they can't be set up before it has
  // loaded.
  Quorbi::current()->sigLoadApplication.add(this, [](const Ref<QuorbiApplication>& application) {
    AdConfig::initialize(application->optional);
    if (OsUtil::isAndroid()) QextApplicationUtil::initialize();
  });
  Quorbi::current()->sigInvalidDate.add(this, [](const QDateTime& game, const QDateTime& server) {
    Console::log("Invalid Date! " + game.toString(Qt::ISODate) + " " +
                 server.toString(Qt::ISODate));
  });
}

void Main::readSettings() {
  ZELSetting::isDevelopment = QuorbiRpc::DEBUG_MODE = DebugConfig::isDevelopment;
  ZELSetting::rapidPlay = DebugConfig::rapidPlay();
  TamveloSetting::load(Files::documents("settings.json"));
  const auto& setting = TamveloSetting::current();
  LocalLogUtil::setDevelopers(setting.developers, setting.testDevelopers);
}

void Main::connectServices() {
  // Nothing waits for it, and a failure only leaves the event unknown.
  $userData().sigLoadSelf.add(this, [] { $v2018().init(); });
  $userData().sigLoadSelf.add(this, &Main::followPlayer);
  $userData().sigSeePeople.add(this, &ProfileImageHelper::preloadProfileImages);
  $atelier().sigEndMakeItem.add(this, &AtelierSignalHandler::handle);
  Quorbi::current()->people->sigProfileImage.add(this, &ProfileImageHelper::setPreloadProfileImage);
  Quorbi::current()->sigInvalidLogin.add(this, &Main::signInAnew);
}

/// Each time that he is loaded, he has a new record: also after signing in amid the game.
void Main::followPlayer() {
  const Ref<UserData>& player = UserData::viewer();
  AchiveCertSignal::initialize(player);
  // The listeners hang on the record itself, so a fresh one has none until this has run.
  player->sigChangeValues.add(this, &LevelupMode::note);
  player->sigMakableWishItem.add(this, &MakableWishItemSignalHandler::handle);
}

/// Nothing that the player does would succeed any more, and only the start signs him in.
void Main::signInAnew() {
  // Before Known the start is still under way and signs him in itself, so nothing is restarted.
  if (GameStart::stage() >= GameStart::Known) ReinitializeHelper::restartToSignIn();
}

void Main::start() {
  AdRestrictHelper::loadDeviceDisableAd();
  GlobalErrorUtil::handle();
  // Asked for when it's needed, since no owner is known yet at this point; until then the id is
  // empty.
  GlobalErrorUtil::setOwnerId([] {
    const auto& owner = OwnerDataLocator::get();
    return owner ? owner->id : QString();
  });
  XSoundManager::setMuteBgm(!ClientConfig::instance().enableBgm);
  XSoundManager::setMuteSe(!ClientConfig::instance().enableSe);
  RenderQuality::set(RenderQuality::named(ClientConfig::instance().stageQuality));
  Stage::get().sigKeyDown.add(this, &Main::onKeyDown);
  // The usual case ends here, with runFirstScene following a tenth of a second later. The lines
  // below serve a chosen scene, which passes over the boot screen, so the session, the stage of
  // the start and the interval that onActive asks about are set here.
  if (!firstScene) return void(Futures::delayed(0.1).then(this, &Main::runFirstScene));
  Quorbi::current()->begin();
  GameStart::reach(GameStart::Begun);
  Intervals::add("to_background", BootLoadingScene::StaysFresh);
  ScreenResolutionUtil::fillBlackOutScreen();
  Director::run(firstScene->create().as<Scene>());
}

void Main::runFirstScene() {
  bool explainsAd = ClientConfig::instance().isShowAppOpenAd() &&
                    !ClientStatus::instance().flags[ClientFlagId::DONE_EXPLAIN_AD];
  // The two scenes come as different Ref types; turning one into Ref<Scene> gives the choice a
  // common type.
  Director::run(explainsAd ? Ref<Scene>(make<ExplainAdScene>()) : make<BootLoadingScene>());
  DisplayUtil::changeDisplayByConfig();
  ScreenResolutionUtil::fillBlackOutScreen();
}

void Main::onDeactive() {
  ZelRootSprite::onDeactive();
  deactivated_ = true;
}

void Main::onActive() {
  // Lowers the flag while reading it, so the black screen helper runs once for each time away, and
  // not when the game becomes active without having been deactivated.
  if (std::exchange(deactivated_, false)) DisplayUtil::blackScreenHelper();
  ZelRootSprite::onActive();
  // With unsaved work the game isn't restarted, however long the player was away, and goes on with
  // the steps below.
  if (Intervals::isElapsed("to_background") && !UnsavedWork::exists()) {
    Toast::allClear();  // they belong to the screen that goes
    return ReinitializeHelper::restart();
  }
  $date().syncDate();  // he may have set the device's clock meanwhile
  comesBack_ = true;   // or played on another device
  catchUp();
  // The start follows the link then.
  if (GameStart::stage() < GameStart::Agreed || BootLoadingScene::asksNewcomer()) return;
  // The id is looked at after the wait, so a link that arrives within those 0.2 seconds still
  // counts.
  Futures::delayed(0.2).then(this, [] {
    if (!TransitSceneUtil::directRoomAccessId.isEmpty())
      TransitSceneUtil::transitDirectRoomAccess();
  });
}

void Main::onTouch(const TouchEvent& touch) {
  constexpr double LongPause = 30'000;
  // A touch at 10,000 and the next at 45,000 lie 35,000 apart, which is more than LongPause and
  // raises the flag. The |= keeps a flag that onActive has raised, and lastTouch_ moves on with
  // every touch, whatever its phase.
  comesBack_ |= Clock::now() - std::exchange(lastTouch_, Clock::now()) > LongPause;
  // What he has under his finger stays as it is.
  if (touch.phase == TouchEvent::Phase::End) Futures::later().then(this, &Main::catchUp);
}

void Main::catchUp() {
  // Leaves before the flag is lowered, so the catching up is only put off to a later touch or
  // return.
  if (HeldBackPay::isHeld()) return;  // the record isn't to know it before it's been counted
  // The exchange stands first so that the flag is lowered in any case: before the start has
  // reached Begun, the request is dropped and not kept, as the start loads the player anyway.
  bool isDue = std::exchange(comesBack_, false) && GameStart::stage() == GameStart::Begun;
  if (isDue) $userData().catchUp();
}

void Main::onInvoked(const QStringList& arguments) {
  // Without arguments value(0) is an empty string, so no mode and no room are found and nothing
  // happens.
  auto link = UrlUtil::parseParameters(arguments.value(0));
  if (link["mode"] == "photo") {
    if (QString key = idFrom(link["key"]); !key.isEmpty()) {
      RoomContestHelper::showPhotoKeyString = key;
    }
  } else if (const Development* development = Development::current()) {
    // A mode that names no test scene leaves firstScene as it was.
    if (const ClassInfo* scene = development->testScene(link["mode"])) firstScene = scene;
  }
  QString room = idFrom(link["roomId"]);
  if (room.isEmpty()) return;
  // A link to the player's own room isn't followed, since he is at home there.
  if (room != UserData::viewer()->id) {
    TransitSceneUtil::directRoomAccessId = room;
  } else if (DebugConfig::isDevelopment) {
    Toast::show("SKIP Setting directRoomAccessId " + room, 10);
  }
}

void Main::onKeyDown(KeyEvent& event) {
  if (event.key == Qt::Key_Back) {
    // Keeps the system from acting on the Back key itself, which could close the game before the
    // question is answered.
    event.preventDefault();
    // Back closes open dialogs first; only when there were none to close does it ask about
    // quitting.
    if (!Dialog::closeAll()) askToQuit();
  } else if (event.key == Qt::Key_I && DebugConfig::isDevelopment) {
    Console::border();
    Console::log(Director::runningScene()->sceneInfo());
    Console::border();
  }
}

void Main::askToQuit() {
  NativeUi::showQuestionDialog("確認", "アプリを終了しますか？", "終了する", "キャンセル")
      .then(this, [](bool quit) {
        if (quit) Application::quit();
      });
}
