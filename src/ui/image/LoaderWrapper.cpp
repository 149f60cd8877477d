/*
 * Shows a loading mark while a loader works, then swaps it for the loader's content or for
 * `errorObj`. `setUp` places the mark and starts the wait, which ends in `showContent` or
 * `showError`; both take the mark away, set their flag and then dispatch their signal. The marks
 * have a container of their own, so they can be shifted without the picture. While
 * `disableDispose` is set, `dispose` and `dropCallbacks` do nothing, and the loading goes on.
 */
#include "ui/image/LoaderWrapper.h"

#include "platform/art/Art.h"
#include "service/LoaderService.h"
#include "util/FutureCreator.h"

LoaderWrapper::LoaderWrapper(Ref<Loader> loader, Ref<Node> loadingObj, double contentWidth,
                             double contentHeight, bool fitLoadingObj)
    : loader_(std::move(loader)),
      loadingObj_(std::move(loadingObj)),
      contentWidth_(contentWidth),
      contentHeight_(contentHeight),
      fitLoadingObj_(fitLoadingObj) {}

Ref<LoaderWrapper> LoaderWrapper::createIcon(const QString& iconName) {
  auto wrapper = make<LoaderWrapper>($loader().createIconLoader(iconName), createLoadingMark());
  wrapper->errorObj = createErrorPicture();
  return wrapper;
}

Ref<Node> LoaderWrapper::createLoadingMark() {
  return Art::make("ui/item/cell.svg#item_loading_icon");
}

Ref<Node> LoaderWrapper::createErrorPicture() {
  auto picture = Art::make("ui/item/cell.svg#error_loading_img");
  picture->setName("noPicture");
  return picture;
}

void LoaderWrapper::setUp() {
  MSprite::setUp();
  if (fitLoadingObj_) {
    if (contentWidth_ != -1) loadingObj_->setWidth(contentWidth_);
    if (contentHeight_ != -1) loadingObj_->setHeight(contentHeight_);
  } else {
    QPointF middle = loadingObj_->bounds().center();
    // For a width of 130 and a mark whose middle is at 35, x grows by 65 - 35 = 30.
    if (contentWidth_ != -1) loadingObj_->setX(loadingObj_->x() + contentWidth_ / 2 - middle.x());
    if (contentHeight_ != -1) loadingObj_->setY(loadingObj_->y() + contentHeight_ / 2 - middle.y());
  }
  marks_ = addChild(make<Container>());
  marks_->addChild(loadingObj_);
  FutureCreator::loader(loader_).within(20).then(this, &LoaderWrapper::showContent,
                                                 &LoaderWrapper::showError);
}

void LoaderWrapper::showContent() {
  std::exchange(loadingObj_, nullptr)->removeFromParent();
  if (contentWidth_ != -1) loader_->content()->setWidth(contentWidth_);
  if (contentHeight_ != -1) loader_->content()->setHeight(contentHeight_);
  addChild(loader_);
  // Set before the dispatch, so that a listener already finds `isComplete()` true.
  isComplete_ = true;
  sigComplete.dispatch(this);
}

void LoaderWrapper::showError(const Error& error) {
  std::exchange(loadingObj_, nullptr)->removeFromParent();
  if (errorObj) {
    errorObj->setPosition((contentWidth_ - errorObj->width()) / 2,
                          (contentHeight_ - errorObj->height()) / 2);
    marks_->addChild(errorObj);
  }
  isError_ = true;
  sigError.dispatch(error);
}

void LoaderWrapper::onAddedToStage() {
  MSprite::onAddedToStage();
  // From now on `isOnStage` tells whether it is in use; once it leaves the stage it counts as
  // free, even if it still has a parent.
  isReserved_ = false;
}

void LoaderWrapper::dispose() {
  if (disableDispose) return;
  // A second call finds no loader and doesn't unload again.
  if (loader_) std::exchange(loader_, nullptr)->unload();
  MSprite::dispose();
}

void LoaderWrapper::dropCallbacks() {
  if (!disableDispose) MSprite::dropCallbacks();
}
