#pragma once

#include "lumcomponents/core/Attributes.h"

/// What containers expect of every component of a layout.
class IComponentUI {
 public:
  virtual ~IComponentUI() = default;

  /// Lays the component out again in that slot.
  virtual void layout(const Attributes& attributes) = 0;
  virtual const Attributes& attributes() const = 0;

  /// Off: a scroller around it doesn't pass presses on to it.
  bool clickable() const { return clickable_; }
  void setClickable(bool clickable) { clickable_ = clickable; }
  /// Off: it takes no room, and the next child stands in the same place.
  bool includeInLayout() const { return includeInLayout_; }
  void setIncludeInLayout(bool include) { includeInLayout_ = include; }

  /// Shows what a record holds under the component's id. Most have nothing to show.
  virtual void showValue(const Value&) {}

  /// Ends its timers and listeners. Containers call it on each child that they clear.
  virtual void destructor() {}

 private:
  bool clickable_ = true;
  bool includeInLayout_ = true;
};
