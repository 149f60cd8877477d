/*
 * Keeps a map from item and case to loaded clips, and builds sprites from copies of them. load()
 * starts each entry's transfer once and hands the same future to later callers, even if it failed.
 * When the files have come, accept() measures a trial sprite and decides whether the entry is
 * ready. loadAll() lets BrokenFiles fall back on giveUp(), which puts substitutes into the entry.
 * createSprite() looks only at what is ready, so it belongs after the loads.
 */
#include "scenes/room/deco/DecoLoaders.h"

#include <limits>

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "scenes/room/BrokenFiles.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/MaterialItemSprite.h"
#include "service/LoaderService.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureCreator.h"

namespace {

/// Room units; four rooms side by side. No picture could hold much more.
constexpr double LargestDecoration = 2000;

/// A material can't be shown without a case.
Ref<ItemInfoCase> caseOf(const DecoPlacement& placement) {
  // The default can be null as well, which is why load() tests the result before it loads a
  // material.
  Ref<ItemInfoCase> named = placement.getItemInfoCase();
  return named ? named : ItemInfoCase::DEFAULT_CASE();
}

/// One error for all loads that failed.
Result<> joinErrors(const Error& error) {
  auto results = DisplayErrorUtil::resultsOf(error);
  Error joined(error.kind, DisplayErrorUtil::toString(results));
  // If several loads failed, the last one's kind wins. The kind of the error passed in stays only
  // when no result holds an error.
  for (const auto& result : results) {
    if (result->isError()) joined.kind = result->error().kind;
  }
  return joined;
}

}  // namespace

DecoLoaders::Look DecoLoaders::lookOf(const DecoPlacement& placement) {
  // Material 5 in the cases 1 and 2 gets two entries, (5, 1) and (5, 2). A decoration has no case,
  // and the fixed -1 brings all its placements to one entry.
  return {placement.itemInfoId, placement.isMaterial() ? placement.caseId : -1};
}

Future<> DecoLoaders::load(const DecoPlacement& placement) {
  Ref<ItemInfoDeco> deco = placement.itemInfoDeco();
  if (!deco && !(placement.isMaterial() && caseOf(placement))) return Futures::success();
  // A reference into a std::map stays valid while other entries are added, so it can be used
  // throughout the start of the load.
  Clips& clips = clips_[lookOf(placement)];
  if (!clips.loaded) {
    if (deco) clips.item = $loader().createDecoItemLoader(*deco);
    Future<> arrived =
        deco ? FutureCreator::loader(clips.item).withoutValue() : loadMaterial(placement, clips);
    // In its own name, a file that never comes would keep it, and all those that have come.
    clips.loaded = arrived.chain(&$loader(), [self = WeakRef(this), placement]() -> Result<> {
      if (Ref<DecoLoaders> loaders = self.lock()) return loaders->accept(placement);
      return Error(Error::Kind::Cancelled, "the room is no longer wanted");
    });
  }
  return clips.loaded;
}

Future<> DecoLoaders::loadMaterial(const DecoPlacement& placement, Clips& clips) {
  clips.item = $loader().createIconLoader(ItemInfoUtil::getIconClassName(*placement.itemInfo()));
  clips.displayCase = $loader().createCaseLoader(*caseOf(placement));
  return Futures::parallel(FutureCreator::loader(clips.item),
                           FutureCreator::loader(clips.displayCase))
      .withoutValue()
      .recover(&$loader(), [](const Error& error) { return joinErrors(error); });
}

Result<> DecoLoaders::accept(const DecoPlacement& placement) {
  Clips& clips = clips_[lookOf(placement)];
  // Set for the trial only: without it createSprite() would measure the error picture for a
  // decoration, and return null for a material.
  clips.isReady = true;
  QSizeF size = createSprite(placement)->contentBounds().size();
  // Either side alone can fail: 2100 by 300 is refused, 2000 by 2000 still passes. A refused entry
  // is no longer ready, so its clips aren't used.
  clips.isReady = size.width() <= LargestDecoration && size.height() <= LargestDecoration;
  if (clips.isReady) return {};
  return Error(Error::Kind::Data, placement.itemInfo()->name + "を表示できません。");
}

std::vector<AnyFuture> DecoLoaders::loadAll(const DecoLayout& layout, Object* scene,
                                            BrokenFiles& brokenFiles) {
  std::vector<AnyFuture> futures;
  for (const DecoPlacement& placement : DecoItemHelper::allPlacements(layout)) {
    // Materials share cases and may stand in several, so one file can be missing to many of them.
    constexpr int AllMaterials = std::numeric_limits<int>::min();
    int key = placement.isMaterial() ? AllMaterials : placement.itemInfoId;
    futures.push_back(
        brokenFiles.orElse(scene, load(placement), key, [this, placement] { giveUp(placement); }));
  }
  return futures;
}

void DecoLoaders::giveUp(const DecoPlacement& placement) {
  Clips& clips = clips_[lookOf(placement)];
  // A material counts as ready, with an empty icon and the error picture in place of its case,
  // because createSprite() would otherwise return null. A decoration stays unready: its sprite
  // then gets no loader and shows the error picture by itself.
  clips.isReady = placement.isMaterial();
  clips.item = make<Loader>();
  clips.displayCase = ErrorPicture::create();
}

Ref<DecoItemSprite> DecoLoaders::createSprite(const DecoPlacement& placement) const {
  auto found = clips_.find(lookOf(placement));
  const Clips* clips = found != clips_.end() && found->second.isReady ? &found->second : nullptr;
  Ref<DecoItemSprite> sprite;
  if (Ref<ItemInfoDeco> deco = placement.itemInfoDeco()) {
    // Each sprite gets clones, since a clip can hang under one parent only and the stored one must
    // remain for later sprites.
    sprite = make<DecoItemSprite>(clips ? clips->item->clone() : nullptr, deco, placement.inverted);
  } else if (clips) {
    sprite = make<MaterialItemSprite>(clips->item->clone(), placement.itemInfo(),
                                      clips->displayCase->clone(), caseOf(placement),
                                      placement.inverted);
  }
  if (sprite) sprite->setPosition(placement.x, placement.y);
  return sprite;
}
