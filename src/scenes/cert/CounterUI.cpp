/*
 * Fills a plain list with the player's counts: first the fixed ones, then a row for each job he
 * has done. Most numbers come from the fetched counter, while donations and jobs come from the
 * user data.
 */
#include "scenes/cert/CounterUI.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"

void CounterUI::show(const Ref<Container>& container, const std::optional<Counter>& counter) {
  UI::create(container, R"(
    <list id="list" gapV="20" gapH="28" background="#FFFDF4,#FFFDF4,#FFF3D8" colour="#E3C08C">
      <horizontal>
        <label id="name"><font color="#524027" size="26"/></label>
        <label id="value" alignH="right"><font color="#003399" size="26"/></label>
      </horizontal>
    </list>)",
             854, 561);
  // The layout is already in place, so what remains is an empty list, without even the rows that
  // don't need the counter.
  if (!counter) return;

  const UserData& player = *UserData::viewer();
  ValueList rows;
  auto add = [&](const QString& name, int count, const char* unit = "回") {
    rows.push_back(ValueMap{{"name", name}, {"value", QString::number(count) + unit}});
  };
  add("ごはんをあげた回数", counter->eatSelf);
  add("おふろにいれた回数", counter->bathSelf);
  add("なでた回数", counter->strokeSelf);
  add("なでられた回数", counter->stroked);
  add("ほしいものをプレゼントした回数", counter->wishPresent);
  add("寄贈した通常そざい数", player.getDonationTypeNum(ItemInfoMaterial::TYPE_NORMAL), "種");
  for (const auto& [id, rank] : player.workRanks) {
    Ref<WorkInfo> work = rank->workInfo();
    // Skips jobs never done and those whose `workInfo()` gives nothing, as the name comes from
    // there.
    if (work && rank->count > 0) add(work->name + "のバイトをした回数", rank->count);
  }
  auto list = UI::findViewById<UIList>("list");
  list->setClickRow(false);
  list->setData(rows);
}
