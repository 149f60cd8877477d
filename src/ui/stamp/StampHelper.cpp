/*
 * Builds stamp pictures that load by themselves, and the picker and windows around them. Both ways
 * to pick a stamp go through openStampPicker(), which lays a SelectStampComponent over the running
 * scene and turns its first sigClose into the result of a future. Both windows come from
 * makeStampWindow(), and differ in their view and in whether a button closes them.
 */
#include "ui/stamp/StampHelper.h"

#include "platform/art/View.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/GlobalTab.h"
#include "ui/image/LoaderWrapper.h"
#include "ui/stamp/SelectStampComponent.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct StampWindowView : ViewOf<StampWindowView> {
  static constexpr auto File = "ui/stamp/explain.svg";
  Part<Text> title{this, "title"};
};

struct GetStampWindowView : ViewOf<GetStampWindowView> {
  static constexpr auto File = "ui/stamp/get.svg";
  Part<Text> title{this, "title"};
  Part<TmButton> btnOk{this, "btnOk"};
};

template <class Window>
Ref<Window> makeStampWindow(int stampId, const QString& title) {
  auto window = make<Window>();
  window->title->setText(title);
  $(StampHelper::createStampLoaderWrapper(stampId, 278, 240)).pos(280, 84).addTo(window);
  return window;
}

Future<int> openStampPicker(const Ref<Message>& message, const QString& customTitle) {
  Ref<Scene> scene = Director::runningScene();
  auto picker = make<SelectStampComponent>(message, customTitle);
  scene->addChild(picker);
  // It takes the whole width, and so stands like a screen without the navigation bar.
  bool hasBar = scene->globalTabVisibleOnNarrowScreen() && GlobalTab::instance().visible();
  if (hasBar) {
    // Narrow: the bar is hidden and the picker stands at 0. Wide: the bar stays and the picker
    // moves left by half its width. Each case sets everything the other one changes, so this may
    // run again whenever the screen changes shape.
    ScreenResolutionUtil::keepFitted(*picker, [picker = picker.get()] {
      bool isNarrow = ScreenResolutionUtil::isNarrowScreen();
      GlobalTab::instance().setVisible(!isNarrow);
      isNarrow ? Director::showWings() : Director::showShortWings();
      double x = isNarrow ? 0 : -GlobalTab::VIEW_WIDTH / 2;
      TouchManager::move(*picker, {x, picker->y()});
    });
  }

  Completer<int> chosen;
  // The picker is held as a bare pointer, since a Ref inside its own signal would keep it alive.
  // The bar and the wings are put back before the future completes, so that whoever waits for the
  // stamp finds them in place.
  picker->sigClose.addOnce(picker.get(), [=, picker = picker.get()](int stampId) {
    picker->dispose();
    if (hasBar) {
      GlobalTab::instance().setVisible(true);
      Director::showWings();
    }
    chosen.complete(stampId);
  });
  return chosen.future();
}

}  // namespace

Ref<LoaderWrapper> StampHelper::createStampLoaderWrapper(int stampId, double width, double height) {
  auto waiting = Art::make("common.svg#loadingIcon");
  waiting->setScale(0.5);
  auto wrapper =
      make<LoaderWrapper>($loader().createStampLoader(stampId), waiting, width, height, false);

  auto failed = make<Container>();
  failed->addChild(make<Shape>())->fill(0xCCCCCC).roundRect(0, 0, width, height, 24);
  auto mark = failed->addChild(LoaderWrapper::createErrorPicture());
  // Puts the middle of the mark, not its origin, in the middle of the box. In one of 162 by 140, a
  // mark whose bounds centre on (20, 20) goes to (61, 50).
  QPointF place = QPointF(width, height) / 2 - mark->contentBounds().center();
  mark->setPosition(place.x(), place.y());
  wrapper->errorObj = failed;

  // Whoever takes the picture off the stage needn't dispose of it, but can't put it back either.
  wrapper->sigRemovedFromStage().add(wrapper.get(), &LoaderWrapper::dispose);
  return wrapper;
}

Future<int> StampHelper::choiceStamp(const QString& customTitle) {
  return openStampPicker(nullptr, customTitle);
}

Future<int> StampHelper::replyWithStamp(const Ref<Message>& message) {
  return openStampPicker(message, {});
}

void StampHelper::showExplainStampWindow(int stampId, const QString& title,
                                         const Ref<Container>& container) {
  $(makeStampWindow<StampWindowView>(stampId, title)).pos(60, 108).addTo(container);
}

Future<> StampHelper::showGetStampWindow(int stampId, const QString& title,
                                         const Ref<Container>& container) {
  auto window = $(makeStampWindow<GetStampWindowView>(stampId, title)).pos(60, 98).addTo(container);
  Completer<> closed;
  // The window leaves its container first, so that it is gone when the future completes.
  window->btnOk->sigTouch.addOnce(window.get(), [window = window.get(), closed] {
    window->removeFromParent();
    closed.complete();
  });
  return closed.future();
}
