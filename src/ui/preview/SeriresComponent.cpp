/*
 * Lays out a series as a title, a row of small icons and one touch button over both, and opens the
 * full list on a tap. setUp() looks up and sorts the members once, and openList() reuses them. The
 * opened scene is remembered in a file-wide weak reference, through which alreadyShowSerires() can
 * tell previews to leave the strip out.
 */
#include "ui/preview/SeriresComponent.h"

#include <ranges>

#include "helper/item/ItemUtil.h"
#include "model/Master.h"
#include "scenes/select/CommonShowItemScene.h"
#include "ui/item/ItemIcon.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/util/StringUtil.h"

namespace {
WeakRef<Scene> seriesList;
}

// The weak reference doesn't keep the list alive, and a list still held elsewhere may have left
// the screen, so it must also be the running scene or on the stack.
bool SeriresComponent::alreadyShowSerires() {
  Ref<Scene> list = seriesList.lock();
  return list && (list == Director::runningScene() ||
                  std::ranges::count(Director::stackScenes(), list) > 0);
}

void SeriresComponent::setUp() {
  MSprite::setUp();
  FTETextFieldBuilder::build(title()).width(400).size(24).color(0xFFFFFF).x(3).addTo(this);
  members_ = Master::itemInfoManager()->findItemInfoBySeries(info_->series);
  std::ranges::sort(members_, {}, [](const Ref<ItemInfo>& member) { return member->id; });
  int x = 0;
  for (const Ref<ItemInfo>& member : members_ | std::views::take(MAX_ICONS)) {
    $(make<ItemIcon>(member, ICON_WIDTH)).pos(x, 34).addTo(this);
    x += ICON_WIDTH + GAP;
  }
  if (members_.size() > MAX_ICONS) {
    FTETextFieldBuilder::build("…").width(ICON_WIDTH).color(0xFFFFFF).pos(x, 40).addTo(this);
    x += ICON_WIDTH;
  }
  // Takes the wider of row and title. Three icons end at x 150, which is 140 without the last gap;
  // a title length of 16 asks for 216 and wins. Without members the row counts as -10.
  int width = std::max(x - GAP, StringUtil::getMultiByteLength(title()) * 12 + 24);
  $(make<TransparentTouchButton>(width + 20, 100,
                                 TransparentTouchButton::Options{.autoRemove = false}))
      .name("btnSeries")
      .pos(-10, -10)
      .onTouch(this, &SeriresComponent::openList)
      .addTo(this);
}

void SeriresComponent::openList() {
  Ref<Scene> list = make<CommonShowItemScene>(ItemUtil::itemInfoToItem(members_), title());
  // Remembered before the push, so that whatever the new scene builds already finds the list.
  seriesList = list;
  Director::pushScene(list);
}
