/*
 * Builds the room's characters from loaded clips, keeps the widgets that several modes share, and
 * reloads the room once its party is over. The clips come with the scene's parameters or from the
 * load methods; both ways leave them in the same lists, from which the characters are built
 * afterwards. A clip and its member or guest are matched by index alone, so their orders must
 * agree. The close button, the level view and the end date are made at the first request and then
 * reused. The end of a party is noted in a flag, since the reload may have to wait for the room to
 * be active and for a screenshot to close.
 */
#include "scenes/party/room/PartyRoomScene.h"

#include "async/Futures.h"
#include "helper/party/GuestHelper.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "scenes/party/room/ChoicePartyRewardMode.h"
#include "scenes/party/room/GotItemComponent.h"
#include "scenes/party/room/PartyEndHelper.h"
#include "scenes/party/room/PlayingCharaTask.h"
#include "scenes/party/room/PlayingPartyMode.h"
#include "scenes/party/room/PlayingPartyState.h"
#include "scenes/party/room/SimpleGuestResultMode.h"
#include "scenes/party/room/TestPlayingPartyMode.h"
#include "scenes/party/room/WaitingPartyMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "service/LoaderService.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "task/ScreenShotTask.h"
#include "ui/party/EventLevelComponent.h"
#include "util/DisplayStringUtil.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/Layouter.h"
#include "zel/ui/touch/TouchGuard.h"

class EventLevelView : public ViewOf<EventLevelView> {
 public:
  static constexpr auto File = "party/room/event_level.svg";
  Part<CachedTextField> ctfLabelLevel{this, "ctfLabelLevel"}, ctfLevel{this, "ctfLevel"},
      ctfLevelMeter{this, "ctfLevelMeter"};
  Part<Meter> meterLevel{this, "meterLevel"};
};

namespace {

// Shared by the own creature and the members, so that they stand on one line until lineUp() moves
// them to the party's floor.
constexpr int HostY = 250;

Future<> loadAllClips(const std::vector<Ref<Loader>>& clips) {
  std::vector<AnyFuture> loads;
  for (const Ref<Loader>& clip : clips) loads.push_back(FutureCreator::loader(clip));
  return Futures::parallel(std::move(loads)).withoutValue();
}

/// One whom the tables lack has no name, and his picture fails to load.
Ref<GuestInfo> infoOrBlank(const PartyGuest& guest) {
  Ref<GuestInfo> info = GuestInfo::getGuestById(guest.guestId);
  return info ? info : make<GuestInfo>();
}

}  // namespace

PartyRoomScene::PartyRoomScene() = default;
PartyRoomScene::~PartyRoomScene() = default;

void PartyRoomScene::initialize() {
  CharaRoomScene::initialize();
  invisibleCloseButton = partyParams()->invisibleCloseButton;
  partyNameLogo = partyParams()->partyNameLogo;
  $party().sigEndParty.add(this, &PartyRoomScene::onEndParty);
  // An open room answers the end of the party itself, through onEndParty(). The function taken out
  // here is put back by finalize(), so the two calls must stay paired.
  PartyEndHelper::removePartyEndFunction();
}

void PartyRoomScene::finalize() {
  PartyEndHelper::addPartyEndFunction();
  // Those of the result window stand in no room.
  for (const Ref<Chara>& guest : guestCharas) {
    // A guest built with `noAdd` and never placed has no parent, so he is disposed of through this
    // list.
    if (!guest->parent()) guest->dispose();
  }
  CharaRoomScene::finalize();
  if (partyNameLogo) partyNameLogo->unload();
}

Equipments PartyRoomScene::equipments() const {
  return PartyHelper::slot()->equipments;
}

Ref<RoomMode> PartyRoomScene::choiceFirstHomeMode() {
  switch (partyParams()->mode) {
    using enum PartyHelper::Mode;
    case Playing:
      return ModeHolder::get<PlayingPartyMode>();
    case GuestResult:
      return ModeHolder::get<SimpleGuestResultMode>();
    case ChoiceReward:
      return ModeHolder::get<ChoicePartyRewardMode>();
    case TestPlaying:
      return ModeHolder::get<TestPlayingPartyMode>();
    // Waiting shares the fallback below the switch, so a value that matches no case opens the
    // waiting room too.
    case Waiting:
      break;
  }
  return ModeHolder::get<WaitingPartyMode>();
}

// The characters.

std::vector<Ref<Loader>> PartyRoomScene::createGuestLoaders() {
  std::vector<Ref<Loader>> clips;
  for (const auto& guest : PartyHelper::getPlayingPartyGuestsAsPartyGuest()) {
    // A guest whom the tables lack still gets a clip. Leaving him out would shift all later clips
    // by one against the guests they belong to.
    clips.push_back(GuestHelper::createGuestLoader(*infoOrBlank(*guest)));
  }
  return clips;
}

Ref<Loader> PartyRoomScene::createClothesLoader(const Ref<ItemInfoClothes>& clothes) {
  constexpr int NoClothes = 1000;
  return $loader().createLoader(clothes ? clothes
                                        : Master::getItemInfoById(NoClothes).as<ItemInfoClothes>());
}

// The guests' clips are kept for a result too, although no guest is placed then, because a later
// createAndAddGuestChara() builds from them. The hosts are built in every mode and merely hidden
// for a result.
void PartyRoomScene::createAndAddChara() {
  guestClips_ = partyParams()->guestLoaders;
  memberClips_ = partyParams()->friendClothes;
  ownClip_ = partyParams()->clothes;
  bool isResult = partyParams()->mode == PartyHelper::Mode::GuestResult;
  if (!isResult) createAndAddGuestChara();
  addFriendChara();
  setHostsVisible(!isResult);
}

Future<Ref<Loader>> PartyRoomScene::loadPartyNameLogo() {
  return PartyHelper::loadPartyNameLogo().then(
      this, [this](const Ref<Loader>& logo) { partyNameLogo = logo; });
}

Future<> PartyRoomScene::loadFriendAndMyChara(
    const std::vector<Ref<ItemInfoClothes>>& friendClothes,
    const Ref<ItemInfoClothes>& selfClothes) {
  memberClips_.clear();
  for (const auto& clothes : friendClothes) memberClips_.push_back(createClothesLoader(clothes));
  // The own clip goes into a copy. In memberClips_ itself it would make addFriendChara() build one
  // member too many.
  std::vector<Ref<Loader>> clips = memberClips_;
  clips.push_back(ownClip_ = createClothesLoader(selfClothes));
  return loadAllClips(clips);
}

Future<> PartyRoomScene::loadGuests() {
  // The list is filled at once, but its clips are ready only when the future completes, so
  // createAndAddGuestChara() has to wait for that.
  return loadAllClips(guestClips_ = createGuestLoaders());
}

void PartyRoomScene::addFriendChara() {
  auto members = PartyHelper::getPlayingPartyFriends();
  friendCharas.clear();
  // Two clips give the ids 1 and 2 at x 99 and 399, which leaves the middle, 249, to the own
  // creature. A null user is a helper and gets HelperName, but he still needs his entry: `at`
  // throws if there are more clips than members.
  for (int i = 0; i < std::ssize(memberClips_); ++i) {
    const Ref<UserData>& user = members.at(i);
    Ref<Chara> member = friendCharas.emplace_back(make<Chara>(memberClips_[i], false, user));
    member->id = FirstMemberId + i;
    member->addCharaName(user ? user->pomulName : HelperName);
    roomContainer()->addAdditionalChara(member, 99 + 300 * i, HostY);
  }
  // Without an own clip no own creature is added here, which is why setHostsVisible() checks
  // pomul() before using it.
  if (!ownClip_) return;
  addPomul(make<Chara>(ownClip_, false, UserData::viewer()));
  pomul()->addCharaName(UserData::viewer()->pomulName);
  pomul()->setPosition(249, HostY);
}

void PartyRoomScene::setHostsVisible(bool visible) {
  for (const Ref<Chara>& member : friendCharas) member->setVisible(visible);
  if (pomul()) pomul()->setVisible(visible);
}

void PartyRoomScene::createAndAddGuestChara(bool noAdd, bool autoScale) {
  PartyHelper::PartyGuests guests = PartyHelper::getPlayingPartyGuestsAsPartyGuest();
  guestCharas.clear();
  // Three clips give the ids 3, 4 and 5 at x 100, 250 and 400, the middle guest standing lower at
  // y 330. The loop follows the clips, so guests without a loaded clip are not built.
  for (int i = 0; i < std::ssize(guestClips_); ++i) {
    Ref<Chara> chara = guestCharas.emplace_back(make<Chara>(guestClips_[i], /*notPomul=*/true));
    chara->id = FirstGuestId + i;
    chara->guest = guests.at(i);
    chara->autoScale = autoScale;
    chara->addCharaName(infoOrBlank(*chara->guest)->name);
    if (!noAdd) roomContainer()->addAdditionalChara(chara, 100 + 150 * i, i == 1 ? 330 : 280);
  }
}

void PartyRoomScene::lineUp() {
  // Needs the own creature and two members; `at` throws when a member is missing. The step is
  // added before it is used, so the hosts stand at x 71, 142 and 213 and the guests at 284, 355
  // and 426.
  std::vector<Ref<Chara>> row{friendCharas.at(0), pomul(), friendCharas.at(1)};
  row.insert(row.end(), guestCharas.begin(), guestCharas.end());
  for (int x = 0; const Ref<Chara>& chara : row) {
    chara->autoScale = false;
    chara->setScale(0.85);
    chara->setPosition(x += 71, PlayingCharaTask::FloorY);
  }
}

// What the modes show.

void PartyRoomScene::showCloseButton() {
  if (invisibleCloseButton) return;
  if (!closeButton_) {
    closeButton_ = keep(Art::make<TmButton>("common.svg#closeButton"));
    $(closeButton_)
        .name("IconButtonDecoClose")
        .pos(782, 0)
        .onTouch(this, &PartyRoomScene::onTouchCloseButton);
  }
  if (!closeButton_->parent()) addChild(closeButton_);
}

void PartyRoomScene::hideCloseButton() {
  if (closeButton_) closeButton_->removeFromParent();
}

void PartyRoomScene::onTouchCloseButton() {
  // A script test has no party screen to go back to from here; the signal tells its mode that the
  // test is over.
  if (PartyHelper::isPartyScriptTest()) return TestPlayingPartyMode::sigComplete.dispatch();
  TransitSceneUtil::transitPartyTopScene();
}

void PartyRoomScene::showEventLevelView(int displayLevel, int displayExp, int displayMaxExp,
                                        bool needRefresh) {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event) return;
  if (!levelView_) {
    levelView_ = keep(make<EventLevelView>());
    levelView_->ctfLabelLevel->setValue(event->level);
  }
  // A refresh replaces only the component. The view stays, and the new component gets the same
  // text fields and meter.
  if (!levelComponent_ || needRefresh) {
    // Turns -1 into an empty optional. A call with level 4 alone passes on 4 and leaves both
    // experience values open.
    auto given = [](int value) { return value == -1 ? std::nullopt : std::optional(value); };
    levelComponent_ = keep(make<EventLevelComponent>(
        *this,
        LevelComponent::Parts{levelView_->ctfLevel, levelView_->ctfLevelMeter,
                              levelView_->meterLevel},
        LevelComponent::Start{given(displayExp), given(displayLevel), given(displayMaxExp)}));
  }
  if (!levelView_->parent()) uiLayer->addChild(levelView_);
}

void PartyRoomScene::hidePartyLevelView() {
  if (levelView_) levelView_->removeFromParent();
}

const Ref<Container>& PartyRoomScene::hideableUiContainer() {
  if (!hideableUi_) hideableUi_ = addChild(make<Container>());
  return hideableUi_;
}

void PartyRoomScene::showEndDate() {
  if (!partyEndDateDisplay) {
    partyEndDateDisplay = $(Art::make("party/room/parts.svg#PartyEndDateDisplay"))
                              .pos(650, -6)
                              .addTo(hideableUiContainer());
    QString time = PartyHelper::isPartyScriptTest()
                       ? "23:59"
                       : DisplayStringUtil::date_HHMM(PartyHelper::slot()->guestLeaveDate);
    partyEndDateDisplay->find<CachedTextField>("ctfDate")->setValue("終了 " + time);
  }
  // The logo may arrive after the date was made, so it is looked at on each call. Once it is a
  // child of this scene it is left as it stands.
  if (partyNameLogo && partyNameLogo->parent() != this) {
    $(partyNameLogo).scale(0.44).pos(6, 11).addTo(this);
  }
}

void PartyRoomScene::showGotReward() {
  $(Art::make("party/room/parts.svg#CTFGotReward")).pos(8, 554).addTo(hideableUiContainer());
  std::vector<Ref<Item>> given;
  const auto& states = PlayingPartyState::instance().guestStates;
  PartyHelper::PartyGuests guests = PartyHelper::getPartyGuests();
  // Guests and states are paired by index, and the smaller size bounds the loop: with two guests
  // the third state isn't read. Guests not yet counted up are left out, because their tasks add
  // the presents one by one.
  for (size_t i = 0; i < std::min(guests.size(), states.size()); ++i) {
    if (states[i]->countuped) std::ranges::copy(guests[i]->giftCandidates, back_inserter(given));
  }
  gotRewardComponent = $(make<GotItemComponent>(given)).pos(10, 584).addTo(hideableUiContainer());
}

Future<> PartyRoomScene::startScreenShot(const QString& shareMessage) {
  TouchGuard::of(this).enableStageTouchSignal(false);
  showingScreenshot = true;
  hideCloseButton();
  return make<ScreenShotTask>(Ref<Scene>(this), shareMessage)->start().chain(this, [this] {
    TouchGuard::of(this).release();
    showingScreenshot = false;
    showCloseButton();
    // A party that ends during the screenshot leaves the flag set, as reloadForResult() turns back
    // while the picture shows. The reload is made up for here.
    if (std::exchange(needReload_, false)) TransitSceneUtil::transitPartyRoomScene();
  });
}

// The party's end.

void PartyRoomScene::onEndParty() {
  // Set even when another scene covers the room; onActive() then finds it and reloads after a
  // short delay.
  needReload_ = true;
  if (isActive()) reloadForResult();
}

void PartyRoomScene::onActive(const ClassInfo* previous) {
  CharaRoomScene::onActive(previous);
  if (needReload_) delay(this, 0.1, &PartyRoomScene::reloadForResult);
}

void PartyRoomScene::reloadForResult() {
  // The screenshot is tested first, because the exchange would clear the flag and lose the waiting
  // reload. Clearing it here also lets just one reload through if a second call follows.
  if (showingScreenshot || !std::exchange(needReload_, false)) return;
  *SimpleGuestResultMode::first = true;
  TransitSceneUtil::transitPartyRoomScene();
}
