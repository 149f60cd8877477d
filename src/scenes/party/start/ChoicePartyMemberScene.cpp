/*
 * Fills the two member places, shows what the chosen clothes add up to, and leads on to the start.
 * The state lives in the shared ChoicedPartyMember: the picker writes a user and a flag into it,
 * and this scene redraws that place when it becomes active again. Candidates are friends and
 * strangers in one list, fetched at the first need and used both for the random draw and for the
 * picker. beginParty() prepares the room that lies below, then pops this scene and the one of
 * clothes together.
 */
#include "scenes/party/start/ChoicePartyMemberScene.h"

#include "async/Futures.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/ad/PlayResult.h"
#include "helper/companion/CompanionChoice.h"
#include "helper/companion/CompanionDisplay.h"
#include "helper/party/PartyTutorialStatus.h"
#include "platform/base/App.h"
#include "scenes/party/room/ChoicedPartyReward.h"
#include "scenes/party/room/PartyRoomScene.h"
#include "scenes/party/room/PlayingPartyState.h"
#include "scenes/party/start/AddParameterMiniPanel.h"
#include "scenes/party/start/ClothesDisplay.h"
#include "scenes/party/start/PartyClothesHelp.h"
#include "scenes/party/start/SelectPartyMemberScene.h"
#include "scenes/party/start/ShowStartPartyDisplayTask.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "service/social/FriendHelper.h"
#include "service/social/NoFriendMemberHelper.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/KurageExplain.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

class ChoicePartyMemberSceneView : public ViewOf<ChoicePartyMemberSceneView> {
 public:
  static constexpr auto File = "party/start/members.svg";
  Part<TmButton> btnComplete{this, "btnComplete"}, btnWatchAd{this, "btnWatchAd"},
      closeBtn{this, "closeBtn"}, btnReturn{this, "btnReturn"}, btnHelp{this, "btnHelp"};

  /// Each holds "tfName", and places for "face", "hearts" and "clothes".
  TmButton& slot(int index) const { return index == 0 ? *userSelect1 : *userSelect2; }

 private:
  Part<TmButton> userSelect1{this, "userSelect1"}, userSelect2{this, "userSelect2"};
};

namespace {
const QString NoPartyCandidates = "おでかけ同行者の候補の取得に失敗しました。";
}

ChoicePartyMemberScene::ChoicePartyMemberScene() = default;
ChoicePartyMemberScene::~ChoicePartyMemberScene() = default;

void ChoicePartyMemberScene::initialize() {
  choice_ = data.toObject<ChoicedPartyMember>();
  view_ = addChild(make<ChoicePartyMemberSceneView>());
  sums_ = addChild(make<AddParameterMiniPanel>());
  // Draws the members already in the choice, or the helping pomul, so that the cards aren't empty
  // before the draw by chance has ended.
  showMembers();

  for (int slot : {0, 1}) view_->slot(slot).sigTouch.add(this, [=, this] { openPicker(slot); });
  // isFreeParty decides which of the two start buttons is seen: the plain one, or the one that
  // plays a video first.
  view_->btnComplete->setVisible(!choice_->isFreeParty);
  view_->btnComplete->sigTouch.add(this, &ChoicePartyMemberScene::start);
  view_->btnWatchAd->setVisible(choice_->isFreeParty);
  view_->btnWatchAd->sigTouch.add(this, &ChoicePartyMemberScene::watchAd);
  view_->btnHelp->sigTouch.add(this, [this] { showPartyClothesHelp(*this); });
  view_->btnReturn->sigTouch.addOnce(this, [] { Director::popScene(); });
  // Takes the clothes scene below away too, whereas btnReturn goes back to it.
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(2, nullptr, nullptr); });
  sums_->btnYoho->sigTouch.add(this, &ChoicePartyMemberScene::showForecast);

  // The scene also becomes active when nothing was picked, as on its first showing or after a
  // closed picker. The flag is cleared as it is read, so one pick is drawn once, and just the
  // place in lastIndex.
  sigSceneActive.add(this, [this] {
    if (!std::exchange(choice_->isChanged, false)) return;
    showMember(choice_->lastIndex);
    sums_->refresh(*choice_);
  });
  sigSceneActive.addOnce(this, [this] {
    if (!PartyTutorialStatus::beforeFirstParty()) return;
    showKurageExplain(
        {"一緒にパーティーをする\nぽむる友を選んでよ。\n選んだぽむる友には、\n"
         "おでかけのようにおみやげを\nあげることができるよ。\nフフフ…"});
  });
  choiceDefaultMembers();
}

Future<> ChoicePartyMemberScene::showKurageExplain(const QStringList& texts, double delay) {
  return KurageExplain::simpleShow(Ref<Container>(this), texts, delay);
}

// The members.

void ChoicePartyMemberScene::choiceDefaultMembers() {
  if (FriendHelper::isCached()) return drawLots();
  for (int slot : {0, 1}) view_->slot(slot).find<Text>("tfName")->setText({});
  CompanionChoice::fetchFriends().then(this, [this] { drawLots(); }, [this] { showMembers(); });
}

void ChoicePartyMemberScene::drawLots() {
  auto onCandidates = [this](const Users& candidates) {
    // The same test that the picker applies on a touch, so chance can't bring a member whom the
    // picker would refuse.
    auto canCome = [](const UserData& user) {
      return SelectPartyMemberScene::refusalOf(user).isEmpty();
    };
    CompanionChoice::Members drawn = make<CompanionChoice>(canCome, 2)->choiceRandom(candidates);
    // A place for which nobody was drawn keeps its user. With A and B seated and only B drawn, for
    // the first place, both places would hold B, and the second is then emptied.
    for (int slot : {0, 1}) {
      if (drawn[slot]) choice_->users[slot] = drawn[slot];
    }
    // One who has kept the second place from an earlier visit may have been drawn for the first.
    if (choice_->users[1] == choice_->users[0]) choice_->users[1] = nullptr;
    showMembers();
  };
  getCandidates().then(this, onCandidates, [this](const Error& error) {
    // A failed fetch still ends in showMembers(), since the names may have been blanked before.
    TamveloDialog::showAlert("エラー", NoPartyCandidates + " " + DisplayErrorUtil::reason(error));
    showMembers();
  });
}

// Gives the kept list at once, or fetches the strangers and joins them to the cached friends. The
// list then stays as it is while this scene lives, even if the friends change.
Future<ChoicePartyMemberScene::Users> ChoicePartyMemberScene::getCandidates() {
  if (candidates_) return Futures::success(*candidates_);
  return BusyWait::during(NoFriendMemberHelper::getUsers(CompanionChoice::TIMEOUT_SEC))
      .chain(this, [this](const Users& strangers) {
        // Without a cache there are simply no friends in the list; the strangers can still be
        // chosen.
        Users all = FriendHelper::cachedUserDatas().value_or(Users());
        // One may have become a friend since the strangers were fetched.
        std::ranges::copy_if(strangers, std::back_inserter(all), [](const Ref<UserData>& user) {
          return user && !FriendHelper::getUserData(user->id);
        });
        // Takes out nulls among the friends, and the two special pomuls whichever half they came
        // from.
        std::erase_if(all, [](const Ref<UserData>& user) {
          return !user || user->isTekipomul() || user->isKuragepomul();
        });
        // The list is moved into the member first and then copied out, so the caller gets his own
        // and the kept one stays whole.
        return *(candidates_ = std::move(all));
      });
}

void ChoicePartyMemberScene::openPicker(int slot) {
  auto open = [this, slot](const Users& candidates) {
    // Set before the picker is pushed, because the picker reads it for its title and for the place
    // to fill, and this scene reads it afterwards to know which card to redraw.
    choice_->lastIndex = slot;
    Director::pushScene(make<SelectPartyMemberScene>(choice_, candidates));
  };
  // After a failure the picker opens all the same, with an empty list.
  getCandidates().then(this, open, [open] {
    TamveloDialog::showAlert("エラー", NoPartyCandidates);
    open({});
  });
}

void ChoicePartyMemberScene::showMembers() {
  for (int slot : {0, 1}) showMember(slot);
  sums_->refresh(*choice_);
}

// Draws one card from the choice. An empty place gets the helping pomul's name and the default
// clothes, while showOnCard() receives the null user itself.
void ChoicePartyMemberScene::showMember(int slot) {
  const Ref<UserData>& user = choice_->users[slot];
  TmButton& card = view_->slot(slot);
  card.find<Text>("tfName")->setText(choice_->getUserDataOrDummy(slot)->userName);
  ClothesDisplay::put(*card.find<Container>("clothes"), choice_->getClothes(slot),
                      ClothesDisplay::OnCard);

  CompanionDisplay::showOnCard(card, user, 60);
}

void ChoicePartyMemberScene::showForecast() {
  // The forecast is worked out from the room's equipment and layout, so without a party room or
  // its data the touch does nothing.
  if (!PartyHelper::partyRoomScene() || !$party().data()) return;
  const RoomSlot& room = *$party().data()->slot;
  // Empty places go in as the helping pomul, so the calculation has two members in either case.
  TransitSceneUtil::pushGuestCandidateScene(
      $party().calcRoomStatus(room.equipments, room.decoLayout, choice_->getUserDataOrDummy(0),
                              choice_->getUserDataOrDummy(1), choice_->selfClothes));
}

// The start.

void ChoicePartyMemberScene::watchAd() {
  view_->btnWatchAd->setEnabled(false);
  AdVideoUtil::playIncentiveAd()
      .chain(this, [](const PlayResult& result) { return result.onCloseAd; })
      .then(this, [this](bool rewarded) {
        if (!rewarded) return;
        // The guard covers the short pause between the video's end and the start, and is released
        // before start() goes on with its own wait.
        TouchGuard::of(this).disableGlobalTab(true);
        Futures::delayed(0.1).then(this, [this] {
          TouchGuard::of(this).release();
          start();
        });
      });
}

void ChoicePartyMemberScene::start() {
  // The request has failed before it is handed over, so beginParty() isn't reached from here.
  auto request = Futures::error<Ref<PartyResult>>(Error("party機能は削除されました"));
  HandleFutureUtil::syncNormal(request).then(this, &ChoicePartyMemberScene::beginParty);
}

// Needs the party room on the scene stack. Old rewards and playing state are cleared before
// anything is loaded; then come the logo, the announcement together with the room's guests and
// members, and the change to the room.
void ChoicePartyMemberScene::beginParty(const Ref<PartyResult>& result) {
  ChoicedPartyReward::instance().dispose();
  PlayingPartyState::reset();
  PartyRoomScene* room = PartyHelper::partyRoomScene().get();  // it stays below this screen
  room->loadPartyNameLogo().then(this, [=, this](const Ref<Loader>& logo) {
    auto display = make<ShowStartPartyDisplayTask>(this, result->roomSlot->partyNameInfo(), logo);
    // Runs after all three loads are done, because the characters it adds are made from what they
    // fetched. The room is made ready while still covered, and the pop comes last, handing the
    // choice and the announcement to the receiver.
    auto enter = [=, this] {
      room->addFriendChara();
      room->createAndAddGuestChara();
      room->invisibleCloseButton = true;
      room->hideCloseButton();
      Director::popScene(2, choice_, display);
    };
    // The party is on all the same, and nothing else would take the black away.
    auto reload = [] { TransitSceneUtil::transitPartyRoomScene(); };
    // The announcement plays while the room loads, and the slower of them sets the time. If one
    // fails, reload takes the place of enter.
    Futures::parallel(room->loadGuests(),
                      room->loadFriendAndMyChara(choice_->getFriendClothes(), choice_->selfClothes),
                      display->start())
        .chain(this, [] { return Futures::delayed(0.1); })
        .then(this, enter, reload);
  });
}
