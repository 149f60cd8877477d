/*
 * Decides which scene comes next, from how far the start has come, the player's state and the
 * errors on the way. transitHome() is the common way back: before the game has begun it goes
 * through startGame() and the login campaigns, later straight to enterHome(), which picks the
 * room, work, travel or a linked room. Visits go through visit(), which sees to fresh data, and
 * enter(), which checks for a block and opens the room. Failed steps mostly end in transitHome()
 * again, so what led to them must be used up first.
 */
#include "util/TransitSceneUtil.h"

#include "async/Futures.h"
#include "helper/ad/AdInterstitialManager.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/NadeMawariHelper.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/player/TutorialStatus.h"
#include "helper/system/GameStart.h"
#include "helper/valentine/V2018Cache.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/Master.h"
#include "platform/time/Clock.h"
#include "quorbi/model/Errors.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/common/LoadingBaseScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/GreetingScripts.h"
#include "service/UserDataService.h"
#include "service/social/UserDataCache.h"
#include "ui/GlobalTab.h"
#include "ui/ad/RemoveBannerAdWindowManager.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"

namespace {

struct Refusal {
  QString title, message;
};

// The first reason that applies is the one he hears; an empty result means that the request may go
// out.
std::optional<Refusal> refuseFriendRequest(const UserData& player, const UserData& target) {
  // A list that has just reached its limit is full: 30 friends of 30 leave no room.
  auto isFull = [](const UserData& who) { return std::ssize(who.friendIds) >= who.maxFriendNum; };
  if (player.containsBlacklist(target.id)) {
    return Refusal{"", "アクセスブロックしているユーザーにぽむる友申請は出せません"};
  }
  if (target.isKuragepomul()) return Refusal{"", "クラゲぽむるには、ぽむる友申請は出せません"};
  if (isFull(player)) {
    return Refusal{"ぽむる友数がいっぱいです",
                   "これ以上、ぽむる友をつくることはできません。"
                   "レベルアップすると、つくれるぽむる友数が増えることがあります。"};
  }
  if (isFull(target)) {
    return Refusal{"", target.userName + "さんは、これ以上ぽむる友をつくることができません"};
  }
  return {};
}

bool isForbidden(const Error& error) {
  return Errors::isRefusal(error) &&
         error.code != Errors::MASTER_UPDATED;  // that asks for a new start
}

Future<> tellNoSuchPlayer(const QString& id) {
  Toast::show("ユーザー" + id + "が見つかりません。IDが正しいかご確認ください。", 4.5);
  // The toast has told him already; the error is there so that transitDirectRoomAccess() leads him
  // home.
  return Futures::error(Error("no such player"));
}

Future<> tellTourFailure(const Error& error) {
  // A server error keeps its own words, and every other kind is told as a failed connection.
  if (error.kind == Error::Kind::Server) return DisplayErrorUtil::show(error);
  return TamveloDialog::showAlert("",
                                  "通信に失敗しました。電波状況がよいところで再度お試しください。");
}

}  // namespace

void TransitSceneUtil::replaceByLoading(SceneEgg scene, Value data, Retries retries) {
  // Without Anew the count goes on, so retries of the same loading add up.
  if (retries == Retries::Anew) LoadingBaseScene::retryCount = 0;
  GlobalTab::instance().setEnable(false);
  Director::replaceScene(std::move(scene), std::move(data));
}

// Opens the page at once if the terms are accepted. Otherwise it waits under the busy screen for
// Known, 60 seconds at most, and then without that screen or a limit for Agreed.
void TransitSceneUtil::whenAllowed(std::function<void()> page) {
  // From a page a newcomer would get past his first questions.
  auto open = [page = std::move(page)] {
    // Asked when the page is about to open and not when it was requested, as the answer can change
    // during the wait.
    if (!BootLoadingScene::asksNewcomer()) return page();
    Toast::show("ゲームをはじめてから、もう一度お試しください", 4);
  };
  if (GameStart::stage() >= GameStart::Agreed) return open();
  // Longer than that, the busy screen would keep him from the terms that he has to accept.
  HandleFutureUtil::syncQuietly(GameStart::reached(GameStart::Known), 60)
      .chain(run(), [] { return GameStart::reached(GameStart::Agreed); })
      .then(run(), open, [] { Toast::show("ページを開けませんでした", 6); });
}

void TransitSceneUtil::startGame() {
  GameStart::reach(GameStart::Entered);
  Ref<LoginCampaign> due = dueLoginCampaign();
  // While the stage is below Begun, transitHome() leads back here, so after one campaign the next
  // that is due gets its turn.
  due ? transitLoginBonusScene(due) : enterHome();
}

void TransitSceneUtil::skipLoginCampaign(const LoginCampaign& campaign) {
  skippedCampaigns_->push_back(campaign.id);
}

/// The host of the cards comes to the creature first, and what he hands out goes to the mailbox,
/// which opens when the opening has ended.
Ref<LoginCampaign> TransitSceneUtil::dueLoginCampaign() {
  if (!TutorialStatus::completeAll()) return nullptr;
  for (const Ref<LoginCampaign>& campaign : Master::getCurrentLoginCampaigns()) {
    if (std::ranges::count(*skippedCampaigns_, campaign->id) > 0) continue;
    Ref<LoginStamp> stamp = UserData::viewer()->getOrCreateLoginStamp(*campaign);
    // With 7 daily bonuses, days at 6 still leaves one to give, and at 7 the campaign is passed
    // over.
    if (stamp->firstLogin() && stamp->days < std::ssize(campaign->dailyBonus)) return campaign;
  }
  return nullptr;
}

void TransitSceneUtil::transitHome() {
  // News lead to pages before the game begins. From there the way home ends at the title.
  if (int covered = Director::numStackScenes(); covered > 0 && GameStart::isBeforeGame()) {
    // Takes all covering scenes off in one go, without touching the stage or the campaigns.
    return Director::popScene(covered);
  }
  // A link or a page of the news may have led him past the title's button.
  GameStart::stage() < GameStart::Begun ? startGame() : enterHome();
}

void TransitSceneUtil::enterHome() {
  GameStart::reach(GameStart::Begun);
  LoadingBaseScene::retryCount = 0;
  RemoveBannerAdWindowManager::hide();
  OwnerDataLocator::set(nullptr);
  // The opening comes before everything else, even a link: its id stays set for a later way home.
  if (!TutorialStatus::completeAfterFirstEat()) return openOpeningRoom();
  if (!directRoomAccessId.isEmpty()) return transitDirectRoomAccess();

  const UserData& player = *UserData::viewer();
  // Work that has ended doesn't count here, so such a player goes on to the checks for travel.
  if (player.isWorking() && !player.work.isEnd()) {
    *GreetingScripts::willOccur = false;
    return transitWorkingScene(player.work.workInfo(), player.work.coop);
  }
  if (!player.isTraveling()) return transitMyRoomScene();
  player.travel.isEnd() ? transitChoiceGiftScene() : transitTravelScene();
}

void TransitSceneUtil::transitErrorScene(const Error& error, bool isTold) {
  // Both must hold: the same message, and less than a minute since its box was closed. A refusal
  // with other words is told and leads home as usual.
  bool isAgain = error.message == *lastRefusal_ && Clock::now() < *refusalRestartsUntil_;
  // Everything but a first refusal ends in the error scene; a first refusal is told, and the game
  // goes on from home.
  if (!isForbidden(error) || isAgain) {
    return Director::replaceScene(make<ErrorScene>(error));
  }
  // A script would go on as if he had been allowed to.
  if (ScriptRuntime* script = ScriptRuntime::current()) script->pause();
  // With isTold the player has seen the message, so the way home starts without a second box.
  auto told = isTold ? Futures::success() : DisplayErrorUtil::show(error);
  told.then(run(), [message = error.message] {
    constexpr double MinuteMs = 60'000;
    *lastRefusal_ = message;
    *refusalRestartsUntil_ = Clock::now() + MinuteMs;  // so that nobody is led in a circle
    transitHome();
  });
}

void TransitSceneUtil::transitErrorScene(const QString& what, const Error& error) {
  // A refusal is passed on unchanged, since the error built below carries only text, and the kind
  // and code that isForbidden() looks at would be lost.
  if (isForbidden(error)) return transitErrorScene(error);
  transitErrorScene(Error(what + " " + DisplayErrorUtil::toString(error)));
}

void TransitSceneUtil::transitDirectRoomAccess() {
  // Who follows several links on a slow line gets to where the last one leads, and only once.
  auto useUp = [id = directRoomAccessId] {
    // If a newer link has replaced the id meanwhile, this reply is stale and must do nothing.
    if (id != directRoomAccessId) return false;
    // Cleared before any way home: enterHome() comes back here for as long as an id is set, and a
    // link that fails would go round without end.
    directRoomAccessId.clear();
    return true;
  };
  auto goIn = [=, id = directRoomAccessId](const Ref<UserData>& owner) {
    if (!useUp()) return;
    auto arrival = owner ? visit(owner, /*fromNadeMawari=*/false, /*fromRecruit=*/false)
                         : tellNoSuchPlayer(id);
    // Only an unknown player or a failed load arrives here; enter() deals with a block and goes
    // home by itself.
    arrival.onError(run(), [] { transitHome(); });
  };
  HandleFutureUtil::syncNormal($userData().getOther(directRoomAccessId)).then(run(), goIn, [=] {
    if (useUp()) transitHome();
  });
}

void TransitSceneUtil::transitOtherUserRoomScene(const Ref<UserData>& userData, bool fromNadeMawari,
                                                 bool fromRecruit) {
  visit(userData, fromNadeMawari, fromRecruit);
}

// Light data is replaced by the whole record first, and a failure there fails the visit. Whole
// data opens at once when it's up to 3 minutes (180,000 ms) old; older data is synced for at most
// 30 seconds, and then the room opens either way.
Future<> TransitSceneUtil::visit(const Ref<UserData>& userData, bool fromNadeMawari,
                                 bool fromRecruit) {
  constexpr qint64 FreshMs = 3 * 60'000;
  constexpr double Patience = 30;
  auto goIn = [=](const Ref<UserData>& owner) {
    if (!owner) return tellNoSuchPlayer(userData->id);
    enter(owner, fromNadeMawari, fromRecruit);
    return Futures::success();
  };
  if (userData->isLightData()) {
    auto whole = UserDataCache::loadUser(userData->id, /*forced=*/true);
    return HandleFutureUtil::syncNormal(whole, Patience).chain(run(), goIn);
  }
  if (userData->getDate.msecsTo(GameClock::now()) <= FreshMs) return goIn(userData);
  // An old record will do when there is no newer one.
  auto goOn = [=] { goIn(userData); };
  BusyWait::during($userData().syncUserItems(userData).within(Patience)).then(run(), goOn, goOn);
  // Success is reported before the sync has ended, because its outcome can't stop the visit.
  return Futures::success();
}

void TransitSceneUtil::enter(const Ref<UserData>& owner, bool fromNadeMawari, bool fromRecruit) {
  // This asks whether the owner has blocked the player; refuseFriendRequest() asks the other way
  // round.
  if (owner->containsBlacklist(UserData::viewer()->id)) {
    TamveloDialog::showAlert(
        "", "ブロックされているため、このユーザーの部屋にはアクセスできません。ホームに戻ります。")
        .then(run(), [] { transitHome(); });
    return;
  }
  auto open = [=] {
    // Set only when nothing stands in the way any more, so a blocked or failed visit leaves the
    // former owner in place.
    OwnerDataLocator::set(owner);
    openVisitedRoom(fromNadeMawari, fromRecruit);
  };
  if (!ValentineUtil::isInperiod() || !owner->showValentineRoom()) return open();
  HandleFutureUtil::syncWithTransitErrorScene(V2018Cache::get(owner->id)).then(run(), open);
}

void TransitSceneUtil::transitNademawari() {
  LoadingBaseScene::retryCount = 0;
  AdInterstitialManager::preload();
  BusyWait::during(NadeMawariHelper::getNextUser())
      .then(
          run(),
          [](const Ref<UserData>& next) {
            if (next) return transitOtherUserRoomScene(next, /*fromNadeMawari=*/true);
            TamveloDialog::showAlert("", "なでられるユーザーがいないようです。");
          },
          [](const Error& error) {
            // The toast waits for the message box to close, so the two don't show at once.
            tellTourFailure(error).then(
                run(), [] { Toast::show("他ユーザーのデータ取得に失敗しました", 6); });
          });
}

Future<bool> TransitSceneUtil::transitFriendRequestMessageScene(const Ref<UserData>& target,
                                                                bool isRecruit) {
  auto refusal = refuseFriendRequest(*UserData::viewer(), *target);
  if (!refusal) return openFriendRequest(target, isRecruit);
  TamveloDialog::showAlert(refusal->title, refusal->message);
  // False comes at once, while the alert may still be open.
  return Futures::success(false);
}

void TransitSceneUtil::transitLayoutDecoItemScene(const std::optional<Equipments>& equipments,
                                                  const std::optional<DecoLayout>& decoLayout) {
  if (!UserData::viewer()->enableDecoItem()) {
    TamveloDialog::showAlert("", "デコアイテムはレベル9以上にならないと利用できません。");
  } else if (!DecoTutorialStatus::doneCompleteMake()) {
    TamveloDialog::showAlert(
        "",
        "今はこの機能を利用できません。\n"
        "おでかけ・ユニバース工房・デコアイテムのチュートリアルを完了させましょう。");
  } else {
    openDecoEditor(equipments, decoLayout);
  }
}

void TransitSceneUtil::leaveDecoEditor(const Errand& errand) {
  // The errand must still be the player's current one; an empty or outdated errand leads home.
  errand && errand == UserData::viewer()->errand() ? transitNoCharaRoom() : transitHome();
}
