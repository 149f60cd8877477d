/*
 * Fills the window from the values that a party has changed: the total gained, a row for each of
 * up to three guests, and the level meter. The meter is set to the state before the gain, so that
 * the caller can then run levelComponent up from there.
 */
#include "scenes/party/result/EventLevelWindow.h"

#include "helper/party/GuestHelper.h"
#include "helper/party/PartyHelper.h"
#include "scenes/party/items/PartyItemRules.h"
#include "scenes/party/result/SatisfiedSpriteCreator.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/display/Layouter.h"

void EventLevelWindow::fill(Scene& scene, const ChangeValues& change,
                            const std::vector<Ref<Guest>>& guests,
                            const std::vector<int>& satisfied) {
  ctfLabelLevel->setValue(PartyItemRules::levelName());
  labelGotExp->setText("獲得した" + PartyItemRules::levelName() + "経験値");
  tfSumExp->setText(QString::number(change.partyEventExp.add));
  for (int row = 0; row < 3 && row < std::ssize(guests); ++row) {
    // A null guest leaves his row as drawn, without moving the others up. A missing grade becomes
    // -1, which shows neither a rate nor a grade.
    if (guests[row])
      showGuest(row, *guests[row], row < std::ssize(satisfied) ? satisfied[row] : -1);
  }

  LevelComponent::Start start;
  if (change.partyEventExp.isChanged()) start.value = change.partyEventExp.prev;
  if (const ChangeValue& rise = change.partyEventLevel; rise.isChanged()) {
    // A rise from 0 to 1 starts at level 1, while one from 2 to 3 starts at 2. The goal is then
    // the need of that starting level, not of the new one.
    start.level = rise.current >= 2 ? rise.prev : 1;
    if (auto progress = PartyHelper::currentEventData()) {
      start.goal = progress->getNeedExp(*start.level);
    }
  }
  levelComponent = keep(make<EventLevelComponent>(
      scene, LevelComponent::Parts{ctfLevel, ctfLevelMeter, meterLevel}, start));
  // `level` is placed relative to the window, so the window's own position is added.
  levelComponent->origin = {x() + level->x(), y() + level->y()};
}

void EventLevelWindow::showGuest(int row, const Guest& guest, int satisfied) {
  static const QStringList rates{"(×0.7)", "", "(×1.2)", "(×1.4)", "(×1.7)", "(×2)"};
  auto exp = find<Text>("tfGuestExp" + QString::number(row));
  exp->setText("+" + QString::number(guest.lastPartyEventExp));
  // value() gives an empty text outside the list. Grade 1 is empty too, and grade 3 gives
  // "(×1.4)".
  find<Text>("tfExpUpRate" + QString::number(row))->setText(rates.value(satisfied));
  $(GuestHelper::createIconLoaderWrapper(guest)).scale(0.26).pos(166, exp->y() - 3).addTo(this);
  if (auto grade = SatisfiedSpriteCreator::create(satisfied)) {
    $(grade).scale(0.5).pos(204, exp->y() + 4).addTo(this);
  }
}
