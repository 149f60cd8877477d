/*
 * Builds the page of one party name: title, number of times held, logo, and two tables made from
 * the name's condition and score. The title and the logo complement each other, as `title` writes
 * the name out just when there is no logo. The page unloads the logo when it is finalized.
 */
#include "scenes/party/top/PartyNameInfoScene.h"

#include "helper/party/PartyHelper.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/party/score/ConditionDisplayCreator.h"
#include "scenes/party/score/ScoreDisplayCreator.h"
#include "scenes/party/top/PartyNameListScene.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"

namespace {

class PartyNameInfoSceneView : public ViewOf<PartyNameInfoSceneView> {
 public:
  static constexpr auto File = "party/top/name_info.svg";
  Part<Text> tfTitle{this, "tfTitle"}, tfCount{this, "tfCount"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnPartyNameList{this, "btnPartyNameList"};
};

}  // namespace

void PartyNameInfoScene::initialize() {
  auto view = addChild(make<PartyNameInfoSceneView>());
  view->tfTitle->setText(title());
  view->tfCount->setText(
      QString("開催: %1回").arg(PartyHelper::currentEventData()->getPartyNameCount(info_->id)));
  // Ids start at 0 and show as id + 1. Id 8 is "No.9" and puts the logo at 92; id 9 is "No.10",
  // whose second digit needs the 107.
  if (logo_) $(logo_).scale(0.44).pos(info_->id + 1 < 10 ? 92 : 107, 18).addTo(this);

  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view->btnPartyNameList->setVisible(visibleListButton_);
  view->btnPartyNameList->sigTouch.add(this, [] {
    Director::pushScene(make<PartyNameListScene>(PartyEventInfoLocator::targetEventInfo()));
  });

  auto centreOn = [this](double x, const Ref<Node>& table) {
    // Rounded to whole pixels: a table 301 wide around 242 would start at 91.5 and is put at 92.
    table->setPosition(std::round(x - table->width() / 2), std::round(366 - table->height() / 2));
    addChild(table);
  };
  centreOn(242, ConditionDisplayCreator::createConditionDisplay(info_->condition));
  centreOn(714, ScoreDisplayCreator::createScoreDisplay(info_->score));
}

void PartyNameInfoScene::finalize() {
  if (logo_) logo_->unload();
}

QString PartyNameInfoScene::title() const {
  QString number = showId_ ? QString("No.%1 ").arg(info_->id + 1) : QString();
  // With a logo and without `showId_` the title is empty, since the picture bears the name.
  if (logo_) return number;
  return (showId_ ? number : "現在のパーティー: ") + info_->name;
}
