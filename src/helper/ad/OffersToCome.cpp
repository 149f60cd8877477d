// To come.
#include "helper/ad/AdVideoAddSalaryTask.h"
#include "helper/ad/AdVideoKmoneyTask.h"
#include "helper/ad/FatigueFreeRecoveryHelper.h"
#include "model/ChangeValues.h"
#include "zel/core/Scene.h"

// Completes at once with null, which callers already take to mean that nothing was recovered.
Future<Ref<ChangeValues>> FatigueFreeRecoveryHelper::freeRecovery() {
  return Futures::success(Ref<ChangeValues>());
}

AdVideoKmoneyTask::AdVideoKmoneyTask(Scene* scene, MiniKurage*) : scene_(scene) {}
// Drops the error and answers with success.
Future<> AdVideoKmoneyTask::onErrorByExecutor(const Error&) {
  return Futures::success();
}
void AdVideoKmoneyTask::run(const Value&) {
  follow(Futures::success());
}

AdVideoAddSalaryTask::AdVideoAddSalaryTask(Scene* scene, int addTolmi)
    : scene_(scene), addTolmi_(addTolmi) {}
void AdVideoAddSalaryTask::dropCallbacks() {
  FutureTask::dropCallbacks();
}
// Follows a future that has already succeeded, so no window opens and no video plays.
void AdVideoAddSalaryTask::run(const Value&) {
  follow(Futures::success());
}
