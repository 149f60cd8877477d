/*
 * Lets the player pick his own clothes for a party and hands the choice on to the screen of
 * members. The ChoicedPartyMember that comes as data is shared, not rebuilt: each change is
 * written into it, and the next screen gets the same object. The clothes list returns its pick
 * through a callback, which goes the same way as the first clothes, through wear().
 */
#include "scenes/party/start/ChoicePartyClothesScene.h"

#include "helper/party/PartyEventUtil.h"
#include "platform/art/View.h"
#include "scenes/party/items/PartyItemRules.h"
#include "scenes/party/start/ChoicePartyMemberScene.h"
#include "scenes/party/start/ClothesDisplay.h"
#include "scenes/party/start/PartyClothesHelp.h"
#include "scenes/party/start/SelectPartyClothesScene.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class ChoicePartyClothesSceneView : public ViewOf<ChoicePartyClothesSceneView> {
 public:
  static constexpr auto File = "party/start/clothes.svg";
  Part<TmButton> selectClothes{this, "selectClothes"}, btnNext{this, "btnNext"},
      closeBtn{this, "closeBtn"}, btnHelp{this, "btnHelp"};
  Part<Container> clothes{this, "selectClothes.clothes"};
};

namespace {

// Picks what to show at first: the party clothes, or what the viewer wears if those are just the
// default. Whichever it is must exist, be allowed in the party room and not be locked; otherwise
// the default is taken.
Ref<ItemInfoClothes> firstPartyClothes() {
  Ref<ItemInfoClothes> none = ChoicedPartyMember::defaultClothes();
  Ref<ItemInfoClothes> clothes = UserData::partyClothes();
  if (clothes == none) clothes = UserData::viewer()->equipments.clothes();
  bool isUsable =
      clothes && PartyEventUtil::enableAtPartyRoom(*clothes) && !PartyItemRules::isLocked(*clothes);
  return isUsable ? clothes : none;
}

}  // namespace

ChoicePartyClothesScene::ChoicePartyClothesScene() = default;
ChoicePartyClothesScene::~ChoicePartyClothesScene() = default;

void ChoicePartyClothesScene::initialize() {
  choice_ = data.toObject<ChoicedPartyMember>();
  view_ = addChild(make<ChoicePartyClothesSceneView>());
  wear(firstPartyClothes());

  view_->selectClothes->sigTouch.add(this, &ChoicePartyClothesScene::onTouchClothes);
  view_->btnNext->sigTouch.add(
      this, [this] { Director::pushScene(classOf<ChoicePartyMemberScene>(), choice_); });
  view_->btnHelp->sigTouch.add(this, [this] { showPartyClothesHelp(*this); });
  // Two nulls tell the receiver that no party has begun.
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(1, nullptr, nullptr); });
}

// Keeps the stored choice and the picture in step, so clothes should be changed through here
// alone.
void ChoicePartyClothesScene::wear(const Ref<ItemInfoClothes>& clothes) {
  choice_->selfClothes = clothes;
  ClothesDisplay::put(*view_->clothes, clothes, ClothesDisplay::Own);
}

void ChoicePartyClothesScene::onTouchClothes() {
  auto onChosen = [this](const Value& clothes) {
    // The list pops nothing when it is closed without a choice, and the present clothes then stay.
    if (clothes) wear(clothes.toObject<ItemInfoClothes>());
  };
  Director::pushScene(make<SelectPartyClothesScene>(choice_->selfClothes), {}, {this, onChosen});
}
