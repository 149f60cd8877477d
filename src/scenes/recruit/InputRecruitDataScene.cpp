/*
 * Lets the player change the four wishes of the shared draft, each through a list of choices
 * pushed on top. A choice is written straight into the draft and the texts are read from it again,
 * so the later pages see it without any handing over.
 */
#include "scenes/recruit/InputRecruitDataScene.h"

#include "scenes/common/SelectTextItemScene.h"
#include "scenes/recruit/RecruitWishesView.h"
#include "scenes/recruit/SendRecruitMessageScene.h"
#include "zel/core/Director.h"

namespace {

struct InputRecruitDataSceneView : RecruitWishesView<InputRecruitDataSceneView> {
  static constexpr auto File = "recruit/wishes.svg";
  Part<TmButton> bgBtnLevel{this, "bgBtnLevel"}, bgBtnPeriod{this, "bgBtnPeriod"},
      bgBtnNademawari{this, "bgBtnNademawari"}, bgBtnNum{this, "bgBtnNum"};
};

}  // namespace

void InputRecruitDataScene::initialize() {
  // He may have found friends since he wrote it.
  int& num = RecruitHelper::draft->num;
  // Must come before showWishes, which prints the number. A wish for 5 with room for 3 becomes 3;
  // with no room at all it becomes 1.
  if (int room = RecruitHelper::roomForFriends(); num > room) num = std::max(room, 1);
  auto view = addChild(make<InputRecruitDataSceneView>());
  view->showWishes();

  // Ties a row to one field of the draft through a member pointer. The choices are built at the
  // touch, not here, so the list of numbers follows the room for friends at that time.
  auto offer = [&](TmButton& row, const QString& title, ValueList (*choices)(),
                   int RecruitDraft::* wish) {
    auto take = [view, wish](const Value& chosen) {
      // An empty result leaves the wish as it is.
      if (chosen) (*RecruitHelper::draft).*wish = chosen["value"].toInt();
      view->showWishes();
    };
    row.sigTouch.add(this,
                     [=, this] { SelectTextItemScene::push(title, choices(), {this, take}); });
  };
  offer(*view->bgBtnLevel, "希望レベル", RecruitHelper::levelItems, &RecruitDraft::level);
  offer(*view->bgBtnNademawari, "希望なでまわり頻度", RecruitHelper::nademawariTimes,
        &RecruitDraft::strokeFrequency);
  offer(*view->bgBtnPeriod, "募集期限", RecruitHelper::periodTimes, &RecruitDraft::period);
  offer(*view->bgBtnNum, "募集人数", RecruitHelper::createNumLabels, &RecruitDraft::num);

  view->btnNext->sigTouch.add(this,
                              [] { Director::pushScene(classOf<SendRecruitMessageScene>()); });
  view->btnReturn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
