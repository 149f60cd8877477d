/*
 * Reads the checklist of item names and turns a range of its lines into combinations of item ids.
 * Loading only fetches the text; parsing splits it into lines and cells, and names are looked up
 * in the catalogue no earlier than getSceneData. A name that is not found falls back to a fixed id
 * for its kind.
 */
#include "scenes/development/items/ItemCheckList.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/files/Assets.h"

Future<ItemCheckList> ItemCheckList::load() {
  const QString file = "debug/item_checklist.csv";
  if (!Assets::has(file))
    return Futures::error<ItemCheckList>({Error::Kind::File, "there is no " + file});
  return Futures::success(parse(QString::fromUtf8(Assets::read(file))));
}

ItemCheckList ItemCheckList::parse(QString raw) {
  ItemCheckList list;
  // The pair has to be replaced before the single "\r": in the other order "a\r\nb" would become
  // three lines, with an empty one between, and every later index would shift.
  for (const QString& line : raw.replace("\r\n", "\n").replace('\r', '\n').split('\n')) {
    // Quotes have no meaning here, so each comma starts a new cell. A short line such as "a,b" is
    // fine: its wall, table and object read as empty strings.
    list.lines_.push_back(line.split(','));
  }
  return list;
}

std::vector<ItemCombination> ItemCheckList::getSceneData(int start, int end) const {
  std::vector<ItemCombination> combinations;
  for (int line = start; line < end; ++line) {
    combinations.push_back({findItemInfoIdByName(getClothes(line), classOf<ItemInfoClothes>()),
                            findItemInfoIdByName(getFloor(line), classOf<ItemInfoFloor>()),
                            findItemInfoIdByName(getWall(line), classOf<ItemInfoWall>()),
                            findItemInfoIdByName(getTable(line), classOf<ItemInfoTable>()),
                            findItemInfoIdByName(getObj(line), classOf<ItemInfoObj>())});
  }
  return combinations;
}

int ItemCheckList::findItemInfoIdByName(const QString& name, const ClassInfo& type) {
  if (auto item = Master::itemInfoManager()->findItemInfoByName(name, &type)) return item->id;
  // Kinds are compared by address, which relies on classOf giving the same object each time. An
  // unknown wall name, for example, ends as 4000.
  if (&type == &classOf<ItemInfoClothes>()) return 1000;
  if (&type == &classOf<ItemInfoFloor>()) return 3000;
  if (&type == &classOf<ItemInfoWall>()) return 4000;
  if (&type == &classOf<ItemInfoTable>()) return 5000;
  if (&type == &classOf<ItemInfoObj>()) return 6000;
  throw std::invalid_argument(
      QString("illegal item:" + name + "  type:" + type.name()).toStdString());
}
