/*
 * Lays a dark pane and the centred case window over the container. Choosing and closing both end
 * in `finish`, which removes the pane and completes with the case or null.
 */
#include "task/ShowSelectCaseTask.h"

#include "ui/item/SelectCaseWindow.h"
#include "zel/display/TransparentTouchButton.h"

void ShowSelectCaseTask::run(const Value&) {
  auto darkFill = container_->addChild(TransparentTouchButton::createPane(0.6));
  auto window = make<SelectCaseWindow>(material_, notUsable_);
  $(window).centerX().centerY().addTo(container_);

  auto finish = [this, darkFill](const Ref<ItemInfoCase>& chosen) {
    darkFill->removeFromParent();
    complete(chosen);
  };
  window->sigSelectCase.addOnce(this, finish);
  window->sigClose.addOnce(this, [finish] { finish(nullptr); });
}
