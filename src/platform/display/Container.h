#pragma once

#include "platform/display/Node.h"

/// A node that holds others, drawn in their order: the last one in front.
class Container : public Node {
 public:
  ~Container() override;

  /// Adds in front of the others, or at an index. A child of another container leaves it first; one
  /// of this container only moves.
  template <class T>
  Ref<T> addChild(Ref<T> child) {
    insert(child, numChildren());
    return child;
  }
  template <class T>
  Ref<T> addChildAt(Ref<T> child, int index) {
    insert(child, index);
    return child;
  }
  /// Throws when the node is no child of this container.
  void removeChild(Node* child);
  void removeChild(const Ref<Node>& child) { removeChild(child.get()); }
  Ref<Node> removeChildAt(int index);
  void removeAllChildren();

  int numChildren() const { return static_cast<int>(children_.size()); }
  const std::vector<Ref<Node>>& children() const { return children_; }
  const Ref<Node>& childAt(int index) const { return children_.at(index); }
  int indexOf(const Node* child) const;  // -1 when it isn't one
  void setChildIndex(Node* child, int index);
  void moveToFront(Node* child) { setChildIndex(child, numChildren() - 1); }
  void swapChildren(Node* a, Node* b);

  /// The first child of that name, or null.
  Ref<Node> childByName(const QString& name) const;
  /// The nearest node of that name and type inside, a child before any grandchild; or null. A path
  /// such as "info.btnChange" looks for each name inside the one before it.
  template <class T = Node>
  Ref<T> find(const QString& path) const {
    auto fits = [](Node* node) { return dynamic_cast<T*>(node) != nullptr; };
    return Ref<T>(dynamic_cast<T*>(findNode(path, fits)));
  }

  /// Off: pointer events inside belong to this container itself. With `mouseEnabled` off as well,
  /// the pointer goes right through it and all that is ever put into it.
  bool mouseChildren() const { return mouseChildren_; }
  void setMouseChildren(bool enabled) { mouseChildren_ = enabled; }

  Container* asContainer() override { return this; }
  void dropCallbacks() override;

 protected:
  void addBounds(const Matrix& matrix, QRectF& bounds) const override;
  /// Every way of adding a child ends here.
  virtual void insert(Ref<Node> child, int index);

 private:
  Node* findNode(const QString& path, bool (*fits)(Node*)) const;
  Hit hit(QPointF point) override;

  std::vector<Ref<Node>> children_;
  bool mouseChildren_ = true;
};
