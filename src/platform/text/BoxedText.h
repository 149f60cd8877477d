#pragma once

#include <optional>

#include "platform/text/Text.h"

/// A text in a box, which may have margins, a ground and an edge. What doesn't fit the box's height
/// is cut off.
class BoxedText : public Text {
 public:
  struct Box {
    double width = 0, height = 0;  // 0 for as much as the text needs
    double leftMargin = 0, rightMargin = 0;
    std::optional<unsigned> background, border;

    friend bool operator==(const Box&, const Box&) = default;
  };

  using Text::Text;

  const Box& box() const { return box_; }
  /// The lines get the width that the margins leave.
  void setBox(const Box& box);

  Drawing* drawing() const override;

 private:
  class Boxed;

  Box box_;
  mutable Ref<Drawing> lines_, boxed_;  // the second shows the first
};
