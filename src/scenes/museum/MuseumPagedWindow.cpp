#include "scenes/museum/MuseumPagedWindow.h"

#include "async/Tween.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/parts/PageArrow.h"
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
  pages_ = view_->pagePlace->addChild(Art::make(file_))->find<Clip>("pages");
  view_->btnClose->setVisible(!needWatchAllPage_);
  view_->btnLeft->sigTouch.add(this, [this] { showPage(pages_->currentFrame() - 1); });
  view_->btnRight->sigTouch.add(this, [this] { showPage(pages_->currentFrame() + 1); });
  showPage(1);
}

void MuseumPagedWindow::showPage(int page) {
  int last = pages_->totalFrames();
  pages_->gotoAndStop(page);
  view_->tfPage->setText(QString("%1 / %2").arg(page).arg(last));
  setArrowEnabled(*view_->btnLeft, page > 1);
  setArrowEnabled(*view_->btnRight, page < last);
  if (page == last) view_->btnClose->setVisible(true);
}

Future<> MuseumPagedWindow::show(const Ref<Container>& container, bool dark) {
  auto layer = container->addChild(make<Container>());
  if (dark) {
    layer->addChild(make<TransparentTouchButton>(
        LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
        TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.7, .fillOutScreen = true}));
  }
  setPosition((LayoutConst::SCREEN_WIDTH - MuseumPagesView::Width) / 2,
              -MuseumPagesView::Height - 10);
  layer->addChild(Ref<Node>(this));
  setTouchable(false);
  double restY = (LayoutConst::SCREEN_HEIGHT - MuseumPagesView::Height) / 2;
  Tween::to(this, 0.5, {.y = restY}, Ease::QuadOut)->done().then(this, [this] {
    setTouchable(true);
  });

  Completer<> closed;
  view_->btnClose->sigTouch.addOnce(this, [this, closed] {
    Ref<Container> gone(parent());
    gone->removeFromParent();
    gone->dispose();
    closed.complete();
  });
  return closed.future();
}

void MuseumPagedWindow::setTouchable(bool touchable) {
  for (auto* button : {&view_->btnLeft, &view_->btnRight, &view_->btnClose}) {
    touchable ? (*button)->refreshTouchArea() : (*button)->removeTouchArea();
  }
}
