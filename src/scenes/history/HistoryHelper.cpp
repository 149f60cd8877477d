#include "scenes/history/HistoryHelper.h"

#include "helper/item/ChangeValuesHelpler.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/history/HistoryKinds.h"
#include "util/DisplayStringUtil.h"

QString HistoryHelper::createText(const History& history, const ChangeValues& changeValues) {
  QString text;
  auto tell = [&](const QString& label, const ChangeValue& value, const QString& unit = {}) {
    if (!value.isChanged()) return;
    text += label + QString::number(value.current) + unit + "(" +
            DisplayStringUtil::increaseAndDecreaseValue(value.add) + ")　";
  };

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
  if (history.countable()) text += "総回数:" + QString::number(history.count) + "　";
  if (!changeValues.personality.isEmpty()) {
    Ref<PersonalityInfo> personality = changeValues.personalityInfo();
    text += "性格変化:" + (personality ? personality->nameJp : "不明");
  }
  tell("そざい所持数:", changeValues.materialNum);
  tell("そざいの最大所持数:", changeValues.maxMaterialNum);
  tell("バレンタイン経験値:", changeValues.v2018Exp);
  tell("バレンタインレベル:", changeValues.v2018Level);

  const auto* party = dynamic_cast<const AbstractHistoryParty*>(&history);
  if (party && !classOf<HistoryGuestStroke>().isInstance(history)) {
    Ref<PartyEventInfo> event = Master::partyManager()->getEventInfoById(party->eventId);
    QString theme = event ? event->param : "不明" + QString::number(party->eventId);
    tell(theme + "レベル:", changeValues.partyEventLevel);
    tell(theme + "経験値:", changeValues.partyEventExp);
  }
  return text;
}
