/*
 * Loads master data, date and account side by side, then the player's record, and after that walks
 * through gameStart1, the title, gameStart2 and gameStart3 into the game. Answers that arrive
 * while another screen covers this one are parked in held_ and run when the scene is active again.
 * Steps go through runStep, so that one which breaks off ends in fail() and not in a standstill.
 * The first failure of the parallel loads replaces the scene with a fresh one, the second leads to
 * BootErrorScene. The stage in GameStart decides whether accepting the terms leads on or the
 * loading still has to.
 */
#include "scenes/title/BootLoadingScene.h"

#include <algorithm>

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdConfig.h"
#include "helper/ad/AdInterstitialManager.h"
#include "helper/ad/RewardAdManager.h"
#include "helper/player/ProfileImageHelper.h"
#include "helper/player/TutorialStatus.h"
#include "helper/shop/PurchaseHelper.h"
#include "helper/shop/VipShopUtil.h"
#include "helper/system/GameStart.h"
#include "model/AppVersion.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/player/UpdateValues.h"
#include "platform/base/Guard.h"
#include "quorbi/Quorbi.h"
#include "quorbi/QuorbiWebUrl.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/anniv10th/Anniv10thUtil.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/title/BootErrorScene.h"
#include "scenes/title/TitleGreeting.h"
#include "scenes/title/TitlePage.h"
#include "scenes/title/TitleSceneView.h"
#include "scenes/title/WindowInvite.h"
#include "scenes/title/WindowStartGame.h"
#include "scenes/title/WindowTermsOfService.h"
#include "scenes/travel/ChoicedGift.h"
#include "service/CacheService.h"
#include "service/DateService.h"
#include "service/MasterService.h"
#include "service/UserDataService.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/window/WindowAtt.h"
#include "util/Development.h"
#include "util/LocalLogUtil.h"
#include "util/TamveloSetting.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/Intervals.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/OsUtil.h"
#include "zel/util/StatfsUtil.h"

namespace {

const QString Theme = "app:/item/bgm/pomul_theme.mp3";

void tellDevelopers(const QString& text) {
  // An hour on the screen, in effect until gameStart3() clears all toasts.
  if (DebugConfig::bootMonitoring) Toast::show(text, 3600);
}

void putUpGlobalTab() {
  GlobalTab& tab = GlobalTab::instance();
  const auto& layer = Director::topLayerSprite();
  // The tab is a single instance that outlives this scene. Only when it is not yet in the top
  // layer is it placed, initialized and connected; doing so at every start would connect its two
  // handlers again each time.
  if (tab.parent() != layer.get()) {
    tab.initializePosition();
    layer->addLasting(Ref(&tab));
    tab.initialize();
    $userData().sigCatchUp.add(&tab, &GlobalTab::refreshEnabled);
    $userData().sigCatchUp.add(&tab, &GlobalTab::refreshBalloon);
  }
  tab.refreshBalloon();
  tab.setEnable(false);
}

}  // namespace

BootLoadingScene::BootLoadingScene() = default;
BootLoadingScene::~BootLoadingScene() = default;

void BootLoadingScene::initialize() {
  if (AppVersion::needCacheDeleteVersion > ClientStatus::instance().lastCacheDeleteVersion) {
    $cache().deleteCaches();
  }
  page_ = addChild(make<TitlePage>());
  // After a retry the theme of the failed try may still be playing.
  if (XSoundManager::currentBgm()) XSoundManager::stopBgm();
  StatfsUtil::alertLowCapacity();
  Intervals::add("to_background", StaysFresh);
  if (!TutorialStatus::agreedTermsOfService()) {
    // The window need not wait for the server. If it is accepted before the player's record is
    // there, onPlayerLoaded() goes on by itself.
    Clock::after(this, 0.8, &BootLoadingScene::showFirstTerms);
  }
  playTheme();
  greeting_ = keep(make<TitleGreeting>(*this, *page_));
  greeting_->begin();
  sigSceneActive.add(this, [this] {
    // The slot is emptied before the step runs, so the step can park a new one without its being
    // lost, and no step runs twice.
    if (auto step = std::exchange(held_, nullptr)) runStep(step);
  });
  // Watches over the loading until clearUpdateFunc() is called, which handleError(), fail() and
  // both outcomes of loadPlayer() do.
  setUpdateFunc(&BootLoadingScene::monitorTimeout);
  load();
}

void BootLoadingScene::load() {
  auto date = $date().syncDate();
  auto& status = ClientStatus::instance();
  // The flag still stands from a start that never got the player's record. Then the date is asked
  // for alone, and its failure goes to the error scene without a retry. With *retryCnt at 1 the
  // flag stands too, but the second try has to load everything, so it takes the way below.
  if (status.getFlag(ClientFlagId::START_UNFINISHED) && *retryCnt == 0) {
    // A server that was down may still be, and one question is enough to find out.
    date.then(
        this, [=, this] { loadRest(date); },
        [this](const Error& error) { whenActive([=, this] { fail(error); }); });
    return;
  }
  // At once, since he may close the game before it has failed.
  status.setFlag(ClientFlagId::START_UNFINISHED);
  status.save();
  loadRest(date);
}

void BootLoadingScene::loadRest(const AnyFuture& date) {
  Quorbi::current()->begin();
  if (const auto& user = Quorbi::current()->config()->user) {
    ProfileImageHelper::preloadProfileImages({user->id});
  }
  Futures::parallel(loadAtBoot(date))
      .onProgress(this,
                  [this](double ratio) {
                    // Three quarters of the way belong to these; the player's record is the rest.
                    page_->refreshLoadingView(std::max(static_cast<int>(ratio * 100) - 25, 0));
                  })
      .then(
          this, [this] { whenActive([this] { startPlaying(); }); },
          [this](const Error& results) { whenActive([=, this] { handleError(results); }); });
}

void BootLoadingScene::playTheme() {
  SoundLoader::load(Theme).then(this, [](const Ref<Sound>& sound) {
    RoomBgmLocator::setBgm(make<XSound>(sound, 1, Theme));
    XSoundManager::playBgm(RoomBgmLocator::bgm());
  });
}

std::vector<AnyFuture> BootLoadingScene::loadAtBoot(const AnyFuture& date) {
  // On the second try the cache is passed over, in case the data kept there is what made the first
  // one fail.
  auto master = $master().syncMaster(/*noCache=*/*retryCnt > 0);
  auto account = Quorbi::current()->connect();
  master.then(this, [] { tellDevelopers("マスター読み込み完了"); });
  date.then(this, [] { tellDevelopers("日時の同期完了"); });
  account.then(this, [] { tellDevelopers("くおるびコネクト完了"); });
  // The window's future is one of the loads, so startPlaying() also waits for it to complete.
  return {master, date, account, WindowAtt::showIfNeed(*this)};
}

void BootLoadingScene::monitorTimeout() {
  // The empty optional stands for a timeout, and BootErrorScene picks its text by that.
  if (updateTime() >= timeoutSec) fail({});
}

/// Another screen may cover this one when an answer comes. What follows from it then waits.
void BootLoadingScene::whenActive(std::function<void()> step) {
  // There is one slot only: a step parked while another is waiting takes its place. Callers
  // therefore park just the single continuation of the load that has ended.
  isActive() ? runStep(step) : void(held_ = std::move(step));
}

/// Nothing else would lead on from a step that breaks off, and the meter would stand for ever.
void BootLoadingScene::runStep(const std::function<void()>& step) {
  if (!Guard::run("boot", step)) fail(Error("起動の準備中にエラーが発生しました。"));
}

void BootLoadingScene::handleError(const Error& results) {
  clearUpdateFunc();
  // Counts before it compares: the first failure makes 1 and starts the scene anew, the second
  // makes 2 and gives up.
  if (++*retryCnt >= 2) return fail(results);
  tellDevelopers("リトライ");
  Director::replaceScene(classOf<BootLoadingScene>());
}

void BootLoadingScene::fail(const std::optional<Error>& error) {
  clearUpdateFunc();
  // The percentage is read from the page while this scene still has it.
  Director::replaceScene(make<BootErrorScene>(error, page_->percent()));
  GameStart::fail();
  // Chooses the dialog: login data that can't be read is no matter of the connection, so waiting
  // for a better one would not help the player.
  if (Quorbi::current()->config()->isOutOfReach()) {
    TamveloDialog::showAlert(
        "",
        "ログイン情報を読み込めませんでした。端末のキーリングのロックを解除してから、再スタートしてください。\n"
        "もう読み込めない場合は、「メニュー」→「全データ削除」で新しくはじめられます。");
    return;
  }
  TamveloDialog::showAlert(
      "",
      "通信エラーが発生しました。時間をおいて、通信状態がよいところで再度アプリを起動してください。");
}

void BootLoadingScene::startPlaying() {
  int version = AppVersion::versionNumber;
  // Needs the master data, which is why it is asked only after the parallel loads. A build
  // numbered 120 is old when the master says 121 and goes on when it says 120.
  bool isOld = version < static_cast<int>(Master::versions()->appVersion) ||
               (DebugConfig::isWideTest && version < AdConfig::needWideTestAppVersion);
  if (isOld) return showUpdateDialog();
  SeAssets::initialize();
  loadPlayer();
}

/// There is no way on from here.
void BootLoadingScene::showUpdateDialog() {
  GameStart::fail();
  QString message =
      OsUtil::isIos() ? "アプリのアップデートが必要です。AppStoreでアップデートをお願いします。"
                      : "アプリのアップデートが必要です。Playストアでアップデートをお願いします。";
  TamveloDialog::showAlert("", message).then(this, [] {
    WebViewUtil::openOutside(QuorbiWebUrl::STORE());
  });
  auto stopWaiting = [this] { clearUpdateFunc(); };
  // The record is requested although nothing is begun with it. Either outcome just ends the
  // timeout, which would otherwise put the error scene in place of this one.
  $userData().getSelf().then(this, stopWaiting, stopWaiting);
}

void BootLoadingScene::loadPlayer() {
  // The account number is taken before the request and compared when the failure is handled. A
  // lost connection or another number by then means the login went, and handleError() may try
  // again; with the login unchanged the start fails at once.
  auto hasLostLogin = [account = Quorbi::current()->accountNumber()] {
    return !Quorbi::current()->isConnected() || Quorbi::current()->accountNumber() != account;
  };
  $userData().getSelf().then(
      this,
      [this](const Ref<UserData>& player) {
        // Stopped before whenActive(), so the timeout can't strike while the step waits under
        // another screen.
        clearUpdateFunc();
        whenActive([=, this] { onPlayerLoaded(player); });
      },
      [=, this](const Error& error) {
        clearUpdateFunc();
        // The second try signs him in anew.
        whenActive([=, this] { hasLostLogin() ? handleError(error) : fail(error); });
      });
}

void BootLoadingScene::onPlayerLoaded(const Ref<UserData>& player) {
  // Has to precede gameStart1(): from this stage on, accepting the terms leads further by itself.
  GameStart::reach(GameStart::Known);
  UiLoader::preloadMyRoomBanner();
  page_->refreshLoadingView(100);
  ClientStatus::instance().lastLevel = player->level;
  // The start counts as finished once the record is here, whether or not the player goes on to
  // enter the game.
  ClientStatus::instance().setFlag(ClientFlagId::START_UNFINISHED, false);
  ClientStatus::instance().save();
  if (auto gifts = player->travel.giftCandidateItems(); !gifts.empty()) {
    ChoicedGift::instance().reset(gifts);
  }
  LocalLogUtil::initialize(player->id);
  AppsFlyerUtil::init(TamveloSetting::current().appsFlyerDevKey, TamveloSetting::current().appleId);
  // The banners are initialized before the greeting is told to show one.
  AdBannerManager::instance().initialize();
  greeting_->showBanner();
  if (Anniv10thUtil::isDuring()) Anniv10thUtil::preload();
  gameStart1();
}

void BootLoadingScene::showFirstTerms() {
  if (!termsWin_) addTermsWindow(true);
}

void BootLoadingScene::addTermsWindow(bool first) {
  termsWin_ = make<WindowTermsOfService>(first);
  termsWin_->setPosition(112, 117);
  addChild(termsWin_);
  termsWin_->sigAccept.add(this, [this] {
    // Before Known there is nothing to go on with, and after Agreed the way on has been taken
    // already; only between the two does acceptance resume the start.
    if (GameStart::stage() == GameStart::Known) runStep([this] { gameStart1(); });
  });
}

bool BootLoadingScene::asksNewcomer() {
  return GameStart::isBeforeGame() && !TutorialStatus::choiceLoginOrNotLogin() &&
         AdConfig::enabledInsentive();
}

/// Comes again when the terms have been accepted.
void BootLoadingScene::gameStart1() {
  PurchaseHelper::getProducts(PurchaseHelper::Notices::None);
  VipShopUtil::getVipShop();
  // With a quick server the record is there before the window.
  if (!TutorialStatus::agreedTermsOfService()) return;
  // termsWin_ stays set after acceptance, so new terms are put up at most once in the life of this
  // scene.
  if (!termsWin_ && $userData().newKiyakuArrival()) addTermsWindow(false);
  // An open window stops the start here. When it signals acceptance it must already have left its
  // parent, or the second pass would stop here too.
  if (termsWin_ && termsWin_->parent()) return;
  GameStart::reach(GameStart::Agreed);
  if (asksNewcomer()) {
    auto window = make<WindowStartGame>();
    window->setPosition(112, 107);
    addChild(window);
    window->sigStart.addOnce(this, [this, window = window.get()] {
      window->removeFromParent();
      runStep([this] { gameStart2(); });
    });
    return;
  }
  bool isInHaste = *goesOn || DebugConfig::rapidPlay() || DebugConfig::isDevelopScriptMode;
  if (isInHaste) return gameStart2();
  // A reference, so clear() below empties the shared id itself. Someone else's room skips the
  // title and gameStart2(); the player's own id is dropped and he gets the title.
  QString& room = TransitSceneUtil::directRoomAccessId;
  if (!room.isEmpty() && room != UserData::viewer()->id) return gameStart3();
  room.clear();
  delay(this, 0.3, [this] { runStep([this] { showTitle(); }); });
}

void BootLoadingScene::showTitle() {
  RoomContestHelper::showPhotoKeyString.clear();
  page_->showTitle();
  Director::captureWings();
  greeting_->onTitleShown();
  // Taken once, so a second touch can't enter the game twice. The menu can be opened again and
  // again.
  page_->view()->btnStartApp->sigTouch.addOnce(this, [this] { runStep([this] { gameStart2(); }); });
  page_->view()->btnMenu->sigTouch.add(this, [] { Director::pushScene(make<EtcScene>()); });
}

void BootLoadingScene::gameStart2() {
  // Whoever has answered before, or has no such reward on offer, goes straight on. On iOS the
  // question is left out and the flags are set at once.
  if (TutorialStatus::doneInputInvite() || !AdConfig::enabledInsentive()) return gameStart3();
  OsUtil::isIos() ? updateStartFlag() : askForInvitation();
}

void BootLoadingScene::askForInvitation() {
  // Stays in force until the window completes, where release() ends it.
  TouchGuard::of(this).enableMouseEvent(true);
  auto window = make<WindowInvite>();
  window->setPosition(154, 140);
  addChildWithMouseEnabled(window);
  window->sigComplete.addOnce(this, [this] {
    TouchGuard::of(this).release();
    updateStartFlag();
  });
}

void BootLoadingScene::updateStartFlag() {
  auto update = make<UpdateValues>();
  update->setFlag(FlagId::CHOICE_LOGIN_OR_NOT_LOGIN);
  update->setFlag(FlagId::DONE_INPUT_INVITE);
  // A failure sends the same update again, without a limit on the tries, so gameStart3() is
  // reached only after the server has taken both flags.
  HandleFutureUtil::syncNoTimeout($userData().talk(update))
      .then(this, [this] { runStep([this] { gameStart3(); }); }, [this] { updateStartFlag(); });
}

void BootLoadingScene::gameStart3() {
  if (DebugConfig::bootMonitoring) Toast::allClear();
  putUpGlobalTab();
  const Development* development = Development::current();
  // A development setup can name a scene to begin with in place of the game.
  if (const ClassInfo* test = development ? development->sceneAfterBoot() : nullptr) {
    return Director::replaceScene(*test);
  }
  TransitSceneUtil::startGame();
}

void BootLoadingScene::finalize() {
  // A retry leaves this scene before Agreed and so does not count as entering the game.
  if (GameStart::stage() == GameStart::Agreed) GameStart::reach(GameStart::Entered);
  AdInterstitialManager::preload();
  RewardAdManager::preload();
}
