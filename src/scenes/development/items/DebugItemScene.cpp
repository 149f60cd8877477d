/*
 * Lists item combinations as rows and puts the tapped one on the player. A tap sends the same five
 * ids through two passes, one id after another: the first adds each item, the second equips
 * whatever is not yet worn. The loading icon covers both passes, and afterwards a performance
 * script is queued and the game goes home.
 */
#include "scenes/development/items/DebugItemScene.h"

#include "async/Futures.h"
#include "helper/item/EquipmentHelper.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/base/App.h"
#include "scenes/development/InTurn.h"
#include "scenes/development/scripts/DebugScript.h"
#include "script/ReserveScripts.h"
#include "service/DebugService.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

Future<> addIfLacking(int id) {
  return $debug().addItem(id, 1, true).withoutValue();
}

Future<> equipIfNot(int id) {
  // An id that is already worn succeeds at once without an equip call. The equipment is read when
  // the id's turn comes, not at the tap.
  if (EquipmentHelper::isEquipped(UserData::viewer()->equipments, id)) return Futures::success();
  return $userData().equip(Master::getItemInfoById(id).as<ItemInfoEquipment>()).withoutValue();
}

}  // namespace

QString DebugItemScene::rowLayout() const {
  // Apart from "label", these ids are the field keys that fillLists uses, so a renamed id has to
  // change in both places.
  auto line = [](const QStringList& ids) {
    QString labels;
    for (const QString& id : ids) {
      labels += QStringLiteral(
                    R"(<label id="%1" alignV="centre"><font color="#663333" size="26"/></label>)")
                    .arg(id);
    }
    return QString(R"(<horizontal gapH="70">)" + labels + "</horizontal>");
  };
  return "<vertical>" + line({"label", "floor", "wall"}) + line({"obj", "table"}) + "</vertical>";
}

void DebugItemScene::fillLists() {
  auto name = [](int id) { return Master::getItemInfoById(id)->name; };
  Rows rows;
  for (const ItemCombination& items : combinations_) {
    // The row keeps its own copy of the combination, because the tap comes long after the loop has
    // ended.
    rows.push_back({name(items.clothes),
                    [this, items] { tryOut(items); },
                    {{"floor", name(items.floor)},
                     {"wall", name(items.wall)},
                     {"table", name(items.table)},
                     {"obj", name(items.obj)}}});
  }
  Row back = backRow();
  // The way back stands for no combination, so a filler takes the place of the four furniture
  // names.
  for (const char* place : {"floor", "wall", "table", "obj"}) back.fields[place] = "＿";
  fill(0, framed(back, rows));
}

void DebugItemScene::tryOut(const ItemCombination& items) {
  std::vector<int> ids{items.clothes, items.floor, items.wall, items.table, items.obj};
  LoadingIconWithDark::show();
  // This runs after tryOut has returned, hence the copy of the ids.
  auto equipAll = [ids] {
    return inTurn(ids, &equipIfNot).onError(app(), [](const Error& error) {
      DisplayErrorUtil::show(error);
    });
  };
  inTurn(ids, &addIfLacking)
      .onError(app(),
               [](const Error& error) {
                 TamveloDialog::showAlert("エラー",
                                          "アイテムの追加に失敗しました。 " + error.toString());
               })
      .chain(app(), equipAll)
      .then(
          app(), [] { LoadingIconWithDark::hide(); }, [] { LoadingIconWithDark::hide(); })
      .then(this, [] {
        // The script has to be queued before the transition, so that it is already waiting when
        // home opens.
        ReserveScripts::push(DebugScript::perfomanceCheck());
        TransitSceneUtil::transitHome();
      });
}
