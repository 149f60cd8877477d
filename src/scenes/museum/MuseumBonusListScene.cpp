/*
 * Lists the donation bonuses of one material, ticks those already received and opens a bonus's
 * details when its row is chosen. createRows and openRow both go by the order of sortedBonus, so a
 * row's index leads to its bonus.
 */
#include "scenes/museum/MuseumBonusListScene.h"

#include "helper/museum/MuseumHelper.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"

namespace {
// The ids "label" and "checked" must match the keys that createRows puts in each row.
constexpr auto BonusRowLayout = R"(
  <horizontal>
    <label id="label" width="860" alignV="centre"><font color="#663333" size="32"/></label>
    <image id="checked" alignH="right" alignV="centre">32</image>
  </horizontal>)";
}

// The name is read for the base class before the material is moved into the member, since bases
// are initialised first.
MuseumBonusListScene::MuseumBonusListScene(Ref<ItemInfoMaterial> material)
    : MuseumListScene(material->name + "の寄贈ボーナス", BonusRowLayout),
      material_(std::move(material)) {}

ValueList MuseumBonusListScene::createRows() const {
  ValueList rows;
  for (const Ref<MuseumBonus>& step : material_->sortedBonus()) {
    ValueMap row{{"label", QString("%1個 ").arg(step->num) + step->createDisplayText(*material_)}};
    // A bonus not yet received gets no "checked" entry at all.
    if (MuseumHelper::gotBonus(step->id, *material_)) {
      Ref<Node> tick = Art::make("museum/list.svg#simple_grahic_check");
      tick->setName("received");
      row["checked"] = tick;
    }
    rows.emplace_back(std::move(row));
  }
  return rows;
}

Future<> MuseumBonusListScene::openRow(int index) {
  Ref<MuseumBonus> step = material_->sortedBonus().at(index);
  BonusDetailOptions options = detailOptions(*step, material_);
  options.autoCloseRecipeDisplay = true;
  return BonusItemDetailDisplay::show(QString("%1個の寄贈ボーナス").arg(step->num), step->bonus,
                                      Ref(this), options);
}

// Make info is hidden while the viewer owns none of the bonus item. The material goes along only
// for a material deco bonus; otherwise subData is an empty Value.
BonusDetailOptions MuseumBonusListScene::detailOptions(const MuseumBonus& step,
                                                       const Ref<ItemInfoMaterial>& material) {
  return {.hideMakeInfo = UserData::viewer()->countItem(step.bonus->itemInfoId) == 0,
          .subData = step.isMaterialDecoBonus() ? Value(material) : Value()};
}
