#include "scenes/travel/airport/SelectTravelMemberScene.h"

#include "helper/player/ProfileImageHelper.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "model/FlagId.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/travel/airport/AirportRules.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/ProfileImageSprite.h"
#include "ui/status/FavoComponentCreator.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class SelectTravelMemberSceneView : public ViewOf<SelectTravelMemberSceneView> {
 public:
  static constexpr auto File = "travel/select_member.svg";
  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnClose{this, "btnClose"};
};

constexpr auto TravelMemberLayout = R"(
  <list id="members" gapV="10" gapH="16" background="#FFFFFF,#FFFFFF,#FFFAEE" colour="#EBD5B0">
    <frame>
      <image id="face" scale="false">80,80</image>
      <label id="name" x="100" y="4" width="620" alignH="fill"><font color="#524027" size="28"/></label>
      <label id="wishes" x="100" y="46" width="800" alignH="fill" autosize="true">
        <font color="#E0502C" size="21"/></label>
      <image id="hearts" x="770" y="8" scale="false">140,30</image>
    </frame>
  </list>)";

}  // namespace

SelectTravelMemberScene::SelectTravelMemberScene(Ref<ChoicedTravel> record,
                                                 std::vector<Ref<UserData>> candidates)
    : record_(std::move(record)), users_(std::move(candidates)) {
  std::erase_if(users_, [this](const auto& user) {
    return !user || std::ranges::count(record_->users, user) > 0;
  });
}

SelectTravelMemberScene::~SelectTravelMemberScene() = default;

void SelectTravelMemberScene::initialize() {
  addChild(Art::make<Node>("travel/parts.svg#whitePage"));
  listContainer_ = addChildWithMouseEnabled(make<Container>());
  listContainer_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  auto view = addChild(make<SelectTravelMemberSceneView>());
  view->tfTitle->setText(
      QString("%1人めのおでかけ同行者を選んでください").arg(record_->lastIndex + 1));
  view->btnClose->sigTouch.add(this, &SelectTravelMemberScene::leave);

  TouchGuard::enableMouseEventWhileActive(this);
  sigAddedToStage().addOnce(this, &SelectTravelMemberScene::buildList);
  sigSceneActive.add(this, [this] {
    if (!users_.empty()) return;
    TamveloDialog::showAlert("", "選択できる同行者候補がいません。")
        .then(this, &SelectTravelMemberScene::leave);
  });
}

void SelectTravelMemberScene::finalize() {
  if (list_ && !list_->isDestroyed()) UI::clear();
}

void SelectTravelMemberScene::buildList() {
  UI::create(listContainer_, TravelMemberLayout, LayoutConst::SCREEN_WIDTH,
             LayoutConst::MAIN_SCREEN_HEIGHT - 80);
  list_ = UI::findViewById<UIList>("members");
  ValueList rows;
  for (const auto& user : users_) {
    rows.emplace_back(ValueMap{{"name", user->userName},
                               {"wishes", AirportRules::wishedGiftsText(user, *record_->info)}});
  }
  list_->setData(std::move(rows));
  list_->sigClicked().add(this, [this] { choose(users_.at(list_->index())); });
  delay(this, 0.1, &SelectTravelMemberScene::addPictures);
}

void SelectTravelMemberScene::addPictures() {
  for (int row = 0; row < std::ssize(users_); ++row) {
    const Ref<UserData>& user = users_[row];
    list_->findViewById<UIImage>("face", row)
        ->setImage(ProfileImageHelper::createProfileImage(
            user->personId, 80, {.friendMark = UserData::viewer()->isFriend(user->id)}));
    list_->findViewById<UIImage>("hearts", row)->setImage(FavoComponentCreator::create(user));
  }
}

void SelectTravelMemberScene::choose(const Ref<UserData>& user) {
  if (user->level < AirportRules::CompanionLevel) {
    TamveloDialog::showAlert("", "レベル9未満のユーザーは、おでかけできません。");
  } else if (!user->flags.get(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END)) {
    TamveloDialog::showAlert("", "選択したユーザーは、まだおでかけできません。");
  } else {
    record_->users.at(record_->lastIndex) = user;
    record_->isChanged = true;
    leave();
  }
}

void SelectTravelMemberScene::leave() {
  if (!std::exchange(isLeaving_, true)) Director::popScene();
}
