#pragma once

#include "zel/core/Scene.h"

/// A requested scene: one that exists, or a class of which one will be made when its turn comes.
class SceneEgg {
 public:
  SceneEgg() = default;
  SceneEgg(const ClassInfo& sceneClass) : class_(&sceneClass) {}
  SceneEgg(Scene* scene);
  template <class T>
  SceneEgg(const Ref<T>& scene) : SceneEgg(scene.get()) {}

  explicit operator bool() const { return class_ != nullptr; }
  const ClassInfo& clazz() const { return *class_; }
  const Ref<Scene>& instance() const { return instance_; }

  /// What the scene is given. One that exists has it at once.
  void setData(Value data);

  /// The scene with its data. A class gives a new one, which is still to be initialized.
  Ref<Scene> hatch();

 private:
  const ClassInfo* class_ = nullptr;
  Ref<Scene> instance_;
  Value data_;
};
