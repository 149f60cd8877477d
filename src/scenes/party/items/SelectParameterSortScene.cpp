/*
 * Offers the given sorts as buttons, each labelled with its parameter, and closes with the chosen
 * one as its result, or with null from the close button. Parameters that the player's party level
 * hasn't reached are covered by a note with the level they need. The player's own level is shown
 * beside them through EventLevelComponent.
 */
#include "scenes/party/items/SelectParameterSortScene.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "scenes/party/items/PartyItemRules.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "ui/party/EventLevelComponent.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"

namespace {

class SelectParameterSortSceneView : public ViewOf<SelectParameterSortSceneView> {
 public:
  static constexpr auto File = "party/items/sort.svg";
  static constexpr int Choices = 15;
  Part<TmButton> btnClose{this, "btnClose"};
  Part<Text> tfTitle{this, "tfTitle"};
  Part<CachedTextField> ctfLabelLevel{this, "level.ctfLabelLevel"},
      ctfLevel{this, "level.ctfLevel"}, ctfLevelMeter{this, "level.ctfLevelMeter"};
  Part<Meter> meterLevel{this, "level.meterLevel"};

  // The names count from 1, so index 0 is btn1 and index 14 is btn15.
  Ref<TmButton> choice(int index) { return find<TmButton>("btn" + QString::number(index + 1)); }

  void lock(TmButton& button, int level) {
    button.setEnabled(false);
    // The overlay is a child of the view but takes the button's position, which fits only while
    // both are measured from the same origin.
    auto overlay = $(Art::make("party/items/parts.svg#UnlockDisplayOverParameterSortButton"))
                       .pos(button.x(), button.y())
                       .addTo(this);
    overlay->find<Text>("tfText")->setText(QString("レベル%1で使用可能").arg(level));
  }
};

}  // namespace

SelectParameterSortScene::SelectParameterSortScene(QString title, Sort::List sorts)
    : title_(std::move(title)), sorts_(std::move(sorts)) {}

SelectParameterSortScene::~SelectParameterSortScene() = default;

void SelectParameterSortScene::initialize() {
  auto view = addChild(make<SelectParameterSortSceneView>());
  view->tfTitle->setText(title_);
  view->btnClose->sigTouch.addOnce(this, [] { Director::popScene(1, nullptr); });
  view->ctfLabelLevel->setValue(PartyItemRules::levelName());
  levelComponent = keep(make<EventLevelComponent>(
      *this, LevelComponent::Parts{view->ctfLevel, view->ctfLevelMeter, view->meterLevel}));

  for (int i = 0; i < SelectParameterSortSceneView::Choices; ++i) {
    Ref<TmButton> button = view->choice(i);
    // With 6 sorts, btn7 to btn15 are hidden. A sixteenth sort would have no button.
    button->setVisible(i < std::ssize(sorts_));
    if (!button->visible()) continue;
    // The sort's data is the parameter's key, which gives both the label and the unlock level.
    const QString& key = sorts_[i]->data;
    button->find<Text>("tfText")->setText("が高い");
    $(ItemParameterDisplay::createKeyOnly(key)).pos(45, 17).addTo(button);
    button->sigTouch.addOnce(this, [this, i] { Director::popScene(1, sorts_[i]); });
    int level = PartyEventUtil::getParameterUnlockLevel(key);
    // At party level 3 a parameter of level 3 can be chosen, while one of level 4 is disabled and
    // covered, though its handler is already attached.
    if (level > PartyHelper::currentPartyLevel()) view->lock(*button, level);
  }
}
