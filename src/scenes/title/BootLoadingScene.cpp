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
#include "helper/system/BgRestrictedHelper.h"
#include "model/AppVersion.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/player/UpdateValues.h"
#include "platform/base/Guard.h"
#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "quorbi/Quorbi.h"
#include "quorbi/QuorbiWebUrl.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/anniv10th/Anniv10thUtil.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/title/AlertFacebookLoginTask.h"
#include "scenes/title/AppOpenAd.h"
#include "scenes/title/BootErrorScene.h"
#include "scenes/title/ProfileCard.h"
#include "scenes/title/QuorbiHeader.h"
#include "scenes/title/TitleNotices.h"
#include "scenes/title/TitleSceneView.h"
#include "scenes/title/WindowInvite.h"
#include "scenes/title/WindowStartGame.h"
#include "scenes/title/WindowTermsOfService.h"
#include "scenes/travel/ChoicedGift.h"
#include "script/PomulFeeling.h"
#include "service/CacheService.h"
#include "service/DateService.h"
#include "service/MasterService.h"
#include "service/UserDataService.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/Toast.h"
#include "ui/parts/WindowAtt.h"
#include "util/Development.h"
#include "util/HandleFutureUtil.h"
#include "util/LocalLogUtil.h"
#include "util/TamveloSetting.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/loader/SoundLoader.h"
#include "zel/screen/IPhoneXUtil.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/Intervals.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/DateUtil.h"
#include "zel/util/NativeApplicationUtil.h"
#include "zel/util/OsUtil.h"
#include "zel/util/StatfsUtil.h"

namespace {

constexpr double HeaderHeight = 60;
const QString Theme = "app:/sound/bgm/pomul_theme.mp3";

void tellDevelopers(const QString& text) {
  if (DebugConfig::bootMonitoring) Toast::show(text, 3600);
}

}  // namespace

BootLoadingScene::BootLoadingScene() = default;
BootLoadingScene::~BootLoadingScene() = default;

void BootLoadingScene::resetRetries() {
  masterNoCache = false;
  retryCnt = 0;
}

void BootLoadingScene::initialize() {
  appOpenAd_ = keep(make<AppOpenAd>());
  appOpenAd_->start(this);
  if (AppVersion::needCacheDeleteVersion > ClientStatus::instance().lastCacheDeleteVersion) {
    $cache().deleteCaches();
  }
  buildView();
  if (XSoundManager::currentBgm()) XSoundManager::stopBgm();
  StatfsUtil::alertLowCapacity();
  Intervals::add("to_background", StaysFresh);
  if (!TutorialStatus::agreedTermsOfService()) {
    Clock::after(this, 0.8, &BootLoadingScene::showFirstTerms);
  }
  playTheme();
  scheduleNews();
  if (const auto& user = Quorbi::current()->config()->user) {
    ProfileImageHelper::preloadProfileImages({user->id});
  }
  sigSceneActive.add(this, [this] {
    if (auto step = std::exchange(held_, nullptr)) runStep(step);
  });
  Futures::parallel(loadAtBoot())
      .onProgress(this,
                  [this](double ratio) {
                    // Three quarters of the way belong to these; the player's record is the rest.
                    refreshLoadingView(std::max(static_cast<int>(ratio * 100) - 25, 0));
                  })
      .then(
          this, [this] { whenActive([this] { startPlaying(); }); },
          [this](const Error& results) { whenActive([=, this] { handleError(results); }); });
  setUpdateFunc(&BootLoadingScene::monitorTimeout);
}

void BootLoadingScene::buildView() {
  view_ = addChild(make<TitleSceneView>());
  view_->meter->initialize(0, 100);
  ftfPercent_ = FTETextFieldBuilder::build("")
                    .width(960)
                    .size(22)
                    .alignCenter()
                    .bold()
                    .color(0xFFFFFF)
                    .pos(0, 606)
                    .addTo(Ref(this));
  if (IPhoneXUtil::isIPhoneXSeries()) {
    for (Node* part : {view_->meterBg.get(), static_cast<Node*>(view_->meter.get()),
                       static_cast<Node*>(ftfPercent_.get())}) {
      part->setY(part->y() - 24);
    }
  }
  fitMeter();
  Stage::get().sigResized.add(this, &BootLoadingScene::fitMeter);
  refreshLoadingView(0);
  view_->btnStartApp->setVisible(false);
  view_->btnMenu->setVisible(false);
  view_->ctfAppVersion->setText("バージョン " + NativeApplicationUtil::versionNumber());
  ScreenResolutionUtil::keepToEdge(*view_->ctfAppVersion, -1);
  ScreenResolutionUtil::keepToEdge(*view_->btnMenu, -0.5);

  fukidashiContainer_ = addChild(make<Container>());
  for (const Ref<Node>& part : std::initializer_list<Ref<Node>>{
           view_->logo.ref(), view_->ctfAppVersion.ref(), fukidashiContainer_}) {
    holdUpper(part);
  }
  for (const Ref<Node>& part :
       std::initializer_list<Ref<Node>>{view_->meterBg.ref(), view_->meter.ref(), ftfPercent_,
                                        view_->btnMenu.ref(), view_->btnStartApp.ref()}) {
    lower_.push_back({part, part->y()});
  }
}

void BootLoadingScene::fitMeter() {
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  view_->meter->setX(screen.x());
  view_->meter->scaleFactor = screen.width() / LayoutConst::SCREEN_WIDTH;
  view_->meter->setValue(lastPercent_);
}

void BootLoadingScene::playTheme() {
  SoundLoader::load(Theme).then(this, [](const Ref<Sound>& sound) {
    RoomBgmLocator::setBgm(make<XSound>(sound, 1, Theme));
    XSoundManager::playBgm(RoomBgmLocator::bgm());
  });
}

std::vector<AnyFuture> BootLoadingScene::loadAtBoot() {
  auto master = $master().syncMaster(masterNoCache);
  auto date = $date().syncDate();
  auto account = Quorbi::current()->connect();
  master.then(this, [] { tellDevelopers("マスター読み込み完了"); });
  date.then(this, [] { tellDevelopers("日時の同期完了"); });
  account.then(this, [] { tellDevelopers("くおるびコネクト完了"); });
  return {master, date, account, WindowAtt::showIfNeed(*this)};
}

void BootLoadingScene::refreshLoadingView(int percent) {
  lastPercent_ = percent;
  ftfPercent_->setText(QStringLiteral("アプリ起動準備中(%1%)").arg(percent));
  view_->meter->setValue(percent);
}

void BootLoadingScene::monitorTimeout() {
  if (updateTime() < timeoutSec) return;
  clearUpdateFunc();
  fail({});
}

/// Another screen may cover this one when an answer comes. What follows from it then waits.
void BootLoadingScene::whenActive(std::function<void()> step) {
  isActive() ? runStep(step) : void(held_ = std::move(step));
}

/// Nothing else would lead on from a step that breaks off, and the meter would stand for ever.
void BootLoadingScene::runStep(const std::function<void()>& step) {
  if (Guard::run("boot", step)) return;
  clearUpdateFunc();
  fail(Error("起動の準備中にエラーが発生しました。"));
}

void BootLoadingScene::handleError(const Error& results) {
  clearUpdateFunc();
  if (++retryCnt >= 2) return fail(results);
  tellDevelopers("リトライ");
  masterNoCache = true;
  Director::replaceScene(classOf<BootLoadingScene>());
}

void BootLoadingScene::fail(const std::optional<Error>& error) {
  Director::replaceScene(make<BootErrorScene>(error, lastPercent_));
  if (Quorbi::current()->config()->isOutOfReach()) {
    TamveloDialog::showAlert(
        "",
        "ログイン情報を読み込めませんでした。端末のキーリングのロックを解除してから、再スタートしてください。");
    return;
  }
  TamveloDialog::showAlert(
      "",
      "通信エラーが発生しました。時間をおいて、通信状態がよいところで再度アプリを起動してください。");
}

void BootLoadingScene::startPlaying() {
  int version = AppVersion::versionNumber;
  bool isOld = version < static_cast<int>(Master::versions()->appVersion) ||
               (DebugConfig::isWideTest && version < AdConfig::needWideTestAppVersion);
  if (isOld) return showUpdateDialog();
  masterNoCache = false;
  SeAssets::initialize();
  UserData::viewer()->sigChangeValues.removeAll();
  UserData::viewer()->sigMakableWishItem.removeAll();
  loadPlayer();
}

/// There is no way on from here.
void BootLoadingScene::showUpdateDialog() {
  QString message =
      OsUtil::isIos() ? "アプリのアップデートが必要です。AppStoreでアップデートをお願いします。"
                      : "アプリのアップデートが必要です。Playストアでアップデートをお願いします。";
  TamveloDialog::showAlert("", message).then(this, [] {
    Device::openAddress(QuorbiWebUrl::STORE());
  });
  auto stopWaiting = [this] { clearUpdateFunc(); };
  $userData().getSelf().then(this, stopWaiting, stopWaiting);
}

void BootLoadingScene::loadPlayer() {
  $userData().getSelf().then(
      this,
      [this](const Ref<UserData>& player) {
        clearUpdateFunc();
        whenActive([=, this] { onPlayerLoaded(player); });
      },
      [this](const Error& error) {
        clearUpdateFunc();
        whenActive([=, this] { fail(error); });
      });
}

void BootLoadingScene::onPlayerLoaded(const Ref<UserData>& player) {
  recordLoaded_ = true;
  UiLoader::preloadMyRoomBanner();
  refreshLoadingView(100);
  ClientStatus::instance().lastLevel = player->level;
  ClientStatus::instance().save();
  if (auto gifts = player->travel.giftCandidateItems(); !gifts.empty()) {
    ChoicedGift::instance().reset(gifts);
  }
  LocalLogUtil::initialize(player->id);
  PomulFeeling::current = PomulFeeling::NORMAL;
  AppsFlyerUtil::init(TamveloSetting::current().appsFlyerDevKey, TamveloSetting::current().appleId);
  auto& banners = AdBannerManager::instance();
  banners.initialize();
  banners.sigShowBottomBanner.add(this, &BootLoadingScene::adjustButtonY);
  banners.sigHideBottomBanner.add(this, &BootLoadingScene::readjustButtonY);
  if (!isNewsAhead()) banners.showIfNeed();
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
    if (recordLoaded_) runStep([this] { gameStart1(); });
  });
}

bool BootLoadingScene::isTermsOpen() const {
  return termsWin_ && termsWin_->parent() == this;
}

/// Comes again when the terms have been accepted.
void BootLoadingScene::gameStart1() {
  PurchaseHelper::getProducts(PurchaseHelper::Notices::None);
  VipShopUtil::getVipShop();
  // With a quick server the record is there before the window.
  if (!TutorialStatus::agreedTermsOfService()) return;
  if (!termsWin_ && $userData().newKiyakuArrival()) addTermsWindow(false);
  if (isTermsOpen()) return;
  if (!TutorialStatus::choiceLoginOrNotLogin() && AdConfig::enabledInsentive()) {
    auto window = make<WindowStartGame>();
    window->setPosition(112, 107);
    addChild(window);
    window->sigStart.addOnce(this, [this, window = window.get()] {
      window->removeFromParent();
      runStep([this] { gameStart2(); });
    });
    return;
  }
  if (DebugConfig::rapidPlay() || DebugConfig::isDevelopScriptMode) return gameStart2();
  QString& room = TransitSceneUtil::directRoomAccessId;
  if (!room.isEmpty() && room != UserData::viewer()->id) return TransitSceneUtil::transitHome();
  room.clear();
  delay(this, 0.3, [this] { runStep([this] { showTitle(); }); });
}

void BootLoadingScene::showTitle() {
  RoomContestHelper::showPhotoKeyString.clear();
  view_->meter->setVisible(false);
  view_->meterBg->setVisible(false);
  ftfPercent_->setVisible(false);
  view_->btnStartApp->setVisible(true);
  view_->btnMenu->setVisible(true);
  if (AdConfig::enabledInsentive()) {
    header_ = addChild(make<QuorbiHeader>(Quorbi::current()->config()->user));
    holdUpper(header_);
    for (Held& held : upper_) {
      if (held.node == view_->ctfAppVersion.ref()) held.y += HeaderHeight;
    }
  }
  notices_ = addChildAt(make<TitleNotices>(), indexOf(fukidashiContainer_.get()));
  holdUpper(notices_);
  adjustButtonY();
  Director::captureWings();
  if (!isNewsAhead()) showProfile();
  view_->btnStartApp->sigTouch.addOnce(this, [this] { runStep([this] { gameStart2(); }); });
  view_->btnMenu->sigTouch.add(this, [] { Director::pushScene(make<EtcScene>()); });
}

void BootLoadingScene::gameStart2() {
  if (TutorialStatus::doneInputInvite() || !AdConfig::enabledInsentive()) return gameStart3();
  OsUtil::isIos() ? updateStartFlag() : askForInvitation();
}

void BootLoadingScene::askForInvitation() {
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
  HandleFutureUtil::syncNoTimeout($userData().talk(update))
      .then(this, [this] { runStep([this] { gameStart3(); }); }, [this] { updateStartFlag(); });
}

void BootLoadingScene::gameStart3() {
  if (DebugConfig::bootMonitoring) Toast::allClear();
  GlobalTab& tab = GlobalTab::instance();
  const auto& layer = Director::topLayerSprite();
  if (tab.parent() != layer.get()) {
    tab.initializePosition();
    layer->addChild(Ref(&tab));
    tab.initialize();
  }
  tab.refreshBalloon();
  tab.setEnable(false);
  const Development* development = Development::current();
  if (const ClassInfo* test = development ? development->sceneAfterBoot() : nullptr) {
    return Director::replaceScene(*test);
  }
  TransitSceneUtil::startGame();
}

void BootLoadingScene::scheduleNews() {
  if (AppVersion::isDevelpment() && DebugConfig::skipInfo) return;
  if (Director::isShowingTamveloDialog() || WindowAtt::isNeedShow()) return;
  waitShowInfomation_ = true;
  delay(this, 0.7, &BootLoadingScene::showInfomationWindow);
}

/// With a quick server the title is there before it.
bool BootLoadingScene::isNewsAhead() const {
  return waitShowInfomation_ || InfomationWindow::isShowing();
}

void BootLoadingScene::showInfomationWindow() {
  if (!appOpenAd_->isBusy()) return openNews();
  // By then he may be in the menu or at the login card. They come when he is back.
  appOpenAd_->sigComplete.addOnce(this, [this] { delay(this, 0, &BootLoadingScene::openNews); });
}

void BootLoadingScene::openNews() {
  waitShowInfomation_ = false;
  bool seenToday = ClientConfig::instance().showInfoOnceADay &&
                   DateUtil::isSameDay(ClientStatus::instance().lastShowInfoDate, Clock::date());
  bool wanted = TutorialStatus::agreedTermsOfService() && !isTermsOpen() &&
                TransitSceneUtil::directRoomAccessId.isEmpty() && !seenToday &&
                !DebugConfig::rapidPlay() && !DebugConfig::isDevelopScriptMode;
  if (!wanted) {
    if (view_->btnStartApp->visible()) showProfile();
    return showBanner();
  }
  view_->pomul->stop();
  InfomationWindow::show();
  InfomationWindow::sigClose.addOnce(this, &BootLoadingScene::onNewsClosed);
}

void BootLoadingScene::onNewsClosed() {
  view_->pomul->play();
  if (view_->btnStartApp->visible()) showProfile();
}

/// Before the player is known there is none; his record brings it then.
void BootLoadingScene::showBanner() {
  auto& banners = AdBannerManager::instance();
  if (banners.initialized()) banners.showIfNeed();
}

void BootLoadingScene::showProfile() {
  if (alreadyShowProfile_) return;
  if (!recordLoaded_ || isTermsOpen()) {
    if (isActive()) Clock::after(this, 0.1, &BootLoadingScene::showProfile);
    return;
  }
  alreadyShowProfile_ = true;
  auto card = fukidashiContainer_->addChild(make<ProfileCard>());
  card->setPosition(10, 108);
  ScreenResolutionUtil::keepToEdge(*card, -1);
  showPrompts();
}

void BootLoadingScene::showPrompts() {
  const auto& user = Quorbi::current()->config()->user;
  bool hasFacebookAlone = user && user->facebookLogin() && !user->twitterLogin() &&
                          !user->mixiLogin() && !user->emailLogin();
  if (!hasFacebookAlone) return explainRestriction();
  make<AlertFacebookLoginTask>(Ref<Container>(this))
      ->start()
      .then(this, &BootLoadingScene::explainRestriction);
}

void BootLoadingScene::explainRestriction() {
  if (!BgRestrictedHelper::needShowHelp()) return;
  BgRestrictedHelper::showHelp(*this).then(this, [] {
    ClientConfig::instance().lastShowBgRestrictHelpDate = Clock::date();
    ClientConfig::instance().save();
  });
}

void BootLoadingScene::holdUpper(const Ref<Node>& node) {
  upper_.push_back({node, node->y()});
}

void BootLoadingScene::adjustButtonY() {
  offsetTopY_ = AdBannerManager::instance().topBannerOverlapHeight();
  for (const Held& held : upper_) held.node->setY(held.y + offsetTopY_);
  for (const Held& held : lower_) held.node->setY(held.y - offsetTopY_);
  for (TmButton* button : {view_->btnMenu.get(), view_->btnStartApp.get()}) {
    if (button->visible()) button->refreshTouchArea();
  }
  if (header_) header_->refreshTouchAreas();
}

/// The lower parts stay: another banner comes soon.
void BootLoadingScene::readjustButtonY() {
  offsetTopY_ = 0;
  for (const Held& held : upper_) held.node->setY(held.y);
  if (header_) header_->refreshTouchAreas();
}

void BootLoadingScene::finalize() {
  InfomationWindow::immediatelyHide();
  fukidashiContainer_->removeAllChildren();
  AdInterstitialManager::preload();
  RewardAdManager::preload();
}
