#pragma once

#include "platform/clip/Loader.h"
#include "task/SlidingTask.h"

/// Fetches a picture from the content server under the busy screen, and shows it until a tap on the
/// stage. Buttons keep working, unless the caller switches them off. Fails when it can't be had.
class ShowLoaderTask : public SlidingTask {
 public:
  ShowLoaderTask(QString path, Ref<Container> container, bool darkenBg = false, double scale = 1,
                 std::optional<int> x = {}, std::optional<int> y = {})
      : SlidingTask(std::move(container)),
        showX(x),
        showY(y),
        path_(std::move(path)),
        darken_(darkenBg),
        scale_(scale) {}

  double darkAlpha = 0.5;
  std::optional<int> showX, showY;  // where it rests, if not in the middle

  Signal<const Ref<Loader>&> sigCompleteLoad;  // it may be changed before it is shown

  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 protected:
  void run(const Value& input) override;
  void onGone() override { loader->unload(); }

  Ref<Loader> loader;  // once it has loaded

 private:
  void stopWaiting();

  QString path_;
  bool darken_;
  double scale_;
  bool isWaiting_ = false;
};
