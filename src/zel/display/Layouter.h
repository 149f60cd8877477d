#pragma once

#include "platform/window/MouseCursor.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/NodeBuilder.h"

/// Places a node in one expression:
///
///     $(make<ItemView>()).scale(0.5).centerX().y(80).addTo(this);
///
/// Steps take effect at once and in order, so scale before you centre. Those of the second group
/// exist for the nodes that have such a property, and don't compile for others.
template <class T>
class Layouter : public NodeBuilder<Layouter<T>, T> {
 public:
  explicit Layouter(Ref<T> node) : NodeBuilder<Layouter, T>(std::move(node)) {}

  /// Puts the node as it is now in the middle of a parent of that size.
  Layouter& centerX(double parentWidth = LayoutConst::SCREEN_WIDTH, double offset = 0) {
    return this->x((parentWidth - this->node_->width()) / 2 + offset);
  }
  Layouter& centerY(double parentHeight = LayoutConst::SCREEN_HEIGHT, double offset = 0) {
    return this->y((parentHeight - this->node_->height()) / 2 + offset);
  }
  /// These scale the node to the size.
  Layouter& width(double value) {
    return this->run([&] { this->node_->setWidth(value); });
  }
  Layouter& height(double value) {
    return this->run([&] { this->node_->setHeight(value); });
  }
  Layouter& rect(double x, double y, double w, double h) {
    return this->pos(x, y).width(w).height(h);
  }
  /// The mouse pointer is a hand over the node.
  Layouter& buttonMode() {
    return this->run([&] { MouseCursor::showHandOver(*this->node_); });
  }

  Layouter& mouseChildren(bool flag) {
    return this->run([&] { this->node_->setMouseChildren(flag); });
  }
  Layouter& multiline() {
    return this->run([&] { this->node_->setMultiline(true); });
  }
  Layouter& enabled(bool flag) {
    return this->run([&] { this->node_->setEnabled(flag); });
  }
  Layouter& padding(double w, double h) {
    return this->run([&] { this->node_->setPadding(w, h); });
  }
  template <class Owner, class F>
  Layouter& onTouch(Owner* owner, F listener) {
    return this->run([&] { this->node_->sigTouch.add(owner, std::move(listener)); });
  }
  Layouter& life(double seconds) {
    return this->run([&] { this->node_->setLife(seconds); });
  }
  Layouter& isLoop(bool flag) {
    return this->run([&] { this->node_->isLoop = flag; });
  }
  Layouter& gotoAndPlay(int frame) {
    return this->run([&] { this->node_->gotoAndPlay(frame); });
  }
  Layouter& gotoAndStop(int frame) {
    return this->run([&] { this->node_->gotoAndStop(frame); });
  }
  Layouter& stop() {
    return this->run([&] { this->node_->stop(); });
  }

  Ref<T> asDisplayObject() const { return this->node_; }
};

template <class T>
Layouter<T> $(Ref<T> node) {
  return Layouter<T>(std::move(node));
}
template <class T>
Layouter<T> $(T* node) {
  return Layouter<T>(Ref<T>(node));
}
/// A part of a view.
template <class Part>
  requires requires(const Part& part) { part.ref(); }
auto $(const Part& part) {
  return $(part.ref());
}
