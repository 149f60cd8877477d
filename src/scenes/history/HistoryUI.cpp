/*
 * Turns the records that HistoryData supplies into rows of date, message and changed values, one
 * page at a time. The paging is the base class's; this class gives it the list, the source and the
 * conversion, which HistoryHelper does record by record.
 */
#include "scenes/history/HistoryUI.h"

#include "scenes/common/ListPage.h"
#include "scenes/history/HistoryData.h"
#include "scenes/history/HistoryHelper.h"

namespace {

constexpr auto HistoryRow = R"(
  <vertical gapV="6">
    <label id="date"><font color="#B07A3C" size="18"/></label>
    <label id="message_autosize" width="820" alignH="fill"><font color="#003399" size="24"/></label>
    <label id="change_values_multiline" width="820" alignH="fill"><font color="#524027" size="20"/></label>
  </vertical>)";

}  // namespace

HistoryUI::HistoryUI(const Ref<Container>& container)
    : AbstractPaginationHelper(
          ListPage::createList(container, "list", HistoryRow, ListPage::PAGED_HEIGHT),
          make<HistoryData>()) {}

void HistoryUI::setUp() {
  AbstractPaginationHelper::setUp();
  uiList->setClickRow(false);
}

ValueList HistoryUI::createListData(const ValueList& datas) {
  ValueList rows;
  // One row for each record in the same order, so a row's index is also its record's index.
  for (const Value& data : datas)
    rows.push_back(HistoryHelper::createHistoryListData(*data.toObject<History>()));
  return rows;
}
