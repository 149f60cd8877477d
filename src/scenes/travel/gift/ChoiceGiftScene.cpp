/*
 * Lets the player share out the outing's finds between his own bag and the two companions. The
 * picks live in `ChoicedGift`, and the slots and the row of candidates are drawn from it, so a
 * pick is recorded there before the row is refreshed. A tap on a slot opens the picker, and its
 * answer comes back to the slot's `take` callback. The scene ends by sending the picks, by drawing
 * new candidates after a video, or by going home when the errand is no longer the one it began
 * with.
 */
#include "scenes/travel/gift/ChoiceGiftScene.h"

#include "helper/item/ItemUtil.h"
#include "helper/player/DecoTutorialStatus.h"
#include "model/Master.h"
#include "platform/art/Art.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/room/Chara.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/TravelRoomContainer.h"
#include "scenes/travel/ChoicedGift.h"
#include "scenes/travel/TravelMiniKurage.h"
#include "scenes/travel/TravelVideoOfferTask.h"
#include "scenes/travel/gift/SelectGiftItemScene.h"
#include "scenes/travel/outing/MailButton.h"
#include "scenes/travel/outing/TravelParams.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/TravelScripts.h"
#include "service/UserDataService.h"
#include "service/activity/TravelService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/KurageExplain.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/item/ItemIconButton.h"
#include "ui/toast/Toast.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

class ChoiceGifSceneView : public ViewOf<ChoiceGifSceneView> {
 public:
  static constexpr auto File = "travel/choice_gift.svg";

  Part<TmButton> btnAdd{this, "btnAdd"}, btnComplete{this, "btnComplete"};
  Part<Text> tfName1{this, "tfName1"}, tfName2{this, "tfName2"};
};

namespace {

constexpr int CandidateSize = 60, SlotSize = 80;
constexpr double SlotY = 442, SlotStep = 100;
/// The middle of the creature's column, and of its two companions'.
constexpr std::array<double, 3> ColumnX{427, 132, 722};

}  // namespace

ChoiceGiftScene::ChoiceGiftScene() = default;
ChoiceGiftScene::~ChoiceGiftScene() = default;

void ChoiceGiftScene::initialize() {
  TravelSceneBase::initialize();
  // The destination and the end date together mark this outing. `followOtherDevices` compares them
  // with the player's current errand later.
  errand_ = {.travelInfoId = params->travel->id, .end = UserData::viewer()->travel.endDate};
  // This comes before anything is built, because the candidates and the slots read their contents
  // from `ChoicedGift`.
  ChoicedGift::instance().followRecord();
  ChoicedGift::instance().setMemberNames(params->members[0]->userName,
                                         params->members[1]->userName);
  view_ = ui->addChild(make<ChoiceGifSceneView>());
  view_->btnAdd->sigTouch.add(this, &ChoiceGiftScene::onAdd);
  view_->btnComplete->sigTouch.add(this, &ChoiceGiftScene::onComplete);

  placeCharas();
  addCandidates();
  addMemberButtons();
  refreshViewerButtons();
  scriptRuntime->run(TravelScripts::createWaitingChoicingGift());

  // The slots must exist by now, since the finger looks at the player's first one and at both of
  // the companions'.
  if (DecoTutorialStatus::notDoneFirstTravel()) {
    explainFirstChoice();
  } else {
    auto mail = make<MailButton>();
    mail->setPosition(20, 28);
    ScreenResolutionUtil::keepToEdge(*mail, -1);
    if (margin() > 15) mail->setScale(1 / 0.9);
    ui->addChild(mail);
  }
  sigSceneActive.addOnce(this, [this] {
    if (UserData::viewer()->isAvailableReplaceGift()) showShuffleKurage();
  });
  sigSceneActive.add(this, &ChoiceGiftScene::followOtherDevices);  // also after a video in vain
  $userData().sigCatchUp.add(this, &ChoiceGiftScene::followOtherDevices);
}

// The same errand may still have got a bigger bag, so the slots are brought up to date. With
// another errand the scene is out of date and goes home, but not while it is covered, as the check
// runs again when it becomes active. It doesn't do so during completion either, since that ends
// the errand itself and has its own way home.
void ChoiceGiftScene::followOtherDevices() {
  if (UserData::viewer()->errand() == errand_) return refreshViewerButtons();
  if (isActive() && !isCompleting_) TransitSceneUtil::transitHome();
}

void ChoiceGiftScene::placeCharas() {
  for (const Ref<Chara>& chara : room->getCharas()) {
    // The columns are in the screen's measure and the characters stand in the scaled room, hence
    // the division. The ids 0, 1 and 2 pick the column, and `at` throws for any other.
    chara->setPosition(ColumnX.at(chara->id) / LayoutConst::ROOM_OBJECT_SCALE, 246);
  }
}

// The things, and the places for them.

void ChoiceGiftScene::addCandidates() {
  auto free = ChoicedGift::instance().choicableCandidatesWithNull();
  // More than the usual six move closer together.
  double step = std::min(CandidateSize + 12.0, 372.0 / std::max<double>(free.size() - 1.0, 1));
  double x = ColumnX[0] - (step * (std::ssize(free) - 1) + CandidateSize) / 2;
  for (const auto& info : free) {
    candidates_.push_back(view_->addChild(make<ItemIcon>(info, CandidateSize)));
    candidates_.back()->setPosition(std::exchange(x, x + step), 48);
  }
}

// Icons are matched to things by position, so the list must keep its order and may not become
// shorter than it was in `addCandidates`. Only icons whose thing differs are replaced.
void ChoiceGiftScene::refreshCandidates() {
  auto free = ChoicedGift::instance().choicableCandidatesWithNull();
  for (size_t i = 0; i < candidates_.size(); ++i) {
    if (candidates_[i]->itemInfo() != free.at(i)) candidates_[i]->replaceItem(free[i]);
  }
}

void ChoiceGiftScene::addMemberButtons() {
  for (int i : {0, 1}) {
    const Ref<UserData>& member = params->members[i];
    (i == 0 ? view_->tfName1 : view_->tfName2)->setText(member->userName);
    memberButtons_.push_back(
        addSlot(QString("btnMember%1").arg(i + 1), ChoicedGift::instance().getMemberItem(i), member,
                [i](const ItemInfo& info) { ChoicedGift::instance().setMemberItem(i, info); }));
    // `ColumnX` starts with the player's own column, so companion 0 uses entry 1, and the slot's
    // left edge is 132 - 40 = 92.
    memberButtons_.back()->setPosition(ColumnX[i + 1] - SlotSize / 2, SlotY);
  }
}

// May be called again and again: it adds only the slots that are missing and leaves the others
// with their contents. The size is held between 1 and `MaxBagSize`, so there is at least one slot
// for the finger to point at.
void ChoiceGiftScene::refreshViewerButtons() {
  int size = std::clamp(UserData::viewer()->travel.giftBagSize, 1, MaxBagSize);
  for (int i = static_cast<int>(viewerButtons_.size()); i < size; ++i) {
    viewerButtons_.push_back(
        addSlot(QString("btnOwn%1").arg(i + 1), ChoicedGift::instance().getViewerItem(i),
                UserData::viewer(),
                [i](const ItemInfo& info) { ChoicedGift::instance().setViewerItem(i, info); }));
  }
  // Centres the row on the player's column. One slot stands at 387, and three stand at 287, 387
  // and 487. The loop leaves `x` one step past the last slot, which is where the button for adding
  // goes.
  double x = ColumnX[0] - (SlotStep * (size - 1) + SlotSize) / 2;
  for (const auto& button : viewerButtons_) {
    button->setPosition(std::exchange(x, x + SlotStep), SlotY);
    // Slots that were there before have moved, so their touch areas must follow.
    if (isOnStage()) button->refreshTouchArea();
  }
  view_->btnAdd->setX(x - 6);
  view_->btnAdd->setVisible(size < MaxBagSize && !DecoTutorialStatus::notDoneFirstTravel());
}

Ref<ItemIconButton> ChoiceGiftScene::addSlot(const QString& name, const Ref<ItemInfo>& held,
                                             const Ref<UserData>& receiver,
                                             std::function<void(const ItemInfo&)> record) {
  auto slot = view_->addChild(make<ItemIconButton>(held, SlotSize));
  slot->setName(name);
  Ref<Node> hint = slot->icon()->addChild(Art::make<Node>("travel/parts.svg#slotHint"));
  hint->setVisible(!held);

  // The slot keeps this callback in its own signal, so it holds bare pointers to the slot and the
  // hint. A `Ref` to the slot would be a cycle that keeps it alive forever.
  auto take = [this, slot = slot.get(), hint = hint.get(), record](const Value& picked) {
    // Null means that the picker was closed without a choice, and the slot keeps what it had.
    if (!picked) return;
    auto info = picked.toObject<ItemInfo>();
    hint->setVisible(false);
    slot->replaceItem(info);
    // The order matters: `refreshCandidates` reads the picks that `record` has just stored, and
    // `refreshFinger` looks at the thing now in the slot.
    record(*info);
    refreshCandidates();
    refreshFinger();
  };
  slot->sigTouch.add(this, [this, receiver, take] {
    // The list is made at the tap, so it takes account of what the other slots have been given by
    // then.
    auto free = ItemUtil::itemInfoToItem(ChoicedGift::instance().choicableCandidatesAsArray());
    Director::pushScene(make<SelectGiftItemScene>(free, receiver), {}, {this, take});
  });
  return slot;
}

// The first outing.

void ChoiceGiftScene::explainFirstChoice() {
  auto point = [this] {
    finger_ = ui->addChild(make<TutorialFingerLeft>());
    finger_->setName("finger");
    refreshFinger();
  };
  // The flag is static and kept per player, so someone who comes back to this scene gets the
  // finger without the talk.
  if (*alreadyExplain) return point();

  // Touch stays off through the waiting script and the explanation. The flag is set only once the
  // pages are done, so a talk that was cut short is given again.
  TouchGuard::of(this).enableTouchArea(false);
  scriptRuntime->sigComplete.addOnce(this, [this, point] {
    QStringList pages{
        UserData::viewer()->pomulName +
            "クンは、\nおでかけをすると、\nキミのために、\nおみやげを持って\n帰ってきてくれるよ。",
        "見つけてくる\nおみやげ候補は6個。\n\nどれを持って帰ってくるかはキミに選んでもらうことに\nなるよ。フフフ…",
        "さらに一緒におでかけをしたぽむる友の2人にも、\nおみやげをあげることが\nできるから、そちらも\nちゃんと選ぶんだよ。"};
    KurageExplain::simpleShow(Ref(this), pages, 0).then(this, [this, point] {
      *alreadyExplain = true;
      TouchGuard::of(this).release();
      point();
    });
  });
}

// Points at the first empty slot, the player's before the companions', and at the button for
// completing when all three are filled. The turn by -90 is not taken back, which holds because
// `take` can swap a slot's thing but can't empty the slot.
void ChoiceGiftScene::refreshFinger() {
  if (!finger_) return;
  for (const auto& slot : {viewerButtons_[0], memberButtons_[0], memberButtons_[1]}) {
    if (!slot->itemInfo()) return finger_->setPosition(slot->x() + 66, slot->y() + 44);
  }
  finger_->setRotation(-90);
  finger_->setPosition(view_->btnComplete->x() + 196, view_->btnComplete->y() + 14);
}

// The buttons.

void ChoiceGiftScene::onAdd() {
  // The button is hidden at the full size, but the bag is checked here again, since it may have
  // grown since the buttons were last refreshed.
  if (UserData::viewer()->travel.giftBagSize >= MaxBagSize) {
    TamveloDialog::showAlert("", "これ以上、おみやげを持ってかえれる数を増やせません。");
    return;
  }
  int price = Master::versions()->expandGiftBagSizeCost;
  QString question =
      QString(
          "%1Kマネーでおみやげを持ってかえれる数を1個 増やしますか？\n数が増えるのは、今回のおでかけのみです。\n（所持Kマネー:%2K）")
          .arg(price)
          .arg(UserData::viewer()->kmoney);
  TamveloDialog::showQuestionDialog("確認", question).then(this, [this, price](bool yes) {
    if (!yes) return;
    // The money is read after the answer, while the price is the one that the question named.
    if (UserData::viewer()->kmoney >= price) return expandBag();
    OutOfKMoneyWindow::show(Ref(this), price, RoomBgmLocator::bgm());
  });
}

void ChoiceGiftScene::expandBag() {
  HandleFutureUtil::syncWithTransitErrorScene($travel().expandGiftBagSize()).then(this, [this] {
    // The new slot comes from the player's `giftBagSize`, so this has to wait for the call to
    // succeed.
    refreshViewerButtons();
    Toast::show("持ってかえれる数を1個 増やしました", 1);
  });
}

void ChoiceGiftScene::onComplete() {
  const ChoicedGift& choice = ChoicedGift::instance();
  // Beyond telling the player, this check protects the lines below, which read the id of each pick
  // without testing for null.
  if (!choice.isFill()) {
    TamveloDialog::showAlert("", "全員のおみやげを選んでください。");
    return;
  }
  // Set before the call, because the errand may change while it runs, and `followOtherDevices`
  // must not act on that.
  isCompleting_ = true;
  std::vector<int> own;
  for (const auto& info : choice.getViewerItems()) own.push_back(info->id);
  auto call =
      $travel().completeTravel(own, choice.getMemberItem(0)->id, choice.getMemberItem(1)->id);
  // Tied to the service and not to the scene, so that the script for the return gets its changes
  // even if the scene is gone by then.
  call.then(&$travel(), [](const Ref<ChangeValues>& changes) {
    *TravelScripts::needRunReturnScript = true;
    TravelScripts::changeValues() = changes;
  });
  HandleFutureUtil::syncWithTransitErrorScene(call).then(this,
                                                         [] { TransitSceneUtil::transitHome(); });
}

// Other things to choose from, for a video.

void ChoiceGiftScene::showShuffleKurage() {
  kurage_ = ui->addChild(make<ShuffleMiniKurage>());
  kurage_->slideIn({LayoutConst::MAIN_SCREEN_WIDTH, 12}, LayoutConst::MAIN_SCREEN_WIDTH - 168);
  kurage_->sigTouch.add(this, &ChoiceGiftScene::offerShuffle);
}

void ChoiceGiftScene::offerShuffle() {
  kurage_->sleep();
  scriptRuntime->pause();
  auto offer = make<AdVideoGiftShuffleTask>(*this);
  // The callback holds the task itself, because `claim` is called on it after the video.
  offer->start().then(this, [this, offer](const Value& isRewarded) {
    if (!isRewarded.toFlag()) {
      kurage_->wakeup();
      return scriptRuntime->resume();
    }
    kurage_->slideOut(ScreenResolutionUtil::getStageScreenRect().right());
    auto chooseAnew = [] {
      // The new candidates replace the old choice before the way home, which leads back here as
      // long as the outing isn't completed. The scene is then built anew from them.
      ChoicedGift::instance().reset(UserData::viewer()->travel.giftCandidateItems());
      TransitSceneUtil::transitHome();
    };
    // If the claim fails, only the script goes on. The creature has slid out already and isn't
    // called back.
    HandleFutureUtil::syncNormal(offer->claim().withoutValue()).then(this, chooseAnew, [this] {
      scriptRuntime->resume();
    });
  });
}
