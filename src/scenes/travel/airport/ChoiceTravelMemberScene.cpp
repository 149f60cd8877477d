/*
 * Lets the player settle two companions on one shared record. It arrives as the scene's data, gets
 * default members, is passed to the picker for changes and goes back to the airport when this
 * scene is popped. The picker answers through the record too: when this scene becomes active
 * again, isChanged and lastIndex say whether and which slot to redraw.
 */
#include "scenes/travel/airport/ChoiceTravelMemberScene.h"

#include "helper/companion/CompanionChoice.h"
#include "helper/companion/CompanionDisplay.h"
#include "helper/player/DecoTutorialStatus.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/travel/airport/AirportRules.h"
#include "scenes/travel/airport/SelectTravelMemberScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class ChoiceTravelMemberSceneView : public ViewOf<ChoiceTravelMemberSceneView> {
 public:
  static constexpr auto File = "travel/choice_member.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnClose{this, "btnClose"}, btnSelect{this, "btnSelect"}, btnHint{this, "btnHint"};

  /// Each holds "tfLevel" and "tfName", and places for "face" and "hearts".
  TmButton& slot(int index) const { return index == 0 ? *slot1_ : *slot2_; }

 private:
  // The drawing counts the slots from 1, the code from 0.
  Part<TmButton> slot1_{this, "slot1"}, slot2_{this, "slot2"};
};

// Defined here because the header only declares the types that its references hold.
ChoiceTravelMemberScene::ChoiceTravelMemberScene() = default;
ChoiceTravelMemberScene::~ChoiceTravelMemberScene() = default;

void ChoiceTravelMemberScene::initialize() {
  record_ = data.toObject<ChoicedTravel>();
  view_ = addChild(make<ChoiceTravelMemberSceneView>());
  view_->tfTitle->setText("おでかけ：" + record_->info->name);
  view_->btnSelect->sigTouch.add(this, [this] { leave(record_); });
  // Null tells the airport that there will be no departure.
  view_->btnClose->sigTouch.add(this, [this] { leave(nullptr); });
  view_->btnHint->sigTouch.add(this, [] {
    TamveloDialog::showAlert(
        "",
        "おでかけは、ぽむる友2人と一緒に行くことができます。同行したぽむる友は、おみやげを持ってかえることができます。");
  });
  for (int slot : {0, 1}) view_->slot(slot).sigTouch.add(this, [=, this] { openPicker(slot); });
  sigSceneActive.add(this, [this] {
    // Reading the flag also clears it, so a return from the picker without a change redraws
    // nothing.
    if (std::exchange(record_->isChanged, false)) drawSlot(record_->lastIndex);
  });

  if (DecoTutorialStatus::notDoneFirstTravel()) {
    auto finger = addChild(make<TutorialFingerLeft>());
    finger->setRotation(-90);
    finger->setPosition(view_->btnSelect->x() + 260, view_->btnSelect->y() + 16);
  }
  choice_ = keep(make<CompanionChoice>(&AirportRules::qualifies, 2));
  // The members come later than the scene, so both slots are drawn from here and not in the lines
  // above.
  choice_->choiceDefaultMembers().then(this, [this](const CompanionChoice::Members& drawn) {
    record_->users = drawn;
    for (int slot : {0, 1}) drawSlot(slot);
  });
}

void ChoiceTravelMemberScene::leave(const Value& result) {
  // A second press while the scene is going must not pop again, which could take the airport away
  // as well.
  if (!std::exchange(isLeaving_, true)) Director::popScene(1, result);
}

void ChoiceTravelMemberScene::drawSlot(int slot) {
  // Null stands for a spare companion, shown without a level and under the spare name.
  const Ref<UserData>& user = record_->users[slot];
  TmButton& card = view_->slot(slot);
  card.find<Text>("tfLevel")->setText(user ? "LV " + QString::number(user->level) : "LV -");
  card.find<Text>("tfName")->setText(user ? user->userName : ChoicedTravel::SpareName);

  CompanionDisplay::showOnCard(card, user, 80);
}

void ChoiceTravelMemberScene::openPicker(int slot) {
  choice_->getCandidates().then(this, [this, slot](const CompanionChoice::Users& candidates) {
    // Set before the push, since the redraw on return goes by it.
    record_->lastIndex = slot;
    Director::pushScene(make<SelectTravelMemberScene>(record_, candidates));
  });
}
