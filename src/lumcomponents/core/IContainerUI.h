#pragma once

#include "lumcomponents/core/IComponentUI.h"
#include "platform/display/Container.h"

/// A component that holds others.
class IContainerUI : public virtual IComponentUI {
 public:
  /// Destroys and removes every child.
  virtual void clear() = 0;

  /// The first component with that id inside, depth first; null when there is none, or it is of
  /// another class. Lists look in the given row alone.
  template <class T = Node>
  Ref<T> findViewById(const QString& id, int row = -1, int group = -1) const {
    return Ref<T>(dynamic_cast<T*>(findView(id, row, group)));
  }
  virtual Node* findView(const QString& id, int row, int group) const = 0;
  /// The node itself when it has that id, or what it finds inside.
  static Node* findViewFrom(Node& node, const QString& id, int row, int group) {
    if (node.name() == id) return &node;
    auto* container = dynamic_cast<IContainerUI*>(&node);
    return container ? container->findView(id, row, group) : nullptr;
  }

  virtual std::vector<Ref<Container>> pages() = 0;
  virtual const LayoutXml& xml() const = 0;
  /// Paints the container's own background again.
  virtual void drawComponent() {}
};
