/*
 * Turns a request into a scene: an existing one gets its data at once, while a class keeps the
 * data here until hatch makes the scene and hands it over.
 */
#include "zel/core/SceneEgg.h"

namespace {

[[noreturn]] void refuse() {
  throw std::invalid_argument(
      "引数sceneには、Sceneのインスタンスか、Sceneクラス型を指定してください");
}

}  // namespace

SceneEgg::SceneEgg(Scene* scene) : instance_(scene) {
  if (!scene) refuse();
  class_ = &scene->classInfo();
}

void SceneEgg::setData(Value data) {
  if (instance_) {
    instance_->data = std::move(data);
  } else {
    data_ = std::move(data);
  }
}

Ref<Scene> SceneEgg::hatch() {
  Ref<Scene> scene = instance_;
  if (!scene) {
    scene = class_->create().as<Scene>();
    if (!scene) refuse();
    scene->data = data_;
  }
  return scene;
}
