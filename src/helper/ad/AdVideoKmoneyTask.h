#pragma once

#include "task/FutureTask.h"

class ChangeValues;
class CofirnAdVideoView;
class MiniKurage;
class Scene;

/// Offers K-money for a video, in a window on that scene; completes when the window has closed.
/// The player can also hide the small jellyfish here.
class AdVideoKmoneyTask : public FutureTask {
 public:
  /// The jellyfish that was tapped for it, if one was.
  explicit AdVideoKmoneyTask(Scene* scene, MiniKurage* kurage = nullptr);

 protected:
  void run(const Value&) override;

 private:
  void watch();
  void collect(const Future<Ref<ChangeValues>>& claim);
  void enableButtons(bool enabled);
  void cancel();
  void close();

  WeakRef<Scene> scene_;
  Ref<MiniKurage> kurage_;
  WeakRef<CofirnAdVideoView> view_;
};
