#pragma once

#include <deque>

#include "async/Futures.h"
#include "ui/popup/PopupChoice.h"
#include "util/FutureCreator.h"
#include "zel/core/Scene.h"
#include "zel/display/text/FTETextField.h"

class LoadingSceneView;

/// Loads everything that a screen needs, behind a gauge, and then gives way to it. Each kind of
/// screen derives its own:
///
///     class MuseumLoadingScene : public LoadingBaseScene {
///       AnyFuture load() override { return Futures::parallel(createFuture(clip_, "背景"), …); }
///       void onCompleteLoad() override { Director::replaceScene(classOf<MuseumScene>(), …); }
///     };
///
/// A load is never cancelled. Who replaces the scene while it still loads, to try once more, does
/// nothing when the old load comes to its end after all.
class LoadingBaseScene : public Scene {
 public:
  /// How often in a row loading took too long and was begun anew, whatever the screen.
  static inline PerProgram<int> retryCount = 0;

  Signal<> sigMAXRetry;  // it took too long, and there is no other try
  /// For who answers that signal. It says nothing when the player knows already what has failed.
  Future<> tellGivingUp();

  bool globalTabEnabled() const override { return false; }
  bool isSupportedWideScreen() const override { return true; }

 protected:
  int MAX_RETRY = 2;
  double TimeoutSec = 15;  // of the scene's own time

  /// Begins to load all of it. Its progress moves the gauge.
  virtual AnyFuture load() = 0;
  using Steps = std::vector<std::function<void()>>;
  /// What is to be made of that, such as baked pictures. Each step gets a frame of its own, while
  /// the gauge shows full. When one throws, the load counts as failed.
  virtual Steps preparations() { return {}; }
  /// All is there: replace this scene. When it throws, the load counts as failed.
  virtual void onCompleteLoad() = 0;
  /// It took too long: begin anew with another scene of the kind. False when there's no such way.
  virtual bool retry() { return false; }
  /// For the popup that may come up afterwards.
  virtual PopupChoice::Destination destination() const { return PopupChoice::Destination::Other; }
  virtual QString createLoadingText(int percent) const;

  // What failed, as long as the scene is in front.
  virtual void handlePararellError(const std::vector<Ref<ParallelResult>>& results);
  virtual void handleError(const Error& error);
  Signal<> sigError;  // the player has been told
  /// In a box that goes with this scene.
  static Future<> tell(const QString& title, const QString& message);
  /// He has been told in these boxes. Once they are closed, what would follow the time-out follows
  /// soon, unless a listener of `sigError` has given him buttons.
  void followUp(const std::vector<AnyFuture>& boxes);

  /// Notes in the corner that this part has come.
  template <class T>
  Future<T> createFuture(const Future<T>& part, const QString& typeName) {
    part.then(this, [this, typeName] { noteLoaded(typeName); });
    return part;
  }
  Future<Ref<Loader>> createFuture(const Ref<Loader>& loader, const QString& typeName) {
    return createFuture(FutureCreator::loader(loader), typeName);
  }

  void initialize() final;
  void finalize() override;

  Ref<LoadingSceneView> view;
  Ref<FTETextField> ftfPercent, ftfInfoLeft, ftfInfoRight;

 private:
  void buildTexts();
  void startLoad();
  void handOver();
  void takeSteps(std::deque<std::function<void()>> steps, double wait);
  void showProgress(double ratio);
  void noteLoaded(const QString& typeName);
  void watch();
  void tryAgain();
  void giveUp();
  void makeRoom();
  void takeRoomBack();

  static inline PerProgram<int> silentTries_ = 0;  // in a row, whatever the screen
  bool isLoaded_ = false, isTold_ = false;
  double noteShift_ = 0;  // below a banner
};
