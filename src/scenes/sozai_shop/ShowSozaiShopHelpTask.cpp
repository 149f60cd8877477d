/*
 * Opens the help window in a modal layer, lets it slide in and ends the task when the layer
 * closes. The paging is set up before the window opens, and the close button serves both the
 * paging and the layer.
 */
#include "scenes/sozai_shop/ShowSozaiShopHelpTask.h"

#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "platform/text/Text.h"
#include "ui/list/ClipPages.h"
#include "ui/window/ModalLayer.h"
#include "ui/window/WindowSlide.h"
#include "zel/ui/component/TmButton.h"

class HelpSozaiShopWindow : public ViewOf<HelpSozaiShopWindow> {
 public:
  static constexpr auto File = "sozai_shop/help.svg";

  Part<TmButton> btnClose{this, "btnClose"};

  void startPaging() {
    keep(make<ClipPages>(ClipPages::Parts{*pages_, *btnLeft_, *btnRight_, *btnClose, *tfPage_}));
  }

 private:
  Part<Clip> pages_{this, "pages"};
  Part<TmButton> btnLeft_{this, "btnLeft"}, btnRight_{this, "btnRight"};
  Part<Text> tfPage_{this, "tfPage"};
};

void ShowSozaiShopHelpTask::run(const Value&) {
  auto window = make<HelpSozaiShopWindow>();
  // Hidden at first if all pages must be seen; ClipPages gets the same button.
  window->btnClose->setVisible(!needWatchAllPage_);
  window->startPaging();
  Ref<ModalLayer> layer = ModalLayer::open(container_, window);
  follow(layer->closeOn(*window->btnClose));

  // The resting place is read before the window moves out of sight: a height of 800 puts it at
  // -810, and the slide brings it back to restY.
  double restY = window->y();
  window->setY(-window->height() - 10);
  WindowSlide::in(*window, 0.5, restY);
}
