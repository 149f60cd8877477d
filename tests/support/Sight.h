#pragma once

#include <optional>

#include "platform/display/Node.h"

class TouchArea;

/// What is on the stage at one moment, as a person sees it. It holds no node: look anew after time
/// has passed.
class Sight {
 public:
  /// A node that shows.
  struct Seen {
    Node* node;
    Matrix toStage;
    std::optional<QRectF> mask;  // what its masks let through

    /// On the stage, as far as its masks show it; also where the screen has ended.
    QRectF bounds() const;
    /// The part of that which is on the screen.
    QRectF shown() const;
  };

  Sight();

  /// From the back to the front, parents before their children.
  const std::vector<Seen>& all() const { return all_; }
  /// Those of that name; without any, those that say exactly this; without any, those in whose text
  /// it stands. The front-most comes first.
  std::vector<Seen> called(const QString& nameOrText) const;

  /// Where a finger gets to it; nowhere when it is off the screen, switched off or covered.
  static std::optional<QPointF> reach(const Seen& seen);
  /// What the mask of a node that has one lets through, on the stage.
  static QRectF maskBounds(const Node& node);
  /// Of any kind: with a touch area, or one that hears pointer events.
  static bool isButton(Node* node);
  /// The node itself or the nearest one around it that is one; or null.
  static Node* buttonAround(Node* node);
  /// The one that would hear of a finger there; or null.
  static Node* buttonAt(QPointF place);
  /// The nearest list or scroller around it; or null.
  static Node* scrollerAround(const Node* node);
  /// The touch area of a node that takes touches now; or null.
  static TouchArea* areaOf(Node* node);

  /// The scene, and the texts and buttons that show, for the message of a failure.
  QString describe() const;

 private:
  void add(Node& node, const Matrix& parent, std::optional<QRectF> mask, double alpha);

  std::vector<Seen> all_;
  std::vector<const Node*> masks_;
};
