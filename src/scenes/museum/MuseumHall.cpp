/*
 * Chooses materials for a hall of display cases, lays them out and turns them into one or two
 * bitmaps. The ids go to the constructor, load() makes a display with two loaders for each, and
 * bake() draws them once those futures are done. The displays live only between these two calls,
 * as bake() takes them out and unloads their loaders. Their order decides the place: the back row
 * fills first, then front left, then front right.
 */
#include "scenes/museum/MuseumHall.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "platform/art/Art.h"
#include "scenes/room/deco/MaterialItemSprite.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "util/FutureCreator.h"
#include "zel/display/LayoutConst.h"
#include "zel/util/RandomUtil.h"

namespace {

// Ends of the groups as running totals into `displays_`: 0 to 9 stand at the back, 10 to 13 front
// left, 14 to 17 front right.
constexpr size_t BackRowEnd = 10, FrontLeftEnd = 14, FrontRightEnd = 18;

/// A case, and the room that it takes with its stand.
struct HallCase {
  int id;
  double width, height;
};
constexpr HallCase NormalCase{50003, 59.25, 100.2}, RareCase{50004, 72.7, 125};

}  // namespace

struct MuseumHall::Display {
  Ref<ItemInfoMaterial> material;
  HallCase place;
  Ref<ItemInfoCase> caseInfo;
  Ref<Loader> icon, caseClip;
};

std::vector<int> MuseumHall::chooseMaterials(const MuseumScript& story) {
  std::vector<int> needed, rare, others;
  for (const Ref<Item>& item : story.needItems) needed.push_back(item->itemInfoId);
  if (!needed.empty()) return needed;
  for (const auto& given :
       UserData::viewer()->getMuseumDonationByType(ItemInfoMaterial::TYPE_NORMAL)) {
    int id = given->itemInfoId;
    if (given->num > 0) (ItemInfoUtil::checkRareMaterial(id) ? rare : others).push_back(id);
  }
  return draw(std::move(rare), std::move(others), slotsFor(story.needNormalDonation));
}

int MuseumHall::slotsFor(int needNormalDonation) {
  // The highest threshold comes first, as the first match wins: 19 gives 5 places, 20 gives 10,
  // and 0 falls through to none.
  for (auto [from, slots] : {std::pair(53, 18), {35, 13}, {20, 10}, {8, 5}, {1, 1}}) {
    if (needNormalDonation >= from) return slots;
  }
  return 0;
}

std::vector<int> MuseumHall::draw(std::vector<int> rare, std::vector<int> others, int slots) {
  constexpr int MostRare = 3, RareChance = 30;
  std::vector<int> shown;
  int rareShown = 0;
  while (std::ssize(shown) < slots && !(rare.empty() && others.empty())) {
    bool mayBeRare = shown.size() < BackRowEnd && !rare.empty() && rareShown < MostRare;
    // Once the others run out, rare ones fill the remaining places whatever the limits say.
    // Together with the loop condition this ensures that the chosen pile isn't empty.
    bool isRare = others.empty() || (mayBeRare && RandomUtil::generateInt(0, 100) <= RareChance);
    std::vector<int>& pile = isRare ? rare : others;
    auto drawn = pile.begin() + RandomUtil::generateInt(0, std::ssize(pile) - 1);
    shown.push_back(*drawn);
    pile.erase(drawn);
    rareShown += isRare;
  }
  return shown;
}

MuseumHall::MuseumHall(std::vector<int> materialIds) : materialIds_(std::move(materialIds)) {}

MuseumHall::~MuseumHall() = default;

std::vector<AnyFuture> MuseumHall::load() {
  std::vector<AnyFuture> loads;
  for (int id : materialIds_) {
    auto material = Master::getItemInfoById(id).as<ItemInfoMaterial>();
    HallCase place = material && material->isRare() ? RareCase : NormalCase;
    auto caseInfo = Master::getItemInfoById(place.id).as<ItemInfoCase>();
    // Skipped before anything is stored, so each display has its material and its case. The cap is
    // the last place in the hall.
    if (!material || !caseInfo || displays_.size() == FrontRightEnd) continue;
    displays_.push_back({material, place, caseInfo,
                         $loader().createIconLoader(ItemInfoUtil::getIconClassName(*material)),
                         $loader().createCaseLoader(*caseInfo)});
    loads.push_back(FutureCreator::loader(displays_.back().icon));
    loads.push_back(FutureCreator::loader(displays_.back().caseClip));
  }
  return loads;
}

MuseumHall::Pictures MuseumHall::bake() {
  auto back = make<Container>(), front = make<Container>();
  back->addChild(Art::make("museum/hall.svg"));
  addGroup(*back, 0, BackRowEnd, 18, {278, 215});
  addGroup(*front, BackRowEnd, FrontLeftEnd, 6, {104, 364});
  addGroup(*front, FrontLeftEnd, FrontRightEnd, 6, {471, 364});

  Matrix toStage = Matrix::scaling(LayoutConst::ROOM_OBJECT_SCALE, LayoutConst::ROOM_OBJECT_SCALE);
  Pictures pictures{RoomViewHelper::createMuseumBgBitmap(*back, toStage), nullptr};
  if (front->numChildren() > 0)
    pictures.front = RoomViewHelper::createSpriteToBitmap(*front, toStage);
  // The loaders are let go only after both bitmaps are drawn, because the sprites are built on
  // them.
  for (const Display& display : std::exchange(displays_, {})) {
    display.icon->unload();
    display.caseClip->unload();
  }
  back->dispose();
  front->dispose();
  return pictures;
}

void MuseumHall::addGroup(Container& layer, size_t first, size_t end, double baseMargin,
                          QPointF footCentre) {
  end = std::min(end, displays_.size());
  if (first >= end) return;
  // Cases draw closer the more there are: with a margin of 18, two stand 14 apart and ten overlap
  // by 2. Starting from -gap cancels the gap after the last case, so ten normal ones come to 592.5
  // - 18 = 574.5.
  double gap = baseMargin - 2. * (end - first), width = -gap;
  for (size_t i = first; i < end; ++i) width += displays_[i].place.width + gap;

  // A full group moves in from the edge, and a full row steps back, so that no case is cut.
  constexpr double Edge = 4,
                   Room = LayoutConst::SCREEN_WIDTH / LayoutConst::ROOM_OBJECT_SCALE - 2 * Edge;
  double scale = std::min(1., Room / width), shown = std::min(width, Room);
  auto group = layer.addChild(make<Container>());
  group->setScale(scale);
  // `shown` is the width after scaling, so the clamp keeps both edges inside the room. The group's
  // zero line is the floor, and the cases stand above it at negative y.
  group->setPosition(Edge + std::clamp(footCentre.x() - shown / 2 - Edge, 0., Room - shown),
                     footCentre.y());

  double x = 0;
  for (size_t i = first; i < end; ++i) {
    const Display& display = displays_[i];
    QSizeF box = display.caseClip->contentBounds().size();
    double middle = x + display.place.width / 2, top = -display.place.height;
    // A case that doesn't reach the floor by itself gets a stand.
    if (double rest = display.place.height - box.height() + 2; rest > 20) {
      // `rest` is what lies between the bottom of the art and the floor, with 2 more to tuck the
      // stand under it: a box 60 high in a place of 100.2 leaves 42.2.
      group->addChild(Art::make("museum/hall.svg#stand", {48, rest}))
          ->setPosition(middle - 24, -rest);
    }
    group
        ->addChild(make<MaterialItemSprite>(display.icon, display.material, display.caseClip,
                                            display.caseInfo))
        ->setPosition(middle - box.width() / 2, top);
    x += display.place.width + gap;
  }
}
