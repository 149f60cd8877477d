#include "scenes/sozai_shop/ShowSozaiShopHelpTask.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "platform/text/Text.h"
#include "ui/window/ModalLayer.h"
#include "zel/ui/component/TmButton.h"

class HelpSozaiShopWindow : public ViewOf<HelpSozaiShopWindow> {
 public:
  static constexpr auto File = "sozai_shop/help.svg";

  Part<TmButton> btnClose{this, "btnClose"};

  void showPage(int page) {
    int last = pages_->totalFrames();
    pages_->gotoAndStop(page);
    tfPage_->setText(QString("%1 / %2").arg(page).arg(last));
    btnLeft_->setEnabled(page > 1);
    btnRight_->setEnabled(page < last);
    if (page == last) btnClose->setVisible(true);
  }
  void refreshTouchArea() {
    for (TmButton* button : {btnLeft_.get(), btnRight_.get(), btnClose.get()}) {
      button->refreshTouchArea();
    }
  }

 protected:
  void setUp() override {
    ViewOf::setUp();
    btnLeft_->sigTouch.add(this, [this] { showPage(pages_->currentFrame() - 1); });
    btnRight_->sigTouch.add(this, [this] { showPage(pages_->currentFrame() + 1); });
  }

 private:
  Part<Clip> pages_{this, "pages"};
  Part<TmButton> btnLeft_{this, "btnLeft"}, btnRight_{this, "btnRight"};
  Part<Text> tfPage_{this, "tfPage"};
};

void ShowSozaiShopHelpTask::run(const Value&) {
  auto window = make<HelpSozaiShopWindow>();
  window->btnClose->setVisible(!needWatchAllPage_);
  window->showPage(1);
  Ref<ModalLayer> layer = ModalLayer::open(container_, window);
  endWith(*container_);
  follow(layer->closeOn(*window->btnClose));

  double restY = window->y();
  window->setY(-window->height() - 10);
  Tween::to(window.get(), 0.5, {.y = restY}, Ease::QuadOut)
      ->done()
      .then(window.get(), &HelpSozaiShopWindow::refreshTouchArea);
}

Future<> ShowSozaiShopHelpTask::onErrorByExecutor(const Error&) {
  return Futures::success();
}
