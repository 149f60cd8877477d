/*
 * Keeps the layers of a room, from wall and floor through furniture and characters to a fade, in
 * their depth, place and memory. Background and furniture go in through put(), and a replacement
 * takes the child index of what it replaces. Characters are listed in chara and additionalChara,
 * which getCharas() joins for sorting and disposal. The pause flag outlasts the pieces it halted,
 * so that replace() can halt new furniture too. Panning ends in onMoved(), which holds x within
 * the limits read in setUp() and tells sigSetX.
 */
#include "scenes/room/RoomContainerBase.h"

#include "async/Tween.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/player/Equipments.h"
#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/MovieClipUtil.h"

namespace {

/// The label of the frame that a piece of furniture shows while it may not move.
const QString StillLabel = "still";

double toRoomUnits(double stageUnits) {
  return stageUnits / LayoutConst::ROOM_OBJECT_SCALE;
}

Ref<Clip> furnitureClip(const Ref<Loader>& loader) {
  return loader ? loader->content().as<Clip>() : nullptr;
}

/// Furniture with such a frame has what moves in its first one, as clips of its own.
bool showFrame(const Ref<Loader>& loader, bool isMoving) {
  // False means that there is no such frame, because the loader is null, holds no Clip or lacks
  // the label; pauseAnime and resumeAnime then turn to setPlaying. In frame 1 only the outer clip
  // is halted, and those inside it go on.
  auto clip = furnitureClip(loader);
  if (!clip || !clip->hasLabel(StillLabel)) return false;
  isMoving ? clip->gotoAndStop(1) : clip->gotoAndStop(StillLabel);
  return true;
}

void stand(Chara& chara, double x, double y) {
  chara.setPosition(x, Chara::adjustYNoOverlapBanner(y));
}

}  // namespace

RoomContainerBase::RoomContainerBase(bool fillBgBlack) : fillBgBlack_(fillBgBlack) {}

RoomContainerBase::~RoomContainerBase() = default;

void RoomContainerBase::setUp() {
  MSprite::setUp();
  setMouseEnabled(false);
  setMouseChildren(false);
  // A wider window leaves less to pan, and must not show past the room's end.
  ScreenResolutionUtil::keepFitted(*this, [this] {
    minRoomX_ = ScreenResolutionUtil::minRoomX();
    maxRoomX_ = ScreenResolutionUtil::maxRoomX();
    // If the lower limit goes from -100 to -40, a room at -80 moves to -40. Where x can stay, setX
    // still dispatches, so listeners hear of the new fit either way.
    setX(std::clamp<double>(x(), minRoomX_, maxRoomX_));
  });
  if (!fillBgBlack_) return;
  black_ = make<Shape>();
  black_->fill(0x000000).rect(0, 0, toRoomUnits(LayoutConst::SCREEN_WIDTH + 346),
                              toRoomUnits(LayoutConst::SCREEN_HEIGHT));
}

Drawing* RoomContainerBase::drawing() const {
  return black_ ? black_->drawing() : nullptr;
}

// Each furniture slot is emptied as its loader is unloaded, so a second call finds nothing there
// to unload. A loader that replace() gave back is in no slot any more and is left to whoever took
// it.
void RoomContainerBase::dispose() {
  release(wallAndFloor);
  for (Ref<Loader>* slot : {&table, &object}) {
    if (auto loader = std::exchange(*slot, nullptr)) loader->unload();
  }
  for (const Ref<Chara>& one : getCharas()) one->dispose();
  MSprite::dispose();
}

void RoomContainerBase::release(const Ref<Bitmap>& bitmap) {
  if (bitmap && bitmap->pixels()) bitmap->pixels()->free();
}

void RoomContainerBase::put(const Ref<Node>& node, double x, double y, int index) {
  node->setPosition(x, y);
  addChildAt(node, index == OnTop ? numChildren() : index);
  // Furniture starts in its moving frame whatever isPauseAnime says; replace() halts it
  // afterwards. A Bitmap is no Loader, so for it this does nothing.
  showFrame(node.as<Loader>(), true);
}

// The background.

void RoomContainerBase::addWallAndFloor(const Ref<Bitmap>& bitmap, int index) {
  put(wallAndFloor = bitmap, toRoomUnits(ScreenResolutionUtil::getFullRoomSize().x()), 0, index);
}

void RoomContainerBase::replaceWallAndFloor(const Ref<Bitmap>& bitmap) {
  // Read before the removal, so that the new picture gets the same depth. The old pixels are
  // freed, so `bitmap` must be a different one, and that must happen before addWallAndFloor
  // overwrites wallAndFloor.
  int index = indexOf(wallAndFloor.get());
  removeChild(wallAndFloor);
  release(wallAndFloor);
  addWallAndFloor(bitmap, index);
}

void RoomContainerBase::addBitmapAsWallAndFloorSimply(const Ref<Bitmap>& bitmap, int index) {
  put(wallAndFloor = bitmap, 0, 0, index);
}

// The furniture.

double RoomContainerBase::calculateObjectX(int adjustX) {
  return LayoutConst::OBJECT_POINT.x() + adjustX;
}

double RoomContainerBase::calculateObjectY(int adjustY) {
  return LayoutConst::OBJECT_POINT.y() - LayoutConst::PC_HEADER_HEIGHT + adjustY;
}

double RoomContainerBase::calculateTableX(int adjustX) {
  return LayoutConst::TABLE_POINT.x() + adjustX;
}

double RoomContainerBase::calculateTableY(int adjustY) {
  return LayoutConst::TABLE_POINT.y() - LayoutConst::PC_HEADER_HEIGHT + adjustY;
}

void RoomContainerBase::placeObject(const Ref<Loader>& loader, const Equipments& equipments) {
  auto info = equipments.obj().as<ItemInfoFurniture>();
  // For x the item's own offset and the equipment's shift add up, as 4 and -10 give -6; y has the
  // offset alone. Without item info the offsets are 0 and the piece is placed as an object.
  int x = (info ? info->offsetX : 0) + equipments.getObjX(), y = info ? info->offsetY : 0;
  info.as<ItemInfoTable>() ? addTableAsObject(loader, x, y) : addObject(loader, x, y);
}

void RoomContainerBase::placeTable(const Ref<Loader>& loader, const Equipments& equipments) {
  auto info = equipments.table().as<ItemInfoFurniture>();
  int x = (info ? info->offsetX : 0) + equipments.getTableX(), y = info ? info->offsetY : 0;
  info.as<ItemInfoObj>() ? addObjectAsTable(loader, x, y) : addTable(loader, x, y);
}

void RoomContainerBase::addObject(const Ref<Loader>& loader, int adjustX, int adjustY, int index) {
  put(object = loader, calculateObjectX(adjustX), calculateObjectY(adjustY), index);
  isPlacedObjectAsTable = false;
}

void RoomContainerBase::addTable(const Ref<Loader>& loader, int adjustX, int adjustY, int index) {
  put(table = loader, calculateTableX(adjustX), calculateTableY(adjustY), index);
  isPlacedTableAsObject = false;
}

void RoomContainerBase::addTableAsObject(const Ref<Loader>& loader, int adjustX, int adjustY,
                                         int index) {
  put(object = loader, calculateObjectX(adjustX), calculateTableY(adjustY), index);
  isPlacedTableAsObject = true;
}

void RoomContainerBase::addObjectAsTable(const Ref<Loader>& loader, int adjustX, int adjustY,
                                         int index) {
  put(table = loader, calculateTableX(adjustX), calculateObjectY(adjustY), index);
  isPlacedObjectAsTable = true;
}

// `old` is a copy, since `add` overwrites the slot it came from, and the caller still gets the
// former loader back. A call through the member pointer also reaches a subclass's override.
Ref<Loader> RoomContainerBase::replace(Ref<Loader> old, Add add, const Ref<Loader>& loader,
                                       int adjustX, int adjustY) {
  int index = indexOf(old.get());
  removeChild(old);
  (this->*add)(loader, adjustX, adjustY, index);
  if (isPauseAnime) pauseAnime(loader);
  return old;
}

Ref<Loader> RoomContainerBase::replaceObject(const Ref<Loader>& loader, int adjustX, int adjustY) {
  return replace(object, &RoomContainerBase::addObject, loader, adjustX, adjustY);
}

Ref<Loader> RoomContainerBase::replaceTable(const Ref<Loader>& loader, int adjustX, int adjustY) {
  return replace(table, &RoomContainerBase::addTable, loader, adjustX, adjustY);
}

Ref<Loader> RoomContainerBase::replaceTableAsObject(const Ref<Loader>& loader, int adjustX,
                                                    int adjustY) {
  return replace(object, &RoomContainerBase::addTableAsObject, loader, adjustX, adjustY);
}

Ref<Loader> RoomContainerBase::replaceObjectAsTable(const Ref<Loader>& loader, int adjustX,
                                                    int adjustY) {
  return replace(table, &RoomContainerBase::addObjectAsTable, loader, adjustX, adjustY);
}

void RoomContainerBase::pauseAnimation() {
  pauseAnime(table);
  pauseAnime(object);
  isPauseAnime = true;
}

void RoomContainerBase::stopAnimation() {
  pauseAnimation();
  isStopped_ = true;
}

void RoomContainerBase::resumeAnimation() {
  if (isStopped_) return;
  resumeAnime(table);
  resumeAnime(object);
  isPauseAnime = false;
}

void RoomContainerBase::pauseAnime(const Ref<Loader>& loader) {
  if (!showFrame(loader, false) && loader) MovieClipUtil::setPlaying(*loader, false);
}

void RoomContainerBase::resumeAnime(const Ref<Loader>& loader) {
  if (!showFrame(loader, true) && loader) MovieClipUtil::setPlaying(*loader, true);
}

// The characters.

void RoomContainerBase::addChara(const Ref<Chara>& creature, double x, double y) {
  chara = creature;
  chara->id = 0;
  stand(*chara, x, y);
  if (!charaContainer) charaContainer = make<Container>();
  addChild(charaContainer)->addChild(chara);
}

void RoomContainerBase::addAdditionalChara(const Ref<Chara>& other, double x, double y) {
  addAdditionalCharaAt(other, x, y, numChildren());
}

void RoomContainerBase::addAdditionalCharaAt(const Ref<Chara>& other, double x, double y,
                                             int index) {
  stand(*other, x, y);
  additionalChara.push_back(addChildAt(other, index));
}

void RoomContainerBase::addAdditionalCharaToCharaContainerAt(const Ref<Chara>& other, double x,
                                                             double y, int index) {
  stand(*other, x, y);
  // Needs charaContainer, which addChara makes.
  additionalChara.push_back(charaContainer->addChildAt(other, index));
}

Ref<Chara> RoomContainerBase::getAdditionalChara(int id) const {
  // Searches additionalChara alone, so the room's own creature isn't found by its id 0. Of two
  // with the same id, the one added first is given.
  auto found = std::ranges::find(additionalChara, id, [](const auto& one) { return one->id; });
  return found == additionalChara.end() ? nullptr : *found;
}

std::vector<Ref<Chara>> RoomContainerBase::getCharas(const Ref<Chara>& excluded) const {
  std::vector<Ref<Chara>> all = additionalChara;
  if (chara) all.insert(all.begin(), chara);
  std::erase(all, excluded);
  return all;
}

void RoomContainerBase::removeCharas(const std::function<bool(const Ref<Chara>&)>& isMeant) {
  // Goes through a copy, because erasing shifts additionalChara. The copy also keeps each
  // character alive until it has been disposed of.
  for (const Ref<Chara>& other : std::vector(additionalChara)) {
    if (!isMeant(other)) continue;
    std::erase(additionalChara, other);
    other->removeFromParent();
    other->dispose();
  }
}

bool RoomContainerBase::removeAdditionalChara(int id) {
  // Compared by identity, so that of several with this id only one goes. If there is none, `first`
  // is null, nobody matches and the result is false.
  Ref<Chara> first = getAdditionalChara(id);
  removeCharas([&](const Ref<Chara>& other) { return other == first; });
  return bool(first);
}

void RoomContainerBase::removeAllAdditionalChara() {
  removeCharas([](const Ref<Chara>&) { return true; });
}

void RoomContainerBase::removeCharasExcludesMainChara() {
  removeCharas([](const Ref<Chara>& other) { return other->id != 0; });
}

void RoomContainerBase::refreshCharaOrder() {
  auto all = getCharas();
  // A greater y is added later and so lies in front. With the creature at 200 and others at 180
  // and 200, the order is 180, creature, 200, since a stable sort leaves equals as getCharas
  // listed them.
  std::ranges::stable_sort(all, {}, [](const Ref<Chara>& one) { return one->y(); });
  for (const Ref<Chara>& one : all) addChild(one);
}

void RoomContainerBase::addChildFrontChara(const Ref<Node>& node) {
  addBesideChara(node, 1);
}

void RoomContainerBase::addChildBackChara(const Ref<Node>& node) {
  addBesideChara(node, 0);
}

void RoomContainerBase::addBesideChara(const Ref<Node>& node, int offset) {
  // The parent is charaContainer, or the room itself after refreshCharaOrder. With the creature at
  // index 2, offset 1 puts the node at 3, just in front; offset 0 puts it at 2 and moves the
  // creature up to 3.
  Ref<Container> place(chara->parent());
  place->addChildAt(node, place->indexOf(chara.get()) + offset);
}

// Fades.

void RoomContainerBase::fadeOut(double time, int r, int g, int b, double alpha, bool behindChara) {
  if (fadeFill_) return;
  // The player may have panned the room, and the window may get wider meanwhile.
  QRectF full = ScreenResolutionUtil::getFullRoomSize();
  QRectF area = QRectF(toRoomUnits(full.x()), toRoomUnits(full.y()), toRoomUnits(full.width()),
                       toRoomUnits(full.height()))
                    .united(ScreenResolutionUtil::getRoomRect(noTab))
                    .adjusted(-1, 0, 1, 0);
  auto fill = make<Shape>();
  // Packs the low eight bits of each into one number: 255, 128, 0 give 0xFF8000, and 256 counts as
  // 0.
  fill->fill((r & 255) << 16 | (g & 255) << 8 | (b & 255));
  fill->rect(area.x(), area.y(), area.width(), area.height());
  // Without a duration it begins at its final alpha.
  fill->setAlpha(time > 0 ? 0 : alpha);
  if (behindChara) {
    addChildBackChara(fill);
  } else {
    addChild(fill);
  }
  fadeFill_ = fill;
  fadeTo(alpha, time);
}

void RoomContainerBase::fadeIn(double time) {
  if (!fadeFill_) return;
  // fadeFill_ is kept until the tween is done, and fadeOut refuses for as long.
  fadeTo(0, time).then(this, [this] { std::exchange(fadeFill_, nullptr)->removeFromParent(); });
}

void RoomContainerBase::dropFade(double time) {
  // Cleared at once, so that a new fadeOut can start while this fill is still vanishing. The tween
  // below isn't kept in fade_, so the next fadeTo doesn't stop it.
  Ref<Shape> fill = std::exchange(fadeFill_, nullptr);
  if (!fill) return;
  fade_->stop();
  Tween::to(fill.get(), time, {.alpha = 0})->done().then(fill.get(), &Node::removeFromParent);
}

Future<> RoomContainerBase::fadeTo(double alpha, double time) {
  if (fade_) fade_->stop();
  fade_ = Tween::to(fadeFill_.get(), time, {.alpha = alpha});
  return fade_->done();
}

// Panning.

void RoomContainerBase::setX(double x) {
  if (x == this->x()) return sigSetX.dispatch(x);
  MSprite::setX(x);
}

void RoomContainerBase::onMoved() {
  MSprite::onMoved();
  double within = std::clamp<double>(x(), minRoomX_, maxRoomX_);
  // With limits of -100 and 100, an x of 130 is first set to 100, and only the second pass
  // dispatches, so listeners get no value out of range. Until the limits are read both are 0,
  // which holds x at 0.
  if (within != x()) return MSprite::setX(within);  // and comes here again
  sigSetX.dispatch(x());
}
