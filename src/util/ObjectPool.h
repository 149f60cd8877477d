#pragma once

#include <map>

#include "platform/clip/Loader.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"

/// Pieces of a screen that are dear to make and wanted again, such as the icons of a page that was
/// turned. It belongs to one scene, which disposes of it.
class ObjectPool : public Object {
 public:
  void push(const QString& key, Ref<Object> object) { datas_[key].push_back(std::move(object)); }
  /// The last one that was put under that key; null when there is none.
  template <class T = Object>
  Ref<T> pop(const QString& key) {
    std::vector<Ref<Object>>& stack = datas_[key];
    if (stack.empty()) return nullptr;
    Ref<T> last = stack.back().as<T>();
    stack.pop_back();
    return last;
  }

  /// Pictures give their memory back, and nodes are disposed of.
  void dispose() override {
    for (const auto& [key, stack] : std::exchange(datas_, {})) {
      for (const Ref<Object>& object : stack) release(object);
    }
    Object::dispose();
  }

 private:
  static void release(const Ref<Object>& object) {
    auto bitmap = object.as<Bitmap>();
    if (auto pixels = bitmap ? bitmap->pixels() : object.as<Pixels>()) pixels->free();
    if (auto loader = object.as<Loader>()) loader->unload();
    if (auto node = object.as<Node>()) node->dispose();
  }

  std::map<QString, std::vector<Ref<Object>>> datas_;
};
