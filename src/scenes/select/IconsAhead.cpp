/*
 * Prepares the icons of a neighbouring page before the player turns to it. `start` picks the
 * direction and goes back to the first slot, `update` hands up to four slots a frame to `prepare`,
 * and that paints an icon at once or when it has loaded.
 */
#include "scenes/select/IconsAhead.h"

#include "helper/item/ItemInfoUtil.h"
#include "platform/display/PaintAhead.h"
#include "platform/stage/Stage.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "service/LoaderService.h"
#include "ui/image/LoaderWrapperPool.h"

void IconsAhead::start() {
  int page = grid_.curPage(), pages = grid_.maxPage();
  // Of 5 pages, going from 3 to 2 finds 3 right after 2 and gives -1, while going from 4 to 0
  // gives 1.
  if (pages > 1 && page != shownPage_) step_ = (page + 1) % pages == shownPage_ ? -1 : 1;
  shownPage_ = page;
  nextSlot_ = 0;
  hasJustTurned_ = true;
}

void IconsAhead::update(double) {
  constexpr int InAFrame = 4;
  if (std::exchange(hasJustTurned_, false)) return;  // this frame has the present page to draw
  int end = std::min<int>(nextSlot_ + InAFrame, SelectItemBaseScene::BUTTON_NUM);
  while (nextSlot_ < end) prepare(nextSlot_++);
}

void IconsAhead::prepare(int slot) {
  int pages = grid_.maxPage();
  if (pages < 2) return;
  // Adding `pages` keeps the remainder from being negative: from page 0 of 5, a step of -1 gives
  // page 4.
  int index = (shownPage_ + step_ + pages) % pages * SelectItemBaseScene::BUTTON_NUM + slot;
  Ref<ItemInfo> info = index < std::ssize(grid_.datas()) ? entryAt_(index) : nullptr;
  if (!info || !$loader().hasIcon(ItemInfoUtil::getIconClassName(*info))) return;
  Ref<LoaderWrapper> icon = grid_.itemIconLoaderPool()->iconOf(*info);
  if (icon->isComplete()) return paint(*icon, slot);
  icon->sigComplete.addOnce(this, [this, slot](LoaderWrapper* loaded) { paint(*loaded, slot); });
}

/// As the picture stands that its cell shows now.
void IconsAhead::paint(LoaderWrapper& icon, int slot) {
  auto shown = grid_.buttons()[slot]->icon()->icon().as<LoaderWrapper>();
  if (!shown || icon.isOnStage()) return;
  const Screen& screen = Stage::get().screen();
  paintAhead(icon, screen.toPixels() * shown->stageMatrix(), QRect(QPoint(), screen.pixels));
}
