#pragma once

#include <QString>

#include "platform/base/Object.h"

/// What all fluent builders have in common: they hold one node, change it step by step, and end by
/// adding it to a parent. `Self` is the builder that derives from this, `T` the node's class.
template <class Self, class T>
class NodeBuilder {
 public:
  Self& x(double value) {
    return run([&] { node_->setX(value); });
  }
  Self& y(double value) {
    return run([&] { node_->setY(value); });
  }
  Self& pos(double x, double y) {
    return run([&] { node_->setPosition(x, y); });
  }
  Self& scale(double value) {
    return run([&] { node_->setScale(value); });
  }
  Self& scaleX(double value) {
    return run([&] { node_->setScaleX(value); });
  }
  Self& scaleY(double value) {
    return run([&] { node_->setScaleY(value); });
  }
  Self& rotation(double degrees) {
    return run([&] { node_->setRotation(degrees); });
  }
  Self& alpha(double value) {
    return run([&] { node_->setAlpha(value); });
  }
  Self& visible(bool flag) {
    return run([&] { node_->setVisible(flag); });
  }
  Self& name(const QString& text) {
    return run([&] { node_->setName(text); });
  }
  Self& mouseEnabled(bool flag) {
    return run([&] { node_->setMouseEnabled(flag); });
  }

  /// Adds the node in front of the parent's children, or at an index, and gives it back.
  template <class Parent>
  Ref<T> addTo(const Parent& parent) const {
    return parent->addChild(node_);
  }
  template <class Parent>
  Ref<T> addToAt(const Parent& parent, int index) const {
    return parent->addChildAt(node_, index);
  }

 protected:
  explicit NodeBuilder(Ref<T> node) : node_(std::move(node)) {}

  template <class Step>
  Self& run(Step step) {
    step();
    return static_cast<Self&>(*this);
  }

  Ref<T> node_;
};
