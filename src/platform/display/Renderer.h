#pragma once

#include <QImage>
#include <QRect>
#include <vector>

#include "platform/display/ColorMatrix.h"
#include "platform/display/Effort.h"
#include "platform/display/Matrix.h"
#include "platform/display/Quality.h"

class Drawing;
class Node;
class Strip;
struct Raster;

/// Draws display trees. For the screen it remembers what it drew last, and draws again only where
/// something looks different now.
///
/// The tree is first laid flat: a list of finished pictures at whole pixels. Two such lists, the
/// last one and the present one, tell what has changed.
///
/// No tree can make it fail or stall. What stands at a place that is no number, or absurdly far
/// away, isn't drawn; and one pass has an allowance of time and memory, many times what the richest
/// screen needs, beyond which things are left out.
class Renderer {
 public:
  /// Brings the picture up to date with the tree and gives back the changed places. A picture of
  /// another size than before is drawn anew.
  const std::vector<QRect>& update(Node& root, const Matrix& toScreen, QImage& screen,
                                   const QRect& visible);

  /// Draws a tree over what is in the picture. The matrix takes the place of the node's own place,
  /// size and opacity.
  static void draw(Node& node, const Matrix& matrix, QImage& image);
  /// Makes the pictures that drawing it so would need, and draws nothing.
  static void prepare(Node& node, const Matrix& matrix, const QRect& screen);

 private:
  struct Item {
    const void* source;     // the node
    std::uint64_t picture;  // the raster's number, or the colour of a plain rectangle
    QRect bounds;           // on screen, as far as it's seen
    QPoint place;           // of the picture's first pixel
    float alpha;
    const Raster* raster;  // null for a plain rectangle; not valid after the frame
    /// Whether it hides all that is behind it there.
    bool covers(const QRect& area) const;
    bool looksLike(const Item& other) const {
      return picture == other.picture && bounds == other.bounds && place == other.place &&
             alpha == other.alpha;
    }
  };
  using Items = std::vector<Item>;

  struct Pen {
    Matrix matrix;
    double alpha = 1;
    const ColorMatrix* colors = nullptr;  // null changes nothing
    QRect clip;
    Effort* allowance;  // what is left to this pass
  };

  static void collect(Node& node, const Pen& pen, Items& items);
  static void collectPlaced(Node& node, const Pen& pen, Items& items);
  static void collectContent(Node& node, const Pen& pen, Items& items);
  static void collectStrip(Strip& strip, const Pen& pen, Items& items);
  struct GroupLook;
  static void collectGroup(Node& node, const Pen& pen, Items& items);
  static bool isGroupCurrent(const Node& node, const GroupLook& look);
  static void paintGroup(Node& node, const GroupLook& look, Effort& allowance);
  static void addDrawing(const Node& node, Drawing& drawing, const Pen& pen, Items& items);
  static void addRaster(const Node& node, const Raster& raster, const Pen& pen, Items& items);
  static void paint(const Items& items, const QRect& area, QImage& image);

  void findChanges(const Items& now);
  void addChange(QRect rect);

  Items last_;
  std::uint64_t drawnAt_ = 0;
  QSize size_;
  Matrix matrix_;
  Quality quality_ = Quality::Medium;
  std::vector<QRect> changes_;
};
