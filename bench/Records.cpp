/*
 * Times the conversion of a table of 20,000 records to bytes, back from bytes and back from JSON,
 * and the writing of a small file. The record measures share one table, which is built on the
 * first call of `table` and not changed after that. The two reading measures prepare their input
 * before the timed code starts, so that only the reading counts.
 */
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include "Measures.h"
#include "platform/files/ObjectStore.h"

namespace {

class Row : public Object {
 public:
  int id = 0, price = 0, category = 0, level = 0, sort = 0, width = 0, height = 0, series = 0;
  int offsetX = 0, offsetY = 0, limit = 0, point = 0, weight = 0, color = 0, season = 0;
  double ratio = 0, scale = 0;
  bool sellable = false, isNew = false, movable = false;
  QString name, explain, tags, icon, type, maker;
  QDateTime startDate, endDate;
  std::vector<int> colors;
  Value extra;
  FIELDS(id, price, category, level, sort, width, height, series, offsetX, offsetY, limit, point,
         weight, color, season, ratio, scale, sellable, isNew, movable, name, explain, tags, icon,
         type, maker, startDate, endDate, colors, extra)
};
using Table = std::vector<Ref<Row>>;

const Table& table() {
  static const Table rows = [] {
    Table made;
    for (int i = 0; i < 20'000; ++i) {
      auto row = made.emplace_back(make<Row>());
      row->id = 20'000 + i;
      // The factor spreads the prices and the remainder keeps them below 9000: row 250 gives 9250
      // % 9000 = 250.
      row->price = i * 37 % 9000;
      row->category = row->level = row->sort = i % 100;
      row->ratio = i / 7.0;
      row->sellable = i % 2;
      row->name = QStringLiteral("ふわふわのいす%1").arg(i);
      row->explain = QStringLiteral("おへやに置くと、ぽむるがうれしそうに座ります。");
      row->tags = QStringLiteral("いす,家具,ふわふわ");
      row->icon = QStringLiteral("icon_chair_%1").arg(i);
      row->type = "obj";
      row->maker = "pomul";
      row->startDate = row->endDate = QDateTime::fromMSecsSinceEpoch(1.6e12 + i, Qt::UTC);
      row->colors = {i % 5, 3, 7};
    }
    return made;
  }();
  return rows;
}

AddMeasure storedRead("records.read", [] {
  QByteArray bytes = ObjectStore::toBytes(table());
  return medianMs([&] { ObjectStore::fromBytes<Table>(bytes); });
});
// The table is asked for inside the timed code, which costs only a reference once it has been
// built.
AddMeasure storedWrite("records.write",
                       [] { return medianMs([] { ObjectStore::toBytes(table()); }); });
AddMeasure jsonRead("records.json", [] {
  // Reading starts from a finished `QJsonValue`, so parsing JSON text isn't in the figure.
  QJsonValue json = Json::write(table());
  return medianMs([&] { Json::read<Table>(json); });
});
AddMeasure fileWrite("files.write", [] {
  return medianMs([] { Files::temporary("measure").write(QByteArray(10'000, 'x')); });
});

}  // namespace
