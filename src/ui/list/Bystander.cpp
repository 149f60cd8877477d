/*
 * While on the stage, looks at each frame whether a visible list under the UI root has rows over
 * its own place, and hides or shows itself accordingly. Without a UI root it shows.
 */
#include "ui/list/Bystander.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/Art.h"
#include "platform/stage/Stage.h"

namespace {

const bool knowsBystander = Art::addClass<Bystander>("Bystander");

/// Lists that lie in there, a page that isn't shown left out.
bool rowsCover(const QRectF& place, const Container& layout) {
  if (!layout.visible()) return false;
  if (auto* list = dynamic_cast<const UIList*>(&layout)) {
    // The rows are mapped to stage coordinates, the same that `giveWay` uses for the place;
    // otherwise the two rectangles couldn't be compared.
    return list->stageMatrix().map(list->rowsAtRest()).intersects(place);
  }
  return std::ranges::any_of(layout.children(), [&](const Ref<Node>& child) {
    Container* part = child->asContainer();
    return part && rowsCover(place, *part);
  });
}

}  // namespace

void Bystander::onAddedToStage() {
  Container::onAddedToStage();
  Stage::get().sigFrame.add(this, &Bystander::giveWay);
}

void Bystander::onRemovedFromStage() {
  Stage::get().sigFrame.remove(this, &Bystander::giveWay);
  Container::onRemovedFromStage();
}

void Bystander::giveWay() {
  const Ref<Container>& layout = UI::root();
  setVisible(!layout || !rowsCover(boundsIn(Stage::get()), *layout));
}
