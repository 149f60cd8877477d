/*
 * Shows pages from an art file in a window that slides in over a container. setUp() puts the art
 * into a common frame and leaves the turning to ClipPages, while show() places the window and
 * reports its closing through a future. Window and pane share one layer, so both go together.
 */
#include "scenes/museum/MuseumPagedWindow.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/list/ClipPages.h"
#include "ui/window/WindowSlide.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

class MuseumPagesView : public ViewOf<MuseumPagesView> {
 public:
  static constexpr auto File = "museum/pages.svg";
  static constexpr double Width = 800, Height = 580;

  Part<Container> pagePlace{this, "pagePlace"};
  Part<TmButton> btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"}, btnClose{this, "btnClose"};
  Part<Text> tfPage{this, "tfPage"};
};

MuseumPagedWindow::MuseumPagedWindow(const char* file, bool needWatchAllPage)
    : file_(file), needWatchAllPage_(needWatchAllPage) {}

MuseumPagedWindow::~MuseumPagedWindow() = default;

void MuseumPagedWindow::setUp() {
  Container::setUp();
  setName("pagedWindow");
  view_ = addChild(make<MuseumPagesView>());
  // Each art file has to hold a clip named "pages"; its frames are what ClipPages turns.
  auto pages = view_->pagePlace->addChild(Art::make(file_))->find<Clip>("pages");
  view_->btnClose->setVisible(!needWatchAllPage_);
  keep(make<ClipPages>(ClipPages::Parts{*pages, *view_->btnLeft, *view_->btnRight, *view_->btnClose,
                                        *view_->tfPage}));
}

Future<> MuseumPagedWindow::show(const Ref<Container>& container, bool dark) {
  auto layer = container->addChild(make<Container>());
  if (dark) {
    layer->addChild(TransparentTouchButton::createPane(0.7));
  }
  // Starts just out of sight, at y = -580 - 10 = -590, and then slides to the middle of the
  // screen.
  setPosition((LayoutConst::SCREEN_WIDTH - MuseumPagesView::Width) / 2,
              -MuseumPagesView::Height - 10);
  layer->addChild(Ref<Node>(this));
  WindowSlide::in(*this, 0.5, (LayoutConst::SCREEN_HEIGHT - MuseumPagesView::Height) / 2);

  Completer<> closed;
  view_->btnClose->sigTouch.addOnce(this, [this, closed] {
    // The parent is the layer made above, so the pane goes with the window. The reference keeps it
    // alive between removal and disposal.
    Ref<Container> gone(parent());
    gone->removeFromParent();
    gone->dispose();
    closed.complete();
  });
  return closed.future();
}
