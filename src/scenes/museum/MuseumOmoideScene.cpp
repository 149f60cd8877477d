/*
 * Lists the stories already seen and plays the tapped one again; rows and taps both go through
 * memories(), so a row's index is also the index of its record.
 */
#include "scenes/museum/MuseumOmoideScene.h"

#include "helper/museum/MuseumHelper.h"
#include "model/player/UserData.h"
#include "util/DisplayStringUtil.h"

namespace {
constexpr auto MemoryRowLayout = R"(
  <horizontal>
    <label id="label" width="700" alignV="bottom"><font color="#663333" size="32"/></label>
    <label id="date" width="200" alignH="right" alignV="bottom">
      <p align="right"><font color="#663333" size="20"/></p>
    </label>
  </horizontal>)";
}

MuseumOmoideScene::MuseumOmoideScene()
    : MuseumListScene("そざい博物館での思い出", MemoryRowLayout, "思い出はまだありません") {}

std::vector<MuseumViewedScript> MuseumOmoideScene::memories() {
  std::vector<MuseumViewedScript> seen;
  for (const auto& [id, record] : UserData::viewer()->museumViewedScripts) {
    // Leaves only records whose script is found, so createRows() can use it without a check.
    if (record.script()) seen.push_back(record);
  }
  std::ranges::sort(seen, [](const auto& a, const auto& b) {
    // Equal times fall back on the higher id, which keeps the order the same from call to call, as
    // openRow() needs.
    return a.viewed != b.viewed ? a.viewed > b.viewed : a.id > b.id;
  });
  return seen;
}

ValueList MuseumOmoideScene::createRows() const {
  ValueList rows;
  for (const MuseumViewedScript& record : memories()) {
    rows.emplace_back(ValueMap{{"label", record.script()->displayName},
                               {"date", DisplayStringUtil::date_YYYYMDHMM(record.viewed)}});
  }
  return rows;
}

Future<> MuseumOmoideScene::openRow(int index) {
  return MuseumHelper::transitScriptSceneByViewedScript(memories().at(index));
}
