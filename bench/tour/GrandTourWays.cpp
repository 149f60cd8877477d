/*
 * Holds the walks themselves: begin plays the first start of a new player, swaps in a veteran,
 * takes him through a failed start and a good one and signs him in, and goRound then runs the six
 * rounds in turn. Each way starts in the player's room and is brought back there, so a string may
 * stop on whatever screen it reached last. The rounds share one player record and one clock, so
 * what a round changes stays for those after it. Words in the strings are names or labels on the
 * screen, and jump opens what they don't reach.
 */
#include "helper/party/PartyHelper.h"
#include "model/AppVersion.h"
#include "model/Master.h"
#include "model/guest/PartyEventData.h"
#include "model/guest/PartyManager.h"
#include "model/player/ClientStatus.h"
#include "platform/ads/PracticeAds.h"
#include "platform/net/HttpRequest.h"
#include "platform/stage/Stage.h"
#include "quorbi/Quorbi.h"
#include "scenes/anniv10th/Anniv10thTopScene.h"
#include "scenes/login_bonus/LoginBonusCampaignListScene.h"
#include "scenes/title/ExplainAdScene.h"
#include "scenes/valentine/PastValentineTopScene.h"
#include "support/PreparedDevice.h"
#include "tour/GrandTour.h"
#include "util/TransitSceneUtil.h"

namespace {

/// The valentine party and the anniversary both run.
constexpr auto TourDate = "2025-02-22 12:00";

/// Enough of everything for a round.
constexpr auto Provisions = R"({'hungry': 90, 'clean': 90, 'fatigue': 0, 'mile': 400,
  'freeKmoney': 900, 'maxMaterialNum': 500,
  'items': '友情バッジ×5 しょうじ×3 きんのベル×2 プレゼントのドーナツ×2'})";

// Each guest's gifts are names with counts, parted by spaces, such as ねこさんコイン×2 and いと×3.
// roundOfEvents puts this into the record just before it opens the party room.
constexpr auto HeldParty = R"({'heldParty': {'guestLeaveDate': '+1h', 'friend1': 'yui', 'guests': [
  {'guestId': 0, 'satisfied': 2, 'exp': 20, 'gifts': 'ねこさんコイン×2 いと×3'},
  {'guestId': 1, 'satisfied': 5, 'exp': 20, 'gifts': 'クラッカー×1 トルミ×300'},
  {'guestId': 2, 'satisfied': 3, 'exp': 20, 'gifts': 'いと×1'}]}})";

}  // namespace

void GrandTour::begin() {
  // Added before the launch, so that the scenes of the start count as well. reached_ is a set, so
  // coming to a scene again changes nothing.
  Director::sigReplaceScene.add(
      ear_.get(), [this](const Ref<Scene>& scene) { reached_ << scene->className(); });
  // What is in the device's cache stays there.
  ClientStatus::instance().lastCacheDeleteVersion = AppVersion::needCacheDeleteVersion;
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  launchAs("new", {.date = TourDate, .luck = 100});
  go("btnAccept btnStartSoon btnNo");
  go("~btnFood btnFood cell0 btnChange ~btnBath btnBath cell0 btnChange");
  // Tapping stfName comes before each = word, because the typed text goes to the field that was
  // tapped last; the ⏎ at its end is sent as Enter.
  go("~stfName stfName =もち⏎ btnSearch ~stfName stfName =みのり⏎ btnSearch");

  // The new player's session is cut off before the veteran's record takes its place.
  Quorbi::current()->disconnect();
  player =
      Player(standIn, "veteran", "{'level': 200, 'friendIds': ['yui', 'minato', 'sora']}", true);
  player.change(Provisions);
  prepareDevice("veteran");
  // standIn fails until behave is called, so the first relaunch ends at the screen with btnRestart
  // and the second gets through to btnStartApp.
  standIn.fail(500);
  relaunch();
  go("~btnRestart");
  standIn.behave();
  relaunch();
  go("~btnStartApp");
  // Main shows this scene only while app open ads are on and DONE_EXPLAIN_AD isn't set, so here
  // it's put in front directly.
  jump([] { Director::replaceScene(make<ExplainAdScene>()); });
  go("btnOk");
  passTitle();
  goHome();
  way([this] {
    // The walk is split around signInAtBrowser because no word in a string can act outside the
    // game. The same pattern follows for the second account, pomu_tw.
    go("btnEtc くおるびにログイン ログインする < btnRegister btnMixi");
    signInAtBrowser("pomu");
    go("OK くおるびアカウント設定 btnConnectSns btnTwitter");
    signInAtBrowser("pomu_tw");
    go("OK");
  });
}

// Plays the browser's part: the game goes out of front, a form with the id is sent to
// Device::lastAddress(), and the game comes back. It has to follow right after the tap that opened
// the address, or another address would be the last one.
void GrandTour::signInAtBrowser(const QString& id) {
  Stage::get().setInFront(false);
  auto reply =
      Futures::urlRequest2(HttpRequest::form(Device::lastAddress(), {{"id", id.toUtf8()}}));
  // The game stays behind until the reply is complete, so that it finds the sign-in answered when
  // it returns.
  until([&] { return reply.core()->isCompleted(); });
  Stage::get().setInFront(true);
}

// Order matters towards the end: roundOfEvents leaves HeldParty in the record, and roundOfAbsences
// lets three hours pass, by +120 and +60, while the rounds before it have no + word.
void GrandTour::goRound() {
  roundOfHome();
  roundOfTown();
  roundOfFriends();
  roundOfOtherMenu();
  roundOfEvents();
  roundOfAbsences();
}

void GrandTour::roundOfHome() {
  way("~btnFood btnFood < ~btnFood btnBath < ~btnFood btnFushigi <");
  // Each < closes one screen, so the two at the end go back two screens.
  way("~btnItem btnItem btnNormal tabWall btnSort < tabSearch btnSeriesSearch < btnColorSearch < <");
  for (QString list : {"btnDeco#1", "btnMaterial", "btnEvent", "btnGift"}) {
    // way goes home in between, so every list is reached from the room; the first pass runs
    // ~btnItem btnItem btnDeco#1 <.
    way("~btnItem btnItem " + list + " <");
  }
  // Saves into slot0 before loading from it, so that the slot is filled by then.
  way("~btnDeco btnDeco btnAdd < btnKagu < btnLayoutedList < btnSaveAndLoad btnSave slot0 btnSave "
      "< < btnLoad slot0 btnLoad");
  way("btnMail tabSend tabKidoku <");
  way("btnCamera btnShareShort < btnContest 次へ OK タイトルを入力してください =ひるね btnOk 次へ "
      "btnNext btnOk <");
}

void GrandTour::roundOfTown() {
  way("btnShop btnShop#0 < btnVipShop < btnCastle < btnSozaiShop btnCalender < <");
  // The ? words are tried just once, at the moment they come up, so the walk also goes on where no
  // ad is offered. ~btnInvite then reads on until the list can be tapped again.
  way("btnShop 無料Kマネー btn4koma < btnOfferWall < btnInvite < ?btnAdVideo ?btnWatch ~btnInvite");
  way("btnShop btnAtelier btnNormal テーブル cell0 materials < <");
  way("btnShop btnPartyPlace ~btnWatch btnWatch cell0 btnBonusList < btnClose btnReturn btnCert < btnOmoide "
      "いとのはじまり ~そざい博物館での思い出");
}

void GrandTour::roundOfFriends() {
  way("btnFriend btnPomulFriend < btnVisitorHistory < btnProfileIcon < btnDengonn btnAll < "
      "ぽむる友だけに見えます");
  way("btnFriend btnSearchUser btnName searchText =みなと btnOk btnSearch < < btnLevel < btnId < "
      "btnAcessBlock < btnSns");
  way("btnFriend btnRecruit btnWatchRecruit ちよ btnRequest < < < btnPostRecruit bgBtnLevel < btnNext "
      "messageText =よろしく btnOk btnNext");
  way("btnNademawari ~btnNaderu");
  // One visit serves all pages and lists, since each of them opens from the friend's room and
  // going home would mean finding ゆい again.
  way([this] {
    go("btnFriend btnPomulFriend ゆい");
    for (QString page : {"btnKagu", "btnUserInfo", "btnMessage", "btnContest"}) {
      // ~btnNaderu waits until the friend's room is in front again after the page before.
      go("~btnNaderu " + page + " <");
    }
    for (QString list : {"btnDeco", "btnMaterial", "btnEvent", "btnGift"}) {
      // The first word is optional because every pass ends by tapping btnPresent, which may
      // already have opened what the next one needs.
      go("?btnPresent " + list + " < btnPresent");
    }
    go("btnWishlist < btnPresent btnNormal cell0 btnPresent");
  });
}

void GrandTour::roundOfOtherMenu() {
  way("btnEtc ほしいものリスト < の状態 < 履歴 btnPurchaseStatus < < ヘルプ");
  way("btnEtc 賞状 マカロンしょくにん btnDetail");
  way("btnEtc 賞状 tabKiroku btnKingPoint hatena btnKingPointCert");
  way("btnEtc アイテム図鑑 ショップ販売アイテム アイテムランク1 < < 製造できるアイテム 工房レベル1");
  way("btnEtc 設定 ぽむる友以外からの行動設定 < ぽむるてきろの名前変更 < ユーザーの名前変更");
  // Both banners are visited, the second here and the first in the next way, as they lead to
  // different walks.
  way("btnEtc アプリコラボキャンペーン btnBanner#1 pomulUserButton missionBtn < < collabAppButton "
      "missionBtn");
  way("btnEtc アプリコラボキャンペーン btnBanner#0 pomulUserButton < collabAppButton");
  way("btnEtc ログインボーナス");
  way([this] {
    jump([] { Director::pushScene(make<LoginBonusCampaignListScene>()); });  // with two cards
  });
  way("btnEtc プレゼントコード < キャラクターについて ぽむるてきろとは？");
  way("btnEtc くおるびアカウント設定 btnConnectSns < btnDisconnectSns");
  way("btnEtc 終了したお部屋コンテスト はじめてのフォトコンテスト 自分の投稿 < 最終ランキング "
      "おかしの国へようこそ photo");
  way("btnEtc 終了したイベント ほしぞらガーデンパーティー btnLevelHelp btnLevelupBonus < btnOk btnItem < "
      "btnZukan guest0 rewards < btnDetail btnMemory 部屋の様子 ~IconButtonDecoClose IconButtonDecoClose");
  way([this] {
    // currentEventData() needs a running event, so this leans on TourDate.
    jump([] {
      TransitSceneUtil::transitGuestCharaRoomScene(
          PartyHelper::currentEventData()->getGuestById(1));
    });
    go("~btnDetail btnDetail");
  });
  // Nothing is tapped on the error screen; goHome finds the player away from his room and jumps
  // back.
  way([this] { jump([] { TransitSceneUtil::transitErrorScene(Error("部屋がありません")); }); });
}

void GrandTour::roundOfEvents() {
  way([this] {
    jump(TransitSceneUtil::transitContestTopScene);
    go("コンテストとは btnDetail < @480,20 ランキング < 自分の投稿 < いいねした投稿 < ?投稿を評価する @480,20");
    while (canTap("btnSkip")) go("btnSkip");
  });
  way([this] {
    jump([] { Director::pushScene(make<Anniv10thTopScene>()); });
    go("btnShowWin btnTalk btnMessage1 ~CloseButton");
  });
  way("btnShop btnInfoBanner btnConfig btnOk btnRoom btnDetail < btnEditRoom btnAdd < btnKagu < "
      "btnLayoutedList < btnGuest");
  way([this] {
    jump([] { Director::pushScene(make<PastValentineTopScene>()); });
    go("btnZukan guest_ke btnMemory btn5");
  });

  // Shared by the two ways below, since each begins at home and has to open the party anew.
  auto openParty = [this] {
    jump([] {
      TransitSceneUtil::transitPartyTopScene(Master::partyManager()->getEventInfoById(0));
    });
  };
  way([&] {
    openParty();
    go("btnUsableItem btn1 < < btnPartyName btn1 < < btnConfig btnOk btnRoom btnCandidate < btnEdit "
       "btnKagu btnSort < < btnAdd < btnLayoutedList < btnDetial");
  });
  way([&] {
    openParty();
    go("btnRoom btnStartByKmoney selectClothes < btnNext userSelect1");
  });
  // Comes after the ways that prepare and start a party, as from here on the record has one
  // already held.
  player.change(HeldParty);
  for (auto mode : {PartyHelper::Mode::Playing, PartyHelper::Mode::ChoiceReward}) {
    way([&] {
      // Set before the jump, because the party room is to open in this mode. The first pass taps
      // the playing party, the second picks bag0 as its reward.
      PartyHelper::reservedModeClass = mode;
      jump([] { TransitSceneUtil::transitPartyRoomScene(); });
      go(mode == PartyHelper::Mode::Playing ? "@480,60" : "bag0");
    });
  }
  // Cleared so that no reserved mode is left for a party room opened later.
  PartyHelper::reservedModeClass.reset();
}

void GrandTour::roundOfAbsences() {
  // Sends someone to work, goes home, and lets 120 minutes pass before reading on to btnWork, so
  // that the return from work is seen too.
  way("~btnWork btnWork btnSearchWork < ?btnUseBadge ?btnUse ?btnGoWork work_panya materials < btnGoWork userSelect2 "
      "@480,130 btnSelect ~ButtonGoRoom ButtonGoRoom btnHome +120 ~btnWork");
  // After the 60 minutes a cell is chosen three times, for btnOwn1, btnMember1 and btnMember2,
  // before btnComplete.
  way("btnShop btnAirport きらきら山 btnMore < btnClose クラゲ海岸 gifts < btnGoByMile slot2 @480,130 btnSelect "
      "?btnSkip +60 btnOwn1 cell0 btnChoice btnMember1 cell0 btnChoice btnMember2 cell0 btnChoice btnComplete");
}
