/*
 * Runs a guest's room: it chooses between due talks, a stroke and free time, and shows the
 * player's means beside the guest's level. choiceNextMode stacks the talks and picks ScriptMode
 * while any are waiting, otherwise the free mode. A stroke goes in two steps: stroke calls the
 * server and parks the guest's new record in stroked_, then showStrokeResult plays the gain. Only
 * takeOverStroked brings the parked record into the one that guest() returns, so the level meter
 * can start from the old values.
 */
#include "scenes/guest/GuestCharaRoomScene.h"

#include "async/Futures.h"
#include "helper/party/PartyHelper.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "platform/text/Text.h"
#include "scenes/guest/GuestCharaFreeMode.h"
#include "scenes/guest/GuestLevelComponent.h"
#include "scenes/guest/GuestNademawariMode.h"
#include "scenes/party/GuestLevelView.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/ScriptMode.h"
#include "script/ScriptLoader.h"
#include "script/scripts/GuestScripts.h"
#include "script/scripts/WaitAnimeScripts.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/gain/AddValue.h"
#include "zel/display/Layouter.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/component/TmButton.h"

/// What the player has, of the things that stroking takes and brings.
class MyInfoAtGuest : public ViewOf<MyInfoAtGuest> {
 public:
  static constexpr auto File = "guest/my_info.svg";
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfFriendPoint{this, "ctfFriendPoint"},
      ctfNadepower{this, "ctfNadepower"};
  Part<Text> tfExNadePower{this, "tfExNadePower"};
  Part<Node> bg{this, "bg"};
};

namespace {

// Copies what a stroke can change into the existing object, so that those who hold it, such as the
// level component, see the new values. Clothes and decorations are left as they are.
void copyFriendship(const Guest& from, Guest& to) {
  to.level = from.level;
  to.exp = from.exp;
  to.nextStrokeable = from.nextStrokeable;
  to.talkIds = from.talkIds;
  to.wishId = from.wishId;
  to.wishScriptViewed = from.wishScriptViewed;
}

}  // namespace

GuestCharaRoomScene::GuestCharaRoomScene(Ref<Guest> guest, std::function<void()> returnCallback)
    : host_(std::move(guest)), returnCallback_(std::move(returnCallback)) {}

GuestCharaRoomScene::~GuestCharaRoomScene() = default;

Ref<Guest> GuestCharaRoomScene::guest() const {
  Ref<PartyEventData> event = PartyHelper::currentEventData();
  // Without a current event, the record handed over at construction serves instead.
  return event ? event->getGuestById(host_->id) : host_;
}

IdleLoop& GuestCharaRoomScene::idleLoop() const {
  return *idleLoop_;
}

void GuestCharaRoomScene::initialize() {
  WaitAnimeScripts::lastChoiceScript->clear();
  CharaRoomScene::initialize();
  idleLoop_ = keep(make<IdleLoop>(this, [this] { return loadIdleScript(); }));

  auto header = $(make<GuestLevelView>()).name("level").pos(35, 8).addTo(uiLayer);
  header->ctfName->setValue(guest()->guestInfo()->name);
  levelComponent_ = keep(make<GuestLevelComponent>(
      *this, LevelComponent::Parts{header->ctfLevel, header->ctfLevelMeter, header->meterLevel},
      guest()));
  myInfo_ = $(make<MyInfoAtGuest>()).name("myInfo").pos(430, 6).addTo(uiLayer);
  myInfo_->ctfFriendPoint->setValue(UserData::viewer()->friendPoint);
  refreshMyInfo();
  if (fromMemoryScene()) addCloseButton();
}

void GuestCharaRoomScene::finalize() {
  // If the room closes while the meter is still playing, the parked record would otherwise be
  // lost.
  takeOverStroked();
  CharaRoomScene::finalize();
}

void GuestCharaRoomScene::createAndAddChara() {
  addPomul(make<Chara>(params()->clothes, /*notPomul=*/true));
}

void GuestCharaRoomScene::addCloseButton() {
  myInfo_->setVisible(false);
  $(Art::make("guest/parts.svg#tabCover")).x(LayoutConst::MAIN_SCREEN_WIDTH).addToAt(this, 0);
  // The button exists only in a memory, which is defined by a callback being set, so the call
  // below has one to run.
  $(Art::make<TmButton>("common.svg#closeButton"))
      .name("IconButtonDecoClose")
      .pos(802, 9)
      .onTouch(this, [this] { returnCallback_(); })
      .addTo(uiLayer);
}

void GuestCharaRoomScene::refreshMyInfo() {
  const UserData& player = *UserData::viewer();
  myInfo_->ctfTolmi->setValue(player.tolmi);
  // With power 3 of 5 and 2 extra this reads "3 / 5" and "＋2"; at 0 extra, the second text and its
  // background are hidden.
  myInfo_->ctfNadepower->setValue(
      QString("%1 / %2").arg(player.strokePower).arg(player.maxStrokePower));
  myInfo_->tfExNadePower->setText("＋" + QString::number(player.strokePowerEx));
  myInfo_->tfExNadePower->setVisible(player.strokePowerEx > 0);
  myInfo_->bg->setVisible(player.strokePowerEx > 0);
}

void GuestCharaRoomScene::onUserDataChange(const Ref<ChangeValues>& changes,
                                           const Ref<UserData>& user) {
  CharaRoomScene::onUserDataChange(changes, user);
  // Friend points are left out of this refresh: showStrokeResult sets them together with the gain
  // that floats up.
  refreshMyInfo();
}

// Modes and talks.

Ref<RoomMode> GuestCharaRoomScene::choiceFirstHomeMode() {
  // On a round the stroke comes before any talk. Talks are stacked only in choiceNextMode, which
  // idleMode leads to as well.
  if (fromNademawari()) return ModeHolder::get<GuestNademawariMode>();
  return choiceNextMode();
}

Ref<RoomMode> GuestCharaRoomScene::choiceNextMode() {
  Ref<Guest> host = guest();
  // Talk ids above 0 are levels. With the ids 0, 3 and 4, the talks for 3 and 4 are stacked in
  // that order, and the wish talk comes after them.
  for (int level : host->talkIds) {
    if (level <= 0) continue;
    stackTalk(GuestScripts::getLevelupScriptPath(*host->guestInfo(), level), {{"level", level}});
  }
  if (isNeedWishStartScript()) stackTalk(host->currentWish()->startScriptPath());
  if (!stackScript().empty()) return ModeHolder::get<ScriptMode>();
  return ModeHolder::get<GuestCharaFreeMode>();
}

bool GuestCharaRoomScene::isNeedWishStartScript() const {
  return guest()->currentWish() && !guest()->wishScriptViewed;
}

// One that fails to load, or to be reported, stays due for the next visit.
void GuestCharaRoomScene::stackTalk(const QString& path, ValueMap data) {
  // The choice of mode is made repeatedly during a visit while the ids may still be in the record,
  // so a path once stacked is not stacked again, even if its load failed.
  if (path.isEmpty() || talksOfThisVisit_.contains(path)) return;
  talksOfThisVisit_.append(path);
  Ref<Script> talk = Script::createBlankScript();
  talk->data = std::move(data);
  // The load gets the blank script to fill and nobody waits for it here. The talk thus takes its
  // place in the stack at once, and the order doesn't depend on which file arrives first.
  ScriptLoader::load(path, /*noCache=*/false, talk);
  stackScript().push_back(talk);
}

Future<Ref<Script>> GuestCharaRoomScene::loadIdleScript() {
  constexpr int MostFailures = 3;
  // After one failure the next try starts without extra delay, after two it waits a second more,
  // and after three the packaged walk plays and the count starts again from 0.
  if (idleFailures_ == MostFailures) {
    idleFailures_ = 0;
    return ScriptLoader::load(WaitAnimeScripts::packaged("walk_yoko1"));
  }
  // The loop itself waits a second after each failure.
  return Futures::delayed(idleFailures_ > 1 ? 1 : 0)
      .chain(this, [this] { return WaitAnimeScripts::loadGuestCharaRoomScript(*guest()); })
      .then(this, [this] { idleFailures_ = 0; }, [this] { ++idleFailures_; });
}

// Stroking.

Future<Ref<PartyResult>> GuestCharaRoomScene::stroke() {
  // A record still parked from an earlier stroke is taken over first, or the new answer would
  // replace it.
  takeOverStroked();
  // The room is held weakly and the guest's record strongly. If the room is gone or inactive when
  // the answer comes, no meter will play, and the new values go straight into the record.
  auto apply = [room = WeakRef(this), kept = guest()](const Ref<PartyResult>& result) {
    if (!result) return;
    if (result->guests.empty() || !result->guests.front()) return;
    if (auto open = room.get(); open && open->isActive()) {
      open->stroked_ = result->guests.front();
    } else {
      copyFriendship(*result->guests.front(), *kept);
    }
  };
  // Bound to the app and not to the room, so that the answer is still applied after the room has
  // closed.
  return $party().stroke(host_->id).then(app(), apply);
}

Future<> GuestCharaRoomScene::showStrokeResult(const PartyResult& result) {
  if (result.changeValues && result.changeValues->friendPoint.isChanged()) {
    showAddFriendPointValue(int(result.changeValues->friendPoint.add));
    myInfo_->ctfFriendPoint->setValue(int(result.changeValues->friendPoint.current));
  }
  XSoundManager::playSe(SeAssets::getXSound("sys_param_up"));
  // With no parked record the changes are empty, and showAddExp ends at once without playing the
  // meter.
  return showAddExp(stroked_ ? stroked_->changeValues.value_or(GuestChangeValues())
                             : GuestChangeValues());
}

Future<> GuestCharaRoomScene::showAddExp(const GuestChangeValues& changes) {
  if (changes.exp.add <= 0 || levelComponent_->isMaxLevel()) {
    takeOverStroked();
    return Futures::success();
  }
  // Not before: a meter whose record is at the top would skip its way there.
  Future<> shown = levelComponent_->play(changes).then(this, &GuestCharaRoomScene::takeOverStroked);
  // Only a new level makes the caller wait. After a plain gain the meter plays on while the script
  // continues, and the record is taken over when the meter is done.
  return changes.level.isChanged() ? shown : Futures::success();
}

void GuestCharaRoomScene::takeOverStroked() {
  // The exchange clears stroked_, so further calls do nothing until the next stroke.
  if (stroked_) copyFriendship(*std::exchange(stroked_, nullptr), *guest());
}

void GuestCharaRoomScene::showAddFriendPointValue(int amount) {
  QPointF feet = getPomulGlobalPoint();
  auto gain = $(make<AddFriendPointValue>(amount)).pos(feet.x() - 64, feet.y() - 240).addTo(this);
  auto bonus = $(Art::make("room/notices.svg#text_nadebonus_get")).pos(-116, -50).addTo(gain);
  bonus->find("text_2bai")->setVisible(false);
}
