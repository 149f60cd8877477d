#pragma once

#include "platform/display/Container.h"

/// Finds and removes what stands in a container, by name or by class.
class DisplayObjectContainerUtil {
 public:
  DisplayObjectContainerUtil() = delete;

  /// Both remove the first match alone, and tell whether there was one.
  static bool removeChildByName(Container& container, const QString& name) {
    return remove(container, container.childByName(name));
  }
  template <class T>
  static bool removeChildByClass(Container& container) {
    return remove(container, first<T>(container));
  }
  template <class T>
  static bool containsByClass(const Container& container) {
    return first<T>(container) != nullptr;
  }

  template <class T = Node>
  static std::vector<Ref<T>> getAllChildren(const Container& container) {
    std::vector<Ref<T>> found;
    for (const Ref<Node>& child : container.children()) {
      if (auto match = child.as<T>()) found.push_back(match);
    }
    return found;
  }
  /// Everything inside, each node right before what it holds.
  template <class T = Node>
  static std::vector<Ref<T>> getAllChildrenRecursive(const Container& container) {
    std::vector<Ref<T>> found;
    visit(container, 0, [&](const Ref<Node>& node, int) {
      if (auto match = node.as<T>()) found.push_back(match);
    });
    return found;
  }

  /// Writes what stands in a container to the log, a line for each node.
  static void dumpDisplayObject(const Container& container, int depth = 0);

 private:
  template <class T>
  static Ref<Node> first(const Container& container) {
    for (const Ref<Node>& child : container.children()) {
      if (child.as<T>()) return child;
    }
    return nullptr;
  }
  static bool remove(Container& container, const Ref<Node>& child) {
    if (child) container.removeChild(child);
    return static_cast<bool>(child);
  }
  template <class Visitor>
  static void visit(const Container& container, int depth, const Visitor& visitor) {
    for (const Ref<Node>& child : container.children()) {
      visitor(child, depth);
      if (const Container* inner = child->asContainer()) visit(*inner, depth + 1, visitor);
    }
  }
};
