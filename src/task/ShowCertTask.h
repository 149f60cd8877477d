#pragma once

#include "model/reward/CertInfo.h"
#include "platform/display/Container.h"
#include "task/FutureTask.h"

class Loader;

/// Drops one certificate in, with the names of the player and his creature on it, until a tap on
/// the stage. An award is then followed by its rewards. Fails when the picture can't be had.
class ShowCertTask : public FutureTask {
 public:
  struct Options {
    bool darken = false;
    bool isGet = false;  // it is being awarded, and not just looked at
    int offsetX = 0;
  };

  ShowCertTask(Ref<CertInfo> cert, Ref<Container> container, Options options)
      : cert_(std::move(cert)), container_(std::move(container)), options_(options) {}

  /// The one that is on its way to the screen, or null. It still waits, and so may be told again.
  static inline PerProgram<Ref<CertInfo>> currentCertInfo;

  /// The award counts as shown.
  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 protected:
  void run(const Value& input) override;

 private:
  void onArrived(const Node& picture);
  void forgetCurrent();
  void noteShown();
  void presentBonus();
  Ref<FutureTask> stampTask(int stampId);

  Ref<CertInfo> cert_;
  Ref<Container> container_;
  Options options_;
  Ref<Container> marks_;
};
