#pragma once

#include <functional>

#include "task/FutureTask.h"

class Pixels;
class Scene;
class ScreenShotModeView;

/// The game's camera. It takes a picture of all but the navigation bar at once, and shows it until
/// the player closes it. He may save and share it, and at home enter it in a running contest. The
/// screen is one that draws into the margins, and hides its own buttons before the start.
class ScreenShotTask : public FutureTask {
 public:
  /// A shared picture comes with the message; the other text is for the share screen.
  ScreenShotTask(Ref<Scene> scene, QString shareMessage, QString twitterAdditionalText = {})
      : scene_(std::move(scene)),
        shareMessage_(std::move(shareMessage)),
        twitterAdditionalText_(std::move(twitterAdditionalText)) {}

  // For what must be elsewhere, or gone, in the picture: the screen's own, and anybody's. The
  // signals come between the two functions.
  std::function<void()> beforeCaptureFunc, afterCaptureFunc;
  static inline Signal<> sigBeforeCapture, sigAfterCapture;

 protected:
  void run(const Value& input) override;

 private:
  void capture();
  void save();
  void share();
  void enterContest();
  void close();

  Ref<Scene> scene_;
  QString shareMessage_, twitterAdditionalText_;
  Ref<Pixels> picture_;
  Ref<ScreenShotModeView> view_;
  bool isSaving_ = false;
};
