#pragma once

#include "platform/base/Signal.h"

class Scene;

/// The large advertisement that comes up at some starts, over the first screen. What else wants to
/// come up there waits for its end.
class AppOpenAd : public Object {
 public:
  /// Shows it when one is due and can be had while that scene runs.
  void start(Ref<Scene> scene);
  /// It is being loaded or shown.
  bool isBusy() const { return busy_; }
  /// Over: whether it was shown.
  Signal<bool> sigComplete;

 private:
  void show(const Ref<Scene>& scene);
  void finish(bool shown);
  void hint();
  void hintAgain(double seconds);

  bool busy_ = false;
};
