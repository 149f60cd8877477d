/*
 * Builds the rows of a menu and carries out their actions. Developer rows come first, then those
 * that need a running game, then help, inquiry and data rows. What is listed depends on the state
 * when rows() runs, such as the login or an open work bonus, so actions that may change it ask for
 * a rebuild before they leave. Where there is nothing to open, an alert says so.
 */
#include "scenes/etc/EtcScene.h"

#include "helper/ad/AdConfig.h"
#include "helper/ad/AdVideoAddSalaryTask.h"
#include "helper/ad/AdmobHelper.h"
#include "helper/system/GameStart.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/device/Device.h"
#include "quorbi/QuorbiWebUrl.h"
#include "scenes/cert/CertScene.h"
#include "scenes/collab/CollabCampaignListScene.h"
#include "scenes/etc/GiftCodeScene.h"
#include "scenes/etc/HelpScene.h"
#include "scenes/etc/PastEventListScene.h"
#include "scenes/etc/about/AboutCharaScene.h"
#include "scenes/etc/about/PomulStatusScene.h"
#include "scenes/etc/account/Account.h"
#include "scenes/etc/account/ConnectSnsScene.h"
#include "scenes/etc/account/QuorbiLoginScene.h"
#include "scenes/etc/settings/ClientConfigScene.h"
#include "scenes/login_bonus/LoginBonusCampaignListScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "service/CacheService.h"
#include "service/Services.h"
#include "ui/GlobalTab.h"
#include "ui/ad/RemoveBannerAdWindowManager.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/Development.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"
#include "zel/util/DeviceUtil.h"
#include "zel/util/NativeApplicationUtil.h"

namespace {

QString runtimeVersion() {
  return QStringLiteral("Qt") + qVersion();
}

void openInquiryForm() {
  HandleFutureUtil::syncNormal(
      Quorbi::current()->navigateToUrlWithLogin(QuorbiWebUrl::TAMVELO_INQUIRY()));
}

void clearCache() {
  $cache().deleteCaches();
  TamveloDialog::showAlert("", "キャッシュをクリアしました");
}

void showSystemVersions() {
  // The second alert waits for the first one's future, so the two never lie over each other.
  TamveloDialog::showAlert("", Device::get().system + "\n" + runtimeVersion()).then(app(), [] {
    TamveloDialog::showAlert("", DeviceUtil::getAndroidOsVersion());
  });
}

// Turns a plain function into a row's action. The function is asked at each tap, not when the list
// is built. As it takes a function pointer, only lambdas without captures fit.
std::function<void()> toastOf(bool (*ask)()) {
  return [ask] { Toast::show(ask() ? "true" : "false", 5); };
}

}  // namespace

bool EtcScene::hasCloseButton() const {
  return GameStart::isBeforeGame();
}

void EtcScene::initialize() {
  MenuListScene::initialize();
  // Runs at each activation, so the room's music is asked for again after a page that played
  // something else. Without room music nothing is changed.
  sigSceneActive.add(this, [] {
    if (RoomBgmLocator::bgm()) XSoundManager::playBgm(RoomBgmLocator::bgm());
  });
}

// For pages that are made without arguments. The rebuild is asked for before the push, since a
// page may change what the rows show, such as the creature's name or the login.
template <class Page>
MenuListScene::Row EtcScene::page(const QString& label) {
  return {label, [this] {
            rebuildOnReturn();
            Director::pushScene(make<Page>());
          }};
}

std::vector<MenuListScene::Row> EtcScene::rows() {
  // Guards the player's data as well: UserData::viewer() is asked in this method and in
  // addGameRows only when isFull holds, so keep it first in the conditions.
  bool isFull = !GameStart::isBeforeGame();
  std::vector<Row> rows;
  addDeveloperRows(rows);
  if (isFull) addGameRows(rows);
  rows.push_back(page<HelpScene>("ヘルプ"));
  rows.push_back({"お問合せ", openInquiryForm});
  rows.push_back({"キャッシュクリア", clearCache});
  if (isFull && UserData::viewer()->work.rewardTolmiAvailable()) {
    rows.push_back({"前回のバイトボーナスを受け取る", [this] { offerWorkBonus(); }});
  }
  if (showDisconnectItem_) rows.push_back({"全データ削除", [this] { deleteAll(); }});
  // Has no action; it is there to be read.
  rows.push_back(
      {"バージョン" + NativeApplicationUtil::versionNumber() + "　(" + runtimeVersion() + ")"});
  if (DebugConfig::isDevelopment) {
    rows.push_back({"モデル名: " + Device::get().model, showSystemVersions});
  }
  return rows;
}

void EtcScene::addDeveloperRows(std::vector<Row>& rows) {
  if (Development* development = Development::current()) {
    // The inner lambda copies the pointer and the tool, because it is called long after this
    // method has returned.
    auto tool = [=](Development::Tool tool) { return [=] { development->open(tool); }; };
    rows.push_back({"デバッグ", tool(Development::Tool::Debug)});
    if (DebugConfig::guestRoomTest) {
      rows.push_back({"ゲストルーム", tool(Development::Tool::GuestRoom)});
    }
    rows.push_back({"ゲストスクリプト", tool(Development::Tool::GuestScript)});
    if (DebugConfig::isTestPlay) {
      // The time in the label is that of the list's building and stands still until the next one.
      rows.push_back({"リロード  " + DisplayStringUtil::date_MDHMM(GameClock::now()),
                      ReinitializeHelper::restart});
    }
  }
  if (DebugConfig::enableDebugConsole)
    rows.push_back({"ログ", TransitSceneUtil::pushDebugLogScene});
  // The rows below come in pairs: the first asks for a state, the second opens the matching
  // settings and shows what that call returned.
  if (!DebugConfig::isDevelopment) return;
  rows.insert(
      rows.end(),
      {{"バックグラウンド通信制限中か？", toastOf(AdmobHelper::isBackgroundRestricted)},
       {"↑の設定画面を開く",
        toastOf([] { return AdmobHelper::openIgnoreBackgroundDataRestrictionsSettings(); })},
       {"通知最適化から除外されているか？", toastOf(AdmobHelper::isIgnoringBatteryOptimizations)},
       {"↑の設定画面を開く",
        toastOf([] { return AdmobHelper::openIgnoreBatteryOptimizationSettings(); })}});
}

void EtcScene::addGameRows(std::vector<Row>& rows) {
  // A reference into the player's data, read only while the rows are built. A creature without a
  // name gets a stock one in the label.
  const QString& name = UserData::viewer()->pomulName;
  rows.insert(rows.end(),
              {{"バナー広告を消す", [] { RemoveBannerAdWindowManager::show(); }},
               {"ほしいものリスト", TransitSceneUtil::pushMyWishlistScene},
               page<CertScene>("賞状"),
               {"アイテム図鑑", TransitSceneUtil::pushZukanScene},
               page<PomulStatusScene>((name.isEmpty() ? "ぽむるてきろ" : name) + "の状態"),
               {"お知らせ", [this] { showNews(); }},
               {"履歴", TransitSceneUtil::pushHistoryScene},
               page<ClientConfigScene>("設定")});
  if (!Master::getPastAndCurrentCollabList().empty()) {
    rows.push_back(page<CollabCampaignListScene>("アプリコラボキャンペーン"));
  }
  // The last of these rows is one of two: account settings for a player who is logged in, the
  // login page for others. Both rebuild the list on return, so the row changes after a login.
  rows.insert(rows.end(),
              {{"ログインボーナス", [this] { showLoginBonus(); }},
               {"終了したイベント", [this] { showPastEvents(); }},
               {"終了したお部屋コンテスト", [this] { showPastContests(); }},
               Account::person()->isQuorbiLogin() ? page<ConnectSnsScene>("くおるびアカウント設定")
                                                  : page<QuorbiLoginScene>("くおるびにログイン")});
  if (AdConfig::enabledInsentive()) {
    rows.push_back(page<GiftCodeScene>("プレゼントコード"));
    rows.push_back(page<AboutCharaScene>("キャラクターについて"));
  }
}

void EtcScene::showNews() {
  rebuildOnReturn();
  WebViewUtil::show({}, *this);
}

void EtcScene::showLoginBonus() {
  auto campaigns = Master::getCurrentLoginCampaigns();
  // A single campaign opens at once; the list comes only when there are two or more to choose
  // from.
  if (campaigns.empty()) {
    TamveloDialog::showAlert("", "ログインボーナスキャンペーンは現在は行なっていません。");
  } else if (campaigns.size() == 1) {
    TransitSceneUtil::transitWatchLoginBonusScene(campaigns.front());
  } else {
    Director::pushScene(make<LoginBonusCampaignListScene>());
  }
}

void EtcScene::showPastEvents() {
  // The events have to be fetched first. The handler is tied to this scene, and an empty answer
  // counts as success, so it needs its own alert.
  HandleFutureUtil::syncNormal(PastEvent::getPastEvents(), 30)
      .then(this, [](const std::vector<PastEvent>& events) {
        // The cast to void drops the alert's future, so that both ways out of the lambda return
        // nothing.
        if (events.empty())
          return void(TamveloDialog::showAlert("", "終了したイベントがありません。"));
        Director::pushScene(make<PastEventListScene>(events));
      });
}

void EtcScene::showPastContests() {
  auto contests = Master::getPastContests();
  if (!contests.empty()) return TransitSceneUtil::pushContestListScene(contests);
  TamveloDialog::showAlert("", "まだ終了したコンテストはありません。");
}

void EtcScene::offerWorkBonus() {
  rebuildOnReturn();
  const Work& work = UserData::viewer()->work;
  // Asked again at the tap, because the row may be older than the state: the bonus can have been
  // taken since the list was built.
  if (!work.rewardTolmiAvailable()) {
    TamveloDialog::showAlert("", "もうボーナスを受け取っています。");
    return;
  }
  // Locks the list while the task runs, so that a second tap can't start another one.
  setListEnabled(false);
  // Given for success and failure alike, or a video that fails would leave the list locked.
  auto over = [this] {
    setListEnabled(true);
    GlobalTab::instance().setEnable(true);
  };
  // The task gets only the part above the base: with a reward of 150 and a base of 100, that is
  // 50.
  make<AdVideoAddSalaryTask>(this, work.rewardTolmi() - work.rewardTolmiBase)
      ->start()
      .then(this, over, over);
}

void EtcScene::deleteAll() {
  // Runs on the second answer. The disconnect is reached only after a yes to both questions; a no
  // to either ends without a change.
  auto forget = [](bool yes) {
    if (!yes) return;
    Quorbi::current()->disconnect();
    TamveloDialog::showAlert("", "データを削除しました");
  };
  TamveloDialog::showQuestionDialog(
      "",
      "全データ削除を実行すると、今までのプレイデータがすべて削除されてしまいます。くおるびにログインしていない場合、データの復元をすることはできません。それでも削除をしますか？")
      .then(this, [=, this](bool yes) {
        // The handler holds its own copy of forget, since deleteAll has returned by the time the
        // player answers.
        if (!yes) return;
        TamveloDialog::showQuestionDialog("確認", "全データの削除を開始します", "削除する",
                                          "キャンセル")
            .then(this, forget);
      });
}
