/*
 * Turns a party's condition into rows of text, in a fixed order: theme score, parameters, tags,
 * items. conditionRangeText() words each range, and the rows for parameters and items leave blanks
 * in which a picture is laid.
 */
#include "scenes/party/score/ConditionDisplayCreator.h"

#include "helper/party/PartyEventUtil.h"
#include "model/Master.h"
#include "scenes/party/score/PartyNameTable.h"
#include "ui/item/ItemIcon.h"
#include "ui/parameter/ItemParameterDisplay.h"

namespace {

QString conditionRangeText(const ConditionRange& range, const QString& unit = {}) {
  if (!range.isValid()) return {};
  QString lower = QString::number(range.moreThan) + unit;
  QString upper = QString::number(range.lessThan) + unit;
  // OPEN stands for a missing bound: 30 and OPEN give 30以上, OPEN and 50 give 50以下, 30 and 50 give
  // 30〜50.
  if (range.lessThan == ConditionRange::OPEN) return lower + "以上 ";
  return range.moreThan == ConditionRange::OPEN ? upper + "以下" : lower + "〜" + upper;
}

}  // namespace

Ref<Container> ConditionDisplayCreator::createConditionDisplay(const Condition& condition) {
  auto table = make<PartyNameTable>();
  if (condition.roomPoint.isValid()) {
    table->addRow("・" + PartyEventUtil::targetEventParam() + "が" +
                  conditionRangeText(condition.roomPoint));
  }
  for (const ParameterRange& range : condition.parameters) {
    auto row = table->addRow("・" + PartyNameTable::blanks(9) + "が" + conditionRangeText(range));
    $(ItemParameterDisplay::createKeyOnly(range.key)).pos(27, -2).addTo(row);
  }
  for (const TagRange& range : condition.tags) {
    table->addRow("・[" + range.tag + "]アイテムが" + conditionRangeText(range, "個"));
  }
  for (const ItemRange& range : condition.items) {
    Ref<ItemInfo> info = Master::getItemInfoById(range.itemInfoId);
    // An item without master data gets no row and leaves no gap, as rows are placed by their
    // count.
    if (!info) continue;
    // At least one, with no upper bound, is said by the name alone.
    bool oneWillDo = range.lessThan == ConditionRange::OPEN && range.moreThan <= 1;
    auto row = table->addRow("・" + PartyNameTable::blanks(4) + info->name + " " +
                             (oneWillDo ? QString() : conditionRangeText(range, "個")));
    $(make<ItemIcon>(info, 40)).pos(26, -6).addTo(row);
  }
  return table;
}
