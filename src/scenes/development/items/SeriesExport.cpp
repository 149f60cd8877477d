/*
 * Builds a CSV text with one line for each item series, in the order in which the holder gives
 * them. The items of a series are found by its name and listed as folder and file, joined by "&"
 * in a single field. A series without such items still gets its line, with an empty second field.
 */
#include "scenes/development/items/SeriesExport.h"

#include "model/Master.h"
#include "model/itemInfo/ItemSeries.h"
#include "model/itemInfo/ItemSeriesHolder.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"

namespace {

QString csvField(QString text) {
  // Only a field with a comma, a quote or a line break is quoted, and quotes inside are doubled:
  // a"b becomes "a""b".
  bool isPlain =
      std::ranges::none_of(text, [](QChar c) { return QStringView(u",\"\r\n").contains(c); });
  return isPlain ? text : '"' + text.replace('"', "\"\"") + '"';
}

}  // namespace

QString SeriesExport::csv() {
  // Comes before data() is read in the loop.
  ItemSeriesHolder::instance().setUp();
  QString text;
  for (const Ref<ItemSeries>& series : ItemSeriesHolder::instance().data()) {
    QStringList files;
    for (const auto& item : Master::itemInfoManager()->findItemInfoBySeries(series->name)) {
      if (auto clothes = item.as<ItemInfoClothes>()) files << "chara/" + clothes->swfName;
      if (auto furniture = item.as<ItemInfoFurniture>())
        files << furniture->typeName() + "/" + furniture->swfName;
      if (auto deco = item.as<ItemInfoDeco>()) files << deco->typeName() + "/" + deco->swfName;
    }
    text += csvField(series->name) + "," + csvField(files.join('&')) + "\n";
  }
  return text;
}
