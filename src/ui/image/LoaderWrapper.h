#pragma once

#include "platform/clip/Loader.h"
#include "zel/display/MSprite.h"

/// The place of a picture that is on its way: a loading mark, and then the picture. When that
/// fails or takes over 20 seconds, `errorObj` shows instead, and for good.
class LoaderWrapper : public MSprite {
 public:
  /// The content is given that size; -1 leaves it its own. The loading mark takes the same size,
  /// or without `fitLoadingObj` stands in its middle.
  LoaderWrapper(Ref<Loader> loader, Ref<Node> loadingObj, double contentWidth = -1,
                double contentHeight = -1, bool fitLoadingObj = true);
  /// For the content server's icon of that name, with the usual marks.
  static Ref<LoaderWrapper> createIcon(const QString& iconName);
  static Ref<Node> createLoadingMark();  // around its middle, 70 high
  static Ref<Node> createErrorPicture();

  Ref<Node> errorObj;
  /// Moves both marks, for content that isn't drawn around its middle.
  void setMarkOffset(QPointF offset) { marks_->setPosition(offset.x(), offset.y()); }

  Signal<LoaderWrapper*> sigComplete;
  Signal<const Error&> sigError;
  bool isComplete() const { return isComplete_; }
  bool isError() const { return isError_; }
  const Ref<Loader>& loader() const { return loader_; }  // null once it is disposed of

  /// A pool's wrapper outlives the cells that show it, and goes on loading.
  bool disableDispose = false;
  /// Says that the parent which it has now is yet to be shown.
  void reserve() { isReserved_ = !isOnStage(); }
  bool isFree() const { return !isOnStage() && !(isReserved_ && parent()); }

  /// Empties it; it stays where it is.
  void dispose() override;
  void dropCallbacks() override;

 protected:
  void setUp() override;
  void onAddedToStage() override;

 private:
  void showContent();
  void showError(const Error& error);

  Ref<Loader> loader_;
  Ref<Node> loadingObj_;
  Ref<Container> marks_;
  double contentWidth_, contentHeight_;
  bool fitLoadingObj_;
  bool isComplete_ = false, isError_ = false, isReserved_ = false;
};
