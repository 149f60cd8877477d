/*
 * Reads and writes the placements in a room, looks up their items in Master by id, and counts
 * them. Reading a layout also moves whatever lies on the floor into the rearmost layer of small
 * objects, so the layers in memory can differ from those on the wire. The counts choose their
 * layers by the kind of item through layersOf.
 */
#include "model/deco/DecoLayout.h"

#include "model/Master.h"
#include "model/WireList.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"

namespace {

using Layer = DecoLayout::Layer;

/// The layers in which things of that kind stand; none for what can't be placed.
std::vector<const Layer*> layersOf(const DecoLayout& layout, bool onFurniture, bool onWall,
                                   bool onCeiling) {
  // Small objects and materials share these three layers, so asking for the sum of either kind
  // gives both together.
  if (onFurniture) {
    return {&layout.smallObjBehindObjPlacements, &layout.smallObjPlacements,
            &layout.smallObjFrontPlacements};
  }
  if (onWall) return {&layout.overWallPlacements};
  if (onCeiling) return {&layout.ceilingPlacements};
  return {};
}

}  // namespace

bool DecoPlacement::readJson(const QJsonValue& json) {
  *this = DecoPlacement();
  // Reading starts from case 0, unlike a fresh placement, which has -1.
  caseId = 0;
  // The wire carries the case twice. The second one is read only to get past it to the last
  // number, and then dropped.
  int caseAgain = 0, turned = 0;
  bool done = readWireList(json, itemInfoId, x, y, caseId, caseAgain, turned);
  // Any number but 1 means not turned.
  inverted = turned == 1;
  return done;
}

QJsonValue DecoPlacement::toJson() const {
  // The case goes out twice to keep the six places that readJson goes through. Item 12 at 30, 40
  // in case 5, turned round, becomes [12, 30, 40, 5, 5, 1].
  return QJsonArray{itemInfoId, x, y, caseId, caseId, inverted ? 1 : 0};
}

Ref<ItemInfo> DecoPlacement::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

Ref<ItemInfoDeco> DecoPlacement::itemInfoDeco() const {
  return itemInfo().as<ItemInfoDeco>();
}

bool DecoPlacement::isMaterial() const {
  return static_cast<bool>(itemInfo().as<ItemInfoMaterial>());
}

Ref<ItemInfoCase> DecoPlacement::getItemInfoCase() const {
  return Master::getItemInfoById(caseId).as<ItemInfoCase>();
}

bool DecoLayout::readJson(const QJsonValue& json) {
  *this = DecoLayout();
  if (!Json::readFields(json, *this)) return false;
  layDownFloorObjects();
  return true;
}

void DecoLayout::layDownFloorObjects() {
  // What isn't a small object, such as a material, counts as standing and keeps its layer.
  auto stands = [](const DecoPlacement& placement) {
    auto object = placement.itemInfo().as<ItemInfoSmallObj>();
    return !object || !object->overfloor;
  };
  Layer lying;
  for (Layer* layer :
       {&smallObjBehindObjPlacements, &smallObjPlacements, &smallObjFrontPlacements}) {
    // Stable, because the order within a layer is that from back to front, and both groups must
    // keep it.
    auto first = std::stable_partition(layer->begin(), layer->end(), stands);
    // Copied before the erase, which destroys the originals.
    lying.insert(lying.end(), first, layer->end());
    layer->erase(first, layer->end());
  }
  // At the very front of the rearmost layer, so that standing things come before them. Layers of
  // [lamp, rug] and [mat, vase], with rug and mat lying, become [rug, mat, lamp] and [vase].
  smallObjBehindObjPlacements.insert(smallObjBehindObjPlacements.begin(), lying.begin(),
                                     lying.end());
}

int DecoLayout::getPlacedTotalNum() const {
  return static_cast<int>(overWallPlacements.size() + smallObjBehindObjPlacements.size() +
                          smallObjPlacements.size() + smallObjFrontPlacements.size() +
                          ceilingPlacements.size());
}

int DecoLayout::getPlacedSum(const ClassInfo& kind) const {
  // The class must be exactly one of these four; a class derived from one of them throws.
  const auto layers =
      layersOf(*this, kind == classOf<ItemInfoSmallObj>() || kind == classOf<ItemInfoMaterial>(),
               kind == classOf<ItemInfoOverWall>(), kind == classOf<ItemInfoCeiling>());
  if (layers.empty()) throw std::invalid_argument("illegal class:" + kind.name().toStdString());
  size_t sum = 0;
  for (const Layer* layer : layers) sum += layer->size();
  return static_cast<int>(sum);
}

int DecoLayout::getPlacedNum(const ItemInfo& entry) const {
  auto is = [&](const ClassInfo& kind) { return kind.isInstance(entry); };
  // Here isInstance decides, so an entry of a derived class is found as well.
  const auto layers =
      layersOf(*this, is(classOf<ItemInfoSmallObj>()) || is(classOf<ItemInfoMaterial>()),
               is(classOf<ItemInfoOverWall>()), is(classOf<ItemInfoCeiling>()));
  // An exception keeps what can't be placed apart from what merely isn't placed, which gives 0.
  if (layers.empty()) {
    throw std::invalid_argument("illegal ItemInfo:" + entry.toString().toStdString());
  }
  std::ptrdiff_t num = 0;
  for (const Layer* layer : layers) {
    num += std::count_if(layer->begin(), layer->end(), [&](const DecoPlacement& placement) {
      return placement.itemInfoId == entry.id;
    });
  }
  return static_cast<int>(num);
}
