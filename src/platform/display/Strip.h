#pragma once

#include <span>

#include "platform/display/Container.h"

/// A column that is far longer than the screen, such as the rows of a list. Drawing it costs what
/// its seen part costs.
///
/// Its children stand in order from the top down, and none reaches past its neighbours. Behind them
/// lie stamps: drawings that are shown many times without a node for each.
class Strip final : public Container {
 public:
  Strip();
  ~Strip() override;

  /// So many of the first children may stand anywhere.
  int numFree() const { return numFree_; }
  void setNumFree(int count) { numFree_ = count; }

  /// Shows what the node draws itself at that place, over the stamps so far. It must not be drawn
  /// into any more.
  void stamp(const Node& node, QPointF place);
  void clearStamps();

  /// The children in order that may show between these heights, without the free ones.
  std::span<const Ref<Node>> childrenBetween(double top, double bottom) const;

 protected:
  void addBounds(const Matrix& matrix, QRectF& bounds) const override;

 private:
  friend class Renderer;

  struct Stamp {
    Ref<Drawing> drawing;
    QPointF place;
    double lowest;   // the lowest bottom of this one and those before it
    double highest;  // the highest top of this one and those after it
  };
  std::span<const Stamp> stampsBetween(double top, double bottom) const;

  int numFree_ = 0;
  std::vector<Stamp> stamps_;
  QRectF stamped_;
};
