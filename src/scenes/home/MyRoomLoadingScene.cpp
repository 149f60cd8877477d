/*
 * Gathers what the player's own room needs and settles what he is told on arriving. load() first
 * takes the record anew if it may be wrong, then loadHome() runs the end of a job, the items and
 * the scripts side by side, and the scripts are kept in members. getScripts() lines them up, and
 * transitScene() queues the modes and sets a greeting in front if `willOccur` still stands by
 * then. What a job or an outing brought lies in static slots outside the scene, so it outlasts a
 * failed try. `ignore` marks a scene that is being left, and late answers look at it before they
 * retry.
 */
#include "scenes/home/MyRoomLoadingScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/party/ReplayGuard.h"
#include "helper/player/BeginnerChallengeHelper.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/TutorialStatus.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/base/App.h"
#include "quorbi/model/Errors.h"
#include "scenes/home/HeldBackPay.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/WorkRankupMode.h"
#include "scenes/home/board/StampBeginnerBoardMode.h"
#include "scenes/room/modes/KurageExplainMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/sozai_shop/SozaiShopUtil.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/travel/ChoicedGift.h"
#include "script/ReserveScripts.h"
#include "script/ScriptHelper.h"
#include "script/ScriptLoader.h"
#include "script/scripts/GreetingScripts.h"
#include "script/scripts/PartyScripts.h"
#include "script/scripts/TravelScripts.h"
#include "script/scripts/TutorialScripts.h"
#include "script/scripts/ValentineScripts.h"
#include "script/scripts/WorkReturnScripts.h"
#include "service/DateService.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/activity/WorkService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"

namespace {

// Gives 0 for a work without info. completeWork() holds the result against the rank that comes
// with the pay.
int rankAt(const Work& work) {
  Ref<WorkInfo> info = work.workInfo();
  return info ? UserData::viewer()->getOrCreateWorkRank(*info)->getRank() : 0;
}

// Null at a step without a talk; getScripts() sweeps such entries out at its end.
Ref<Script> tutorialTalk() {
  switch (TutorialStatus::due()) {
    case TutorialStep::FirstVisit:
      return TutorialScripts::firstRoomVisit04();
    case TutorialStep::Naming:
      return TutorialScripts::afterFirstBath05();
    case TutorialStep::KurageGreeting:
      return TutorialScripts::kurageGreeting06();
    case TutorialStep::AfterFirstWork:
      return TutorialScripts::afterFirstWork07();
    case TutorialStep::AfterShopping:
      return TutorialScripts::afterShopping08();
    case TutorialStep::KurageTalk:
      return TutorialScripts::unlockTravelScript();
    case TutorialStep::UniverseTalk:
      return TutorialScripts::unlockAtelierScript();
    case TutorialStep::LastExplain:
      return TutorialScripts::completeDecoTutorialScript();
    default:
      return nullptr;
  }
}

// Due from the unlock level on until the flag is set, so a player who is already far above that
// level still gets it once.
Ref<Script> sozaiShopTutorialStep() {
  const UserData& player = *UserData::viewer();
  bool isDue = player.level >= SozaiShopUtil::UNLOCK_LEVEL &&
               !player.flags.get(FlagId::SOZAI_SHOP_TUTORIAL_DONE);
  return isDue ? TutorialScripts::unlockSozaiShopScript() : nullptr;
}

/// Rather than the way to it.
bool isOfFile(const Error& error) {
  // A 404 counts whatever kind the error has.
  return error.kind == Error::Kind::Data || error.code == 404;
}

// Falls back to the bare number when the master data doesn't know the item. Only an equipment with
// an error of the file gets the text with its path; everything else ends with the general text,
// and with the code as well if the error is of the Http or Network kind.
QString describeFailedEquipment(int itemId, const Error& error) {
  Ref<ItemInfo> item = Master::getItemInfoById(itemId);
  QString text = item ? ItemInfoUtil::getJapaneseTypeName(*item) + "「" + item->name + "」"
                      : "「" + QString::number(itemId) + "」";
  text += "の読み込みに失敗しました。";
  auto equipment = item.as<ItemInfoEquipment>();
  if (equipment && isOfFile(error)) {
    return text + "ファイルが存在しない、もしくはファイル形式が不正な可能性があります。 " +
           equipment->swfPath();
  }
  if (error.kind == Error::Kind::Http || error.kind == Error::Kind::Network) {
    text += "エラーコード:" + QString::number(error.code);
  }
  return text + " " + DisplayErrorUtil::toString(error);
}

}  // namespace

void TransitSceneUtil::transitMyRoomScene() {
  replaceByLoading(classOf<MyRoomLoadingScene>());
}

MyRoomLoadingScene::MyRoomLoadingScene() = default;
MyRoomLoadingScene::~MyRoomLoadingScene() = default;

Ref<UserData> MyRoomLoadingScene::userData() const {
  return UserData::viewer();
}

// Loading.

AnyFuture MyRoomLoadingScene::load() {
  // The errand is noted before loading, because what is being loaded fits that one. If the record
  // then shows another, the way home starts over; an errand that has merely ended changes nothing
  // here.
  $userData().sigCatchUp.add(this, [this, before = userData()->errand()] {
    Errand now = userData()->errand();
    if (!ignore && now && now != before) retry();  // after the creature
  });
  // Hunger and fatigue change at the server alone.
  bool isStale = userData()->getDate.msecsTo(GameClock::now()) > BootLoadingScene::StaysFresh;
  if (!UserDataService::deeds->missedAnswer && !isStale) return loadHome();
  // Catching up comes before the loading and uses up the same limit, so the limit grows by the
  // time allowed for it.
  TimeoutSec += UserDataService::CatchUpSeconds;
  // Once the scene is being left, the chain ends in a future that nobody completes, so the loading
  // neither opens a room nor reports an error.
  return $userData().catchUp().chain(
      this, [this] { return ignore ? Completer<ParallelValues>().future() : loadHome(); });
}

Future<ParallelValues> MyRoomLoadingScene::loadHome() {
  std::vector<AnyFuture> futures;
  const UserData& player = *userData();
  // The first job is completed on coming home even if its time isn't up; later ones only when they
  // have ended.
  if (player.isWorking() && (player.work.isEnd() || !player.isCompleteFirstWork())) {
    futures.push_back(completeWork());
  }
  std::ranges::move(createItemFutures(), std::back_inserter(futures));
  loadNotices(futures);
  loadValentineResult(futures);
  loadCertScripts(futures);
  return Futures::parallel(std::move(futures));
}

AnyFuture MyRoomLoadingScene::completeWork() {
  // The pay can't be asked for again, so the time-out waits for it.
  double usual = std::exchange(TimeoutSec, std::numeric_limits<double>::infinity());
  // The usual span starts again at the answer: with 30 seconds as usual and an updateTime() of 12,
  // the new limit is 42.
  auto goOn = [this, usual] { TimeoutSec = updateTime() + usual; };
  // Also when the player has gone elsewhere by then, or has started the game anew.
  auto note = [work = userData()->work, rankBefore = rankAt(userData()->work)](
                  const std::tuple<Work, Ref<ChangeValues>>& outcome) {
    const auto& [completedWork, changes] = outcome;
    // Without changes there is no pay to tell of, and the slot keeps what it had.
    if (!changes || DebugConfig::rapidPlay()) return;
    *WorkReturnScripts::endedJob = EndedJob{work, completedWork, changes};
    // Only a real rise counts: from 2 to 3 notes the job for the rank-up mode, from 3 to 3
    // doesn't.
    if (changes->workRank && rankBefore < changes->workRank->getRank()) {
      *WorkRankupMode::job = work.workInfo();
    }
  };
  auto completion = $work().completeWork();
  // Given for success and failure alike, as otherwise an error would leave the time-out at
  // infinity. It belongs to the scene, whose limit it sets, while `note` belongs to the app.
  completion.then(this, goOn, goOn);
  completion.then(app(), note);
  // Three ways out: a job that is no longer running passes as success, one that hasn't ended sets
  // the date right and retries, and any other error is shown and fails the load.
  return completion.withoutValue().recover(this, [this](const Error& error) {
    // He was paid by another device, or by an earlier try whose answer was lost.
    if (error.code == Errors::NOT_WORKING) return Futures::success();
    auto goOn = [this] {
      if (isActive() && !ignore) retry();  // he needn't wait for the time-out
    };
    auto tell = [=, this] { DisplayErrorUtil::show(error).then(this, goOn); };
    if (error.code == Errors::NOT_WORK_ENDED) {
      // The device's clock was ahead. By the right date, the way home leads to the job.
      $date().syncDate().then(this, goOn, tell);
      // Left open on purpose: success would let the room open with the job unsettled, and an error
      // would be handled a second time. Both ends of syncDate() lead to goOn() instead.
      return Completer<>().future();
    }
    // The box goes up while the load fails at once; closing it retries, unless something else has
    // already led away.
    tell();
    return Futures::error<>(error);
  });
}

void MyRoomLoadingScene::loadNotices(std::vector<AnyFuture>& futures) {
  // Notices aren't even loaded during the decoration tutorial, so `noticeScripts_` stays empty
  // then.
  if (DecoTutorialStatus::nowTutorialing()) return;
  for (const Ref<NoticeInfo>& notice : userData()->executableNoticeInfo()) {
    // Each notice gets its slot before its script arrives, which keeps the order of the record. If
    // the second loads first, it goes to slot 1 and slot 0 stays null until its own comes.
    size_t index = noticeScripts_.size();
    noticeScripts_.emplace_back();
    auto loaded = ScriptLoader::load(notice->url);
    loaded.then(this, [this, index, id = notice->id](const Ref<Script>& script) {
      script->completeNoticeId = id;
      noticeScripts_[index] = script;
    });
    futures.push_back(orElse(loaded, -notice->id, [] {}));  // no item has such a number
  }
}

void MyRoomLoadingScene::loadValentineResult(std::vector<AnyFuture>& futures) {
  if (ReplayGuard::isRunning()) return;
  const Ref<ChangeValues>& brought = TravelScripts::changeValues();
  // Fresh results from the outing replace those still waiting in the slot.
  if (brought && ValentineUtil::isContainsValentineValues(*brought)) {
    ValentineScripts::changeValues() = brought;
  }
  // Results left from an earlier try are enough to go on, even when the outing brought none.
  if (!ValentineScripts::changeValues()) return;
  auto keepScript = [this](const Ref<Script>& script) {
    vtGuestScript_ = script;
    ValentineScripts::runFromMemoryScene = false;
  };
  // The server has counted the party already, and its telling mustn't keep the player out.
  auto doWithout = [] {
    // Emptied, or each later visit would try to load the same result and fail the player again.
    ValentineScripts::changeValues() = nullptr;
    Toast::show("パーティーの結果を読み込めませんでした", 5);
  };
  futures.push_back(
      ValentineScripts::loadGuestResultScript().chain(this, keepScript).recover(this, doWithout));
}

void MyRoomLoadingScene::loadCertScripts(std::vector<AnyFuture>& futures) {
  for (const QString& name : userData()->scripts) {
    // That one follows its certificate, which is still to be shown.
    if (ClientStatus::instance().hasAchivedCertByScript(name)) continue;
    QString path = contentPath("/script/cert/", name, ".tlk");
    // These line up in the order of arrival, unlike the notices, so nothing may rely on their
    // order.
    auto stack = [this, name](const Ref<Script>& script) {
      script->completeCertScriptName = name;
      certScripts_.push_back(script);
    };
    auto doWithout = [path] { Toast::show("load error '" + path + "'", 5); };
    futures.push_back(ScriptLoader::load(path).chain(this, stack).recover(this, doWithout));
  }
}

// Looks only at what the player wears and puts up one box for each broken piece, then hands the
// boxes to followUp(). With none broken, no box appears.
void MyRoomLoadingScene::handlePararellError(const std::vector<Ref<ParallelResult>>&) {
  if (!isActive()) return;
  if (DebugConfig::isDevelopment) {
    TamveloDialog::showAlert(
        "確認",
        "起動ができなくなってしまった場合、管理画面にて装備を変更してください。 ユーザーID:" +
            userData()->id);
  }
  Equipments worn = equipments();
  std::vector<AnyFuture> boxes;
  bool isConnectionTold = false;  // without one all files fail alike
  for (int id : {worn.wallId, worn.floorId, worn.tableId, worn.objId, worn.clothesId, worn.cdId}) {
    const Error* error = brokenFiles.errorOf(id);
    // An error of the file is told for each piece, an error of the connection only for the first.
    // Two 404s and three network errors make three boxes. The order of the tests matters: a file
    // error must not set the flag.
    if (!error || (!isOfFile(*error) && std::exchange(isConnectionTold, true))) continue;
    boxes.push_back(tell("エラー", describeFailedEquipment(id, *error)));
  }
  if (!boxes.empty()) followUp(boxes);
}

bool MyRoomLoadingScene::retry() {
  // Set before leaving, so that answers still on their way don't lead home a second time.
  ignore = true;
  TransitSceneUtil::transitHome();
  return true;
}

// What plays on arriving.

std::vector<Ref<Script>> MyRoomLoadingScene::getScripts() {
  // What was reserved goes to the front; the order of the pushes below is the order in the queue.
  Scripts queue = ReserveScripts::take();
  if (!DebugConfig::rapidPlay() && !ReplayGuard::isRunning()) {
    addPartyAndTravelReturn(queue);
    if (*WorkReturnScripts::endedJob) addWorkReturn(queue);
  }
  if (TutorialStatus::lacksName()) queue.push_back(TutorialScripts::askForNamesAgain());
  queue.push_back(tutorialTalk());
  // The shop's talk and the notices wait until the whole tutorial is through, and until then the
  // greeting is dropped too.
  if (TutorialStatus::completeAll()) {
    queue.push_back(sozaiShopTutorialStep());
    std::ranges::copy(noticeScripts_, std::back_inserter(queue));
  } else {
    *GreetingScripts::willOccur = false;
  }
  std::ranges::copy(certScripts_, std::back_inserter(queue));
  // Sweeps out what wasn't due or couldn't be loaded, so the steps above may push null freely.
  std::erase_if(queue, [](const Ref<Script>& script) { return !script; });
  return queue;
}

/// Each takes itself from what is to be told, with its last step: one that is cut short comes
/// again.
void MyRoomLoadingScene::addPartyAndTravelReturn(Scripts& queue) {
  if (*PartyScripts::needRunReturnScript) {
    *GreetingScripts::willOccur = false;
    queue.push_back(PartyScripts::createReturnScript());
  }
  if (*TravelScripts::needRunReturnScript) {
    *GreetingScripts::willOccur = false;
    queue.push_back(TravelScripts::createReturnScript(ChoicedGift::instance().travelInfo));
  }
  // Null unless loadValentineResult() has got the guest's script.
  queue.push_back(vtGuestScript_);
}

void MyRoomLoadingScene::addWorkReturn(Scripts& queue) {
  // Needs an ended job in the slot; getScripts() checks that before the call.
  const EndedJob& job = **WorkReturnScripts::endedJob;
  const ChangeValues& changes = *job.changeValues;
  WorkPay pay = WorkPay::of(job.work, changes, *userData());
  // Held until the script completes. If it never does, finalize() of this scene or of the room
  // lets the pay go.
  HeldBackPay::hold(changes);
  if (changes.workJustReturned) *GreetingScripts::willOccur = false;
  // A job completed without a return just now gets the plain finish script, whether it was a coop
  // or not; only a return tells the two apart.
  Ref<Script> script = !changes.workJustReturned ? WorkReturnScripts::createFinishWorkScript(pay)
                       : pay.work.coop ? WorkReturnScripts::createReturnCoopWorkScript(pay)
                                       : WorkReturnScripts::createReturnWorkScript(pay);
  script->sigComplete.addOnce(script.get(), [] { HeldBackPay::release(); });
  queue.push_back(script);
  if (job.completedWork.rewardTolmiAvailable() && userData()->level >= 3) {
    queue.push_back(WorkReturnScripts::createAddSalaryScript(job.completedWork));
  }
}

// Called when the loading is done and not earlier, so that a failed try leaves no modes behind.
void MyRoomLoadingScene::queueModes() {
  if (*WorkRankupMode::job) RoomModeQueue::push(ModeHolder::get<WorkRankupMode>());
  if (!BeginnerChallengeHelper::getNeedStampIndexes().empty()) {
    RoomModeQueue::push(ModeHolder::get<StampBeginnerBoardMode>());
  }
  if (DecoTutorialStatus::notDoneLayoutDeco()) {
    RoomModeQueue::push(make<KurageExplainMode>(QStringList{
        "デコアイテムを手に入れたようだね。\n\nそれじゃあ、さっそく部屋に配置してみようよ。フフフ…"}));
  }
}

void MyRoomLoadingScene::transitScene(const Ref<RoomParams>& params) {
  queueModes();
  if (DebugConfig::rapidPlay() || DebugConfig::skipGreeting() || DebugConfig::isDevelopScriptMode) {
    *GreetingScripts::willOccur = false;
  }
  // Reading the flag also clears it, so one request makes one greeting. It comes after
  // getScripts() has had its chance to cancel it, and the debug modes above have too.
  if (!std::exchange(*GreetingScripts::willOccur, false)) return enterRoom(params);
  // A greeting that can't be loaded is left out, and the room opens all the same.
  GreetingScripts::load(*userData())
      .then(
          this,
          [this, params](const Ref<Script>& greeting) {
            params->script.insert(params->script.begin(), greeting);
            enterRoom(params);
          },
          [this, params] { enterRoom(params); });
}

void MyRoomLoadingScene::enterRoom(const Ref<RoomParams>& params) {
  // Both are set before the scene is replaced: finalize() reads `hasHandedOver_` and would
  // otherwise release pay that the room's scripts have yet to tell of.
  ignore = hasHandedOver_ = true;
  Director::replaceScene(classOf<MyRoomScene>(), params);
  if (params->script.empty()) ScriptHelper::enableUi();
}

void MyRoomLoadingScene::finalize() {
  RoomLoadingBaseScene::finalize();
  // After a handover the room does this in its own finalize().
  if (!hasHandedOver_) HeldBackPay::release();
}
