/*
 * Turns a history entry into what the list needs: the ids of the players to load, the row's
 * values, and the text of changed numbers. The row takes its wording from HistoryTexts, which in
 * turn calls createText for the numbers, so the two depend on each other. The ids must be gathered
 * and loaded before a row is made, or its texts fall back to general words.
 */
#include "scenes/history/HistoryHelper.h"

#include "helper/item/ChangeValuesHelpler.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/history/HistoryKinds.h"
#include "scenes/history/HistoryTexts.h"
#include "util/DisplayStringUtil.h"

std::vector<QString> HistoryHelper::relationUserId(const History& history) {
  std::vector<QString> ids;
  // The first matching type decides, and an entry of another kind yields no ids.
  if (const auto* present = dynamic_cast<const HistorySendPresent*>(&history)) {
    ids = {present->targetId};
  } else if (const auto* stroke = dynamic_cast<const HistoryStrokeOther*>(&history)) {
    ids = {stroke->targetId};
  } else if (const auto* strokes = dynamic_cast<const HistoryStrokeOthers*>(&history)) {
    ids = strokes->targetIds;
  } else if (const auto* opened = dynamic_cast<const HistoryOpenPresents*>(&history)) {
    for (const PresentDetail& detail : opened->details) ids.push_back(detail.senderId);
  } else if (const auto* work = dynamic_cast<const AbstractHistoryWork*>(&history)) {
    // Only cooperative work has friends to name; travel and party entries are asked for theirs
    // regardless.
    if (work->coop) ids = {work->friend1, work->friend2};
  } else if (const auto* travel = dynamic_cast<const AbstractHistoryTravel*>(&history)) {
    ids = {travel->friend1, travel->friend2};
  } else if (const auto* party = dynamic_cast<const AbstractHistoryParty*>(&history)) {
    ids = {party->friend1, party->friend2};
  }
  // Empty ids stand for no player and would be useless in a request. Duplicates stay in the list.
  std::erase(ids, QString());
  return ids;
}

Value HistoryHelper::createHistoryListData(const History& history) {
  return ValueMap{{"date", DisplayStringUtil::date_MDHMM(history.created)},
                  {"message_autosize", HistoryTexts::explain(history)},
                  // Without the empty lines of an entry that changed nothing else.
                  {"change_values_multiline", HistoryTexts::changeValuesText(history).trimmed()}};
}

QString HistoryHelper::createText(const History& history, const ChangeValues& changeValues) {
  QString text;
  // Appends one label with the new total and the signed difference, and nothing for a value that
  // hasn't changed. The wide space at the end separates it from the next.
  auto tell = [&](const QString& label, const ChangeValue& value, const QString& unit = {}) {
    if (!value.isChanged()) return;
    text += label + QString::number(value.current) + unit + "(" +
            DisplayStringUtil::increaseAndDecreaseValue(value.add) + ")　";
  };

  // The texts of these two kinds list the received items themselves, so listing them here would
  // show them twice.
  bool listsItsItems = classOf<HistoryOpenPresents>().isInstance(history) ||
                       classOf<HistoryActivateCode>().isInstance(history);
  if (!listsItsItems) text += ChangeValuesHelpler::createItemChangeValuesText(changeValues);
  tell("所持T:", changeValues.tolmi);
  tell("所持K:", changeValues.kmoney);
  tell("所持メダル:", changeValues.medal, "枚");
  tell("マイル:", changeValues.mile);
  tell("友情ポイント:", changeValues.friendPoint);
  tell("ハッピー:", changeValues.exp);
  tell("つかれ:", changeValues.fatigue);
  tell("なでP:", changeValues.strokePower);
  tell("EXなでP:", changeValues.strokePowerEx);
  tell("キングポイント:", changeValues.kingPoint);
  tell("思い出ポイント:", changeValues.memoriesPoint);
  tell("レベル:", changeValues.level);
  // The count doesn't depend on a change, so a countable entry has text even when its numbers
  // stayed the same.
  if (history.countable()) text += "総回数:" + QString::number(history.count) + "　";
  if (!changeValues.personality.isEmpty()) {
    Ref<PersonalityInfo> personality = changeValues.personalityInfo();
    // A personality that was recorded but can't be found is still reported, as unknown.
    text += "性格変化:" + (personality ? personality->nameJp : "不明");
  }
  tell("そざい所持数:", changeValues.materialNum);
  tell("そざいの最大所持数:", changeValues.maxMaterialNum);
  tell("バレンタイン経験値:", changeValues.v2018Exp);
  tell("バレンタインレベル:", changeValues.v2018Level);

  const auto* party = dynamic_cast<const AbstractHistoryParty*>(&history);
  // Stroking a guest is a party entry too, but its event level and experience are left out.
  if (party && !classOf<HistoryGuestStroke>().isInstance(history)) {
    Ref<PartyEventInfo> event = Master::partyManager()->getEventInfoById(party->eventId);
    // The event's theme becomes the label's beginning; for an event 7 that isn't found it is
    // "不明7".
    QString theme = event ? event->param : "不明" + QString::number(party->eventId);
    tell(theme + "レベル:", changeValues.partyEventLevel);
    tell(theme + "経験値:", changeValues.partyEventExp);
  }
  return text;
}
