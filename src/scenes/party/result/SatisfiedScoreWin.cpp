/*
 * Shows how a guest's score adds up, on a layer above the scene with a dark pane that closes it.
 * show builds the layer and returns a future, and fill writes the partial scores, tags two of them
 * with their parameters and sets a picture beside each grade.
 */
#include "scenes/party/result/SatisfiedScoreWin.h"

#include "helper/party/PartyEventUtil.h"
#include "scenes/party/result/SatisfiedSpriteCreator.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "zel/core/Director.h"
#include "zel/core/Scene.h"
#include "zel/display/TransparentTouchButton.h"

Future<> SatisfiedScoreWin::show(const QString& partyName, const Ref<PartyGuest>& guest) {
  auto layer = make<Container>();
  auto dark = layer->addChild(TransparentTouchButton::createPane(0.9));
  $(make<SatisfiedScoreWin>()).pos(230, 95).addTo(layer)->fill(partyName, *guest);
  Director::topLayerSprite()->addChild(layer);

  Completer<> closed;
  // The layer owns this callback, so the callback holds a bare pointer to it; a Ref would make a
  // cycle. The local Ref keeps the layer alive while it is being removed and disposed of.
  dark->sigTouch.add(layer.get(), [closed, shown = layer.get()] {
    Ref<Container> leaving(shown);
    leaving->removeFromParent();
    leaving->dispose();
    closed.complete();
  });
  return closed.future();
}

void SatisfiedScoreWin::fill(const QString& partyName, const PartyGuest& guest) {
  auto points = [](int score) { return QString::number(score) + "点"; };
  tfBase->setText(points(guest.baseScore));
  tfRoomPoint->setText(points(guest.themePointScore));
  tfParameter->setText(points(guest.parameterScore));
  tfPartyName->setText(points(guest.partyNameScore));
  tfSum->setText(points(guest.satisfiedScore));
  labelPartyName->setText(partyName);

  auto tagBefore = [this](const Text& score, const QString& key) {
    // An unknown guest or an empty key leaves the score without a tag.
    if (key.isEmpty()) return;
    $(ItemParameterDisplay::createKeyOnly(key)).pos(score.x() - 120, score.y()).addTo(this);
  };
  Ref<GuestInfo> info = GuestInfo::getGuestById(guest.guestId);
  tagBefore(*tfParameter, info ? info->paramKey : QString());
  tagBefore(*tfRoomPoint, PartyEventUtil::targetEventParam());

  for (int grade = 0; grade <= 5; ++grade) {
    auto place = find<Container>(grade == 0 ? QString("fuman") : QString("grade%1").arg(grade));
    place->addChild(SatisfiedSpriteCreator::create(grade));
  }
  // A guest with a minimum grade can't be dissatisfied, so grade 0 disappears and grade 1 takes
  // over its place, starting from 0 points. An unknown guest keeps all six grades.
  if (!info || info->minSatisfied == 0) return;
  tfScore0->setVisible(false);
  fuman->setVisible(false);
  tfScore1->setText("0点〜");
  tfScore1->setX(tfScore0->x());
}
