/*
 * Lets the player hand out the presents and then complete the party. Entering fills the shared
 * choice in ChoicedPartyReward if none is under way, and refresh builds the picture from it. A
 * touched slot opens the selection scene, whose answer is written into the choice and followed by
 * another refresh, so the drawn icons hold no state of their own. Enlarging the bag passes a
 * question, a balance check and the server before the redraw. Completion goes ahead once no slot
 * is open.
 */
#include "scenes/party/room/ChoicePartyRewardMode.h"

#include "model/Master.h"
#include "model/Versions.h"
#include "model/player/UserData.h"
#include "scenes/party/room/ChoicedPartyReward.h"
#include "scenes/party/room/CompletePartyMode.h"
#include "scenes/party/room/PartyResultWindow.h"
#include "scenes/party/room/SelectPartyGiftItemScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/modes/ModeHolder.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptRuntime.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIcon.h"
#include "ui/toast/Toast.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"

namespace {

constexpr double RoomMiddle = LayoutConst::MAIN_SCREEN_WIDTH / 2.;
constexpr int GiftButtonSize = 80;

ChoicedPartyReward& giftChoice() {
  return ChoicedPartyReward::instance();
}

Ref<Script> createPhoneCallScript() {
  // clang-format off
  return ScriptBuilder::build()
      .adjustFukidashi(0, 30).action("tel_talk").waitTime(0.4)
      .speak(1.2, "$viewer_name").waitTime(1.4)
      .speak(2, "どのおみやげを持っていくぽむる？").waitTime(3)
      .end().toScript();
  // clang-format on
}

}  // namespace

void ChoicePartyRewardMode::setUp() {
  ViewOf::setUp();
  btnAdd->sigTouch.add(this, &ChoicePartyRewardMode::onAdd);
  btnComplete->sigTouch.add(this, &ChoicePartyRewardMode::onComplete);
  btnPartyResult->sigTouch.add(this, &ChoicePartyRewardMode::onPartyResult);
}

void ChoicePartyRewardMode::enterMode() {
  // A choice already under way is kept, so coming back to this mode doesn't lose what was picked.
  if (!giftChoice().isReady()) giftChoice().initialize(PartyHelper::getPartyGuestRewardItems());
  auto nameOf = [](const Ref<UserData>& user) {
    return user ? user->userName : PartyRoomScene::HelperName;
  };
  auto [first, second] = PartyHelper::getPlayingPartyFriends();
  giftChoice().setMemberNames(nameOf(first), nameOf(second));
  refresh();
  GlobalTab::instance().setEnable(true);
  partyRoom()->scriptRuntime->run(createPhoneCallScript());
}

void ChoicePartyRewardMode::exitMode() {
  // Only the drawing goes; the choice itself stays, as CompletePartyMode still has to read it.
  clearGifts();
}

// The presents.

void ChoicePartyRewardMode::clearGifts() {
  // gifts_ is null before the old container is taken apart, so a second call, or one before the
  // first refresh, does nothing.
  if (auto old = std::exchange(gifts_, nullptr)) {
    old->removeFromParent();
    old->dispose();
  }
}

void ChoicePartyRewardMode::refresh() {
  clearGifts();
  gifts_ = addChild(make<Container>());
  showCandidates();
  auto members = PartyHelper::getPlayingPartyFriends();
  for (int i : {0, 1}) {
    // The numbers are middles: addGiftButton takes off half of 80, which puts the two buttons at
    // 70 and 704.
    addGiftButton("member" + QString::number(i), i == 0 ? 110 : 744, giftChoice().getMemberItem(i),
                  members[i], [i](const Item& gift) { giftChoice().setMemberItem(i, gift); });
  }
  showBag();
}

void ChoicePartyRewardMode::showCandidates() {
  constexpr int Size = 70, MostStep = 90, MostWidth = 810;
  ChoicedPartyReward::Gifts free = giftChoice().choicableCandidatesWithNull();
  if (free.empty()) return;
  // Icons stand 90 apart until 810 is used up: 9 candidates still get 90, while 12 get 67.5 and
  // overlap a little, being 70 wide.
  double count = std::ssize(free), step = std::min<double>(MostStep, MostWidth / count);
  double x = RoomMiddle - (step * (count - 1) + Size) / 2;
  for (const Ref<Item> gift : free) {
    // A chosen present leaves an empty icon behind, so the others keep their places in the row.
    $(gift ? ItemIcon::create(gift, Size) : make<ItemIcon>(Ref<ItemInfo>(), Size))
        .name("candidate")
        .pos(std::exchange(x, x + step), 58)
        .addTo(gifts_);
  }
}

void ChoicePartyRewardMode::showBag() {
  constexpr int Step = 100;
  int size = std::clamp(PartyHelper::giftBagSize(), 1, ChoicedPartyReward::MaxBagSize);
  // With three slots the middles lie 100 left of the room's middle, on it and 100 right of it; a
  // single slot lies on it.
  double first = RoomMiddle - Step * (size - 1) / 2.;
  for (int i = 0; i < size; ++i) {
    // getViewerItem also creates the slot in the choice if it is missing, so drawing a larger bag
    // is what makes isFill count the new slot.
    addGiftButton("bag" + QString::number(i), first + Step * i, giftChoice().getViewerItem(i),
                  UserData::viewer(),
                  [i](const Item& gift) { giftChoice().setViewerItem(i, gift); });
  }
  btnAdd->setX(first + Step * (size - 1) + GiftButtonSize / 2. + 14);
  btnAdd->refreshTouchArea();
  btnAdd->setVisible(size < ChoicedPartyReward::MaxBagSize);
}

void ChoicePartyRewardMode::addGiftButton(const QString& name, double middle, const Ref<Item>& gift,
                                          const Ref<UserData>& receiver, Store store) {
  auto onChosen = [this, store = std::move(store)](const Value& chosen) {
    // A return from the selection without an object leaves the slot as it was.
    if (!chosen.isObject()) return;
    store(*chosen.toObject<Item>());
    refresh();
  };
  auto picture = gift ? Ref<Node>(ItemIcon::create(gift, GiftButtonSize))
                      : Ref<Node>(Art::make("party/room/parts.svg#emptyGift"));
  $btn(picture)
      .name(name)
      .pos(middle - GiftButtonSize / 2., 476)
      .onTouch(this,
               [this, receiver, onChosen] {
                 // The list is asked for at the touch, not at the drawing, and it lacks what the
                 // slots hold, this one's own present included.
                 Director::pushScene(make<SelectPartyGiftItemScene>(
                                         giftChoice().choicableCandidatesAsArray(), receiver),
                                     {}, {this, onChosen});
               })
      .addTo(gifts_);
}

// A larger bag.

void ChoicePartyRewardMode::onAdd() {
  if (!giftChoice().isEnableExpand()) {
    TamveloDialog::showAlert("", "これ以上、持ってかえれるおみやげの数を増やせません。");
    return;
  }
  int price = Master::versions()->expandGiftBagSizeCost;
  QString question =
      QString(
          "%1Kマネーでおみやげを持ってかえれる数を1個 増やしますか？\n数が増えるのは、今回のパーティーのみです。\n（所持Kマネー:%2K）")
          .arg(price)
          .arg(UserData::viewer()->kmoney);
  // The price shown is passed on, so the balance is checked against the sum the player has agreed
  // to.
  TamveloDialog::showQuestionDialog("確認", question).then(this, [this, price](bool yes) {
    if (yes) expandBag(price);
  });
}

void ChoicePartyRewardMode::expandBag(int price) {
  if (UserData::viewer()->kmoney < price) {
    OutOfKMoneyWindow::show(Director::runningScene(), price, RoomBgmLocator::bgm());
    return;
  }
  HandleFutureUtil::syncWithTransitErrorScene($party().expandGiftBagSize()).then(this, [this] {
    refresh();
    Toast::show("持ってかえれる数を1個 増やしました", 1);
  });
}

void ChoicePartyRewardMode::onComplete() {
  if (giftChoice().isFill()) return room()->changeMode(ModeHolder::get<CompletePartyMode>());
  TamveloDialog::showAlert("", "全員のおみやげを選んでください。");
}

// The result once more.

void ChoicePartyRewardMode::onPartyResult() {
  // PartyRoomLoadingScene loads no guests when the room opens with the choice of presents, so they
  // are fetched here when the result is asked for.
  if (!partyRoom()->guestCharas.empty()) return showResult();
  HandleFutureUtil::syncNormal(partyRoom()->loadGuests()).then(this, [this] {
    partyRoom()->createAndAddGuestChara(/*noAdd=*/true, /*autoScale=*/false);
    showResult();
  });
}

void ChoicePartyRewardMode::showResult() {
  Ref<PartyRoomScene> scene = partyRoom();
  scene->scriptRuntime->pause();
  // Added before the window, so that it dims the room and not the window.
  Ref<Node> dark = scene->addChild(TransparentTouchButton::createPane(0.6));
  scene
      ->addChild(make<PartyResultWindow>(scene->guestCharas, PartyHelper::getPartyGuests(),
                                         scene->partyNameLogo))
      ->sigClose.addOnce(this, [this, dark] {
        dark->removeFromParent();
        dark->dispose();
        partyRoom()->scriptRuntime->resume();
      });
}
