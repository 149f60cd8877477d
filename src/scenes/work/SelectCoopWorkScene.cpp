/*
 * Fills the two places of a shared `ChoicedWork` and hands it on when the player sets out.
 * `choice_` supplies the first members and the candidates. A tap on a place pushes the picker,
 * which writes into the same record, and this screen redraws that place when it becomes active
 * again. Which badge counts is settled on opening and decides how many companions are asked for.
 */
#include "scenes/work/SelectCoopWorkScene.h"

#include "helper/companion/CompanionChoice.h"
#include "helper/companion/CompanionDisplay.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/work/ChoicedWork.h"
#include "scenes/work/SelectMemberScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIcon.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class SelectCoopWorkSceneView : public ViewOf<SelectCoopWorkSceneView> {
 public:
  static constexpr auto File = "work/companions.svg";

  TmButton& slot(int index) const { return index == 0 ? *userSelect1 : *userSelect2; }

  /// Without a user it shows the spare creature, which has that name.
  void showUser(int index, const Ref<UserData>& user, const QString& name) {
    TmButton& panel = slot(index);
    panel.find<Text>("tfLevel")->setText("LV " + (user ? QString::number(user->level) : "-"));
    panel.find<Text>("tfUserName")->setText(name);
    CompanionDisplay::showOnCard(panel, user, 80);
  }

  Part<TmButton> userSelect1{this, "userSelect1"}, userSelect2{this, "userSelect2"},
      btnSelect{this, "btnSelect"}, btnClose{this, "btnClose"}, btnHint{this, "btnHint"};
  Part<Text> tfTitle{this, "tfTitle"}, tfMessage{this, "tfMessage"}, tfKind{this, "tfKind"};
  Part<Container> badgePlace{this, "badgePlace"};
};

namespace {

// Level 3 is just enough. The two special kinds of creature are out at any level.
bool canWorkAlong(const UserData& user) {
  return !user.isTekipomul() && !user.isKuragepomul() && user.level >= 3;
}

}  // namespace

SelectCoopWorkScene::SelectCoopWorkScene(Ref<ChoicedWork> choicedWork)
    : choicedWork_(std::move(choicedWork)) {}

SelectCoopWorkScene::~SelectCoopWorkScene() = default;

void SelectCoopWorkScene::initialize() {
  const UserData& player = *UserData::viewer();
  // A running friend badge takes precedence: with both badges, two companions are asked for and
  // the petit one isn't counted as in effect.
  isInEffectPetitBadge_ = !player.isEnableFriendBadge() && player.enablePetitFriendBadge;
  choice_ = keep(make<CompanionChoice>(canWorkAlong, isInEffectPetitBadge_ ? 1 : 2));

  view_ = addChild(make<SelectCoopWorkSceneView>());
  view_->tfTitle->setText("バイト：" + choicedWork_->info->name);
  int badgeId = ItemInfoFushigi::ID_FRIEND_BADGE;
  // The petit badge brings one companion, so the second panel takes no taps and loses its hint on
  // how to change.
  if (isInEffectPetitBadge_) {
    badgeId = ItemInfoFushigi::ID_PETIT_FRIEND_BADGE;
    view_->userSelect2->disabledBrightness = 0.75;
    view_->userSelect2->setEnabled(false);
    view_->userSelect2->find("tfHowToChange")->setVisible(false);
    view_->tfKind->setText("プチ協力バイト");
    view_->tfMessage->setText("連れていくぽむる友を1人選びましょう");
  }
  view_->badgePlace->addChild(
      make<ItemIcon>(Master::getItemInfoById(badgeId), 96, ItemIconOptions{.noBg = true}));

  for (int slot : {0, 1}) view_->slot(slot).sigTouch.add(this, [this, slot] { replaceUser(slot); });
  view_->btnHint->sigTouch.add(this, &SelectCoopWorkScene::showHint);
  view_->btnClose->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnSelect->sigTouch.addOnce(this, &SelectCoopWorkScene::setOut);
  // The default members are asked for once. Doing so at each return from the picker would
  // overwrite what the player has picked there.
  sigSceneActive.addOnce(this, &SelectCoopWorkScene::choiceDefaultMembers);
  sigSceneActive.add(this, [this] {
    // The flag is read and cleared in one go, so a pick is drawn once, and coming back without one
    // redraws nothing.
    if (std::exchange(choicedWork_->isChanged, false)) refreshUser(choicedWork_->lastIndex);
  });
}

void SelectCoopWorkScene::choiceDefaultMembers() {
  choice_->choiceDefaultMembers().then(this, [this](const CompanionChoice::Members& members) {
    choicedWork_->users = members;
    refreshUser(0);
    refreshUser(1);
  });
}

void SelectCoopWorkScene::refreshUser(int slot) {
  // For an empty place the user is null while the name is the spare creature's, which is the pair
  // that `showUser` expects.
  view_->showUser(slot, choicedWork_->users[slot], choicedWork_->getUserNames()[slot]);
}

void SelectCoopWorkScene::replaceUser(int slot) {
  choice_->getCandidates().then(this, [this, slot](const CompanionChoice::Users& candidates) {
    // Set when the candidates have arrived, right before the picker opens, because the picker
    // takes its title and its target from it.
    choicedWork_->lastIndex = slot;
    Director::pushScene(make<SelectMemberScene>(choicedWork_, candidates));
  });
}

/// Who has lost his badge meanwhile may not want to go for a third of the pay.
void SelectCoopWorkScene::setOut() {
  // The friend badge runs out with time, so it is asked about again here; for the petit one the
  // answer from the opening stands. Without a badge the player goes back one screen and no choice
  // is handed over.
  if (isInEffectPetitBadge_ || UserData::viewer()->isEnableFriendBadge()) {
    return Director::popScene(Director::numStackScenes(), choicedWork_);
  }
  TamveloDialog::showAlert("", "友情バッジの効果がきれました。").then(this, [] {
    Director::popScene();
  });
}

void SelectCoopWorkScene::showHint() {
  TamveloDialog::showAlert(
      "ヒント",
      isInEffectPetitBadge_
          ? "プチ協力バイトは、ぽむる友1人と一緒に行うバイトです。バイト代は通常の1.5倍になり、バイト回数も2回プラスされます。また友情ポイントをゲットすることもできます。"
          : "協力バイトは、ぽむる友2人と一緒に行うバイトです。バイト代は通常の3倍になり、バイト回数も3回プラスされます。また友情ポイントをゲットすることもできます。")
      .then(this, [] {
        TamveloDialog::showAlert(
            "ヒント",
            "協力してくれたぽむる友も「おだちん」として少しバイト代と友情ポイントががもらえます。なお、ぽむる友の「つかれ」は増えません。");
      });
}
