#pragma once

#include "lumcomponents/core/Colour.h"
#include "lumcomponents/core/LayoutXml.h"
#include "platform/text/TextStyle.h"

class Node;

/// The slot that a container gives to one node of a layout, and what the layout says of that node.
/// Each node gets a copy of its container's, into which its own element is parsed: gaps and
/// visibility start anew on every node, while colours and alignment carry over.
class Attributes {
 public:
  /// "centre" is spelt so. Any unknown word leaves the node where it stands.
  enum Align : unsigned char { LEFT, RIGHT, TOP, BOTTOM, CENTRE, FILL, UNKNOWN };

  static constexpr unsigned TRANSPARENT = 0xFFFFFFFF;  // as a scroll bar's colour: no bar
  static constexpr unsigned COLOUR = 0x9999AA, COLOUR7 = 0xEFEFF4;
  static constexpr int GAP = 16, GAP7 = 32;

  Attributes(double x = 0, double y = 0, double width = 0, double height = 0)
      : x(x), y(y), width(std::max(width, 0.0)), height(std::max(height, 0.0)) {}

  void parse(const LayoutXml& xml);
  /// What carries over, with the element parsed into it. A container's child begins at the top
  /// left, unless the container fills its width.
  Attributes copy(const LayoutXml& xml = {}, bool container = false) const;

  /// Names the item and puts it into the slot.
  void position(Node& item, bool inhibitV = false) const;
  /// Names it and puts it at the slot's top: for a row that doesn't know its height yet.
  void initPosition(Node& item) const;

  bool fillH() const { return alignH == FILL || fixedWidth > 0; }
  bool fillV() const { return alignV == FILL || fixedHeight > 0; }
  double widthH() const { return fixedWidth > 0 ? fixedWidth : width; }
  double heightV() const { return fixedHeight > 0 ? fixedHeight : height; }
  std::optional<TextStyle::Align> textAlign() const;

  double x, y, width, height;
  int paddingV = GAP, paddingH = GAP;  // the gaps between children
  int fixedWidth = -1, fixedHeight = -1;
  Align alignH = LEFT, alignV = TOP;
  unsigned colour = COLOUR;  // of lines
  unsigned scrollBarColour = 0x555555;
  Colours backgroundColours;
  QString id;
  std::optional<bool> clickable;
  bool visible = true;
  bool hasBorder = false;  // the slot is inset already, and containers in it needn't do so again
  bool style7 = false;     // the flatter look
};
