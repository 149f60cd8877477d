#pragma once

#include <QHash>
#include <QMarginsF>
#include <any>
#include <memory>
#include <optional>
#include <vector>

#include "platform/display/Filter.h"
#include "platform/display/Node.h"
#include "platform/text/TextStyle.h"

class ArtBudget;

/// One element of an art file, ready to be put on the stage any number of times. What it draws is
/// shared by all of them.
struct ArtNode {
  QString name;       // the element's id
  QString className;  // the class that stands behind it; empty for a plain one
  double x = 0, y = 0, scaleX = 1, scaleY = 1, rotation = 0, alpha = 1;
  bool visible = true;

  // One of these three, or children.
  Ref<Drawing> drawing;
  std::optional<TextStyle> textStyle;
  QString text;
  std::vector<std::shared_ptr<const ArtNode>> children;

  std::vector<Filter> filters;
  std::shared_ptr<const ArtNode> mask;

  /// What a background with `data-corners` needs to take another size later.
  struct Stretch {
    std::shared_ptr<const ArtNode> drawn;
    QSizeF drawnSize, size;
    QMarginsF corners;
  };
  std::optional<Stretch> stretch;

  QHash<QString, QString> data;  // its data-… attributes, without "data-"
  QString timeLine;              // the text of its time line block
  int timeLineNumber = 0;        // the line of the file at which that begins
  mutable std::any parsed;       // what a class made of these, to be used again

  int weight = 1;  // how many nodes `build` makes
  int depth = 1;   // of the tree that they form

  // What its class adds to the cost of showing it.
  using Growth = QHash<const ArtNode*, double>;
  std::shared_ptr<const Growth> growth;  // the most by which it enlarges parts inside
  int copies = 1;                        // how often it may build its children
  double frameTime = 0;                  // for going to another frame; as in `Effort`

  /// Makes the node with all in it. A class that wants to look at its finished children has
  /// `ArtPart` among its bases.
  Ref<Node> build() const;

  /// The same, stretched from one size to another; what lies within the corners keeps its form.
  std::shared_ptr<const ArtNode> stretched(QSizeF from, QSizeF to, const QMarginsF& corners,
                                           ArtBudget& budget) const;
  /// Lets its class look at it, once all is in it. Throws `ArtError` when it can't be used.
  void complete(ArtBudget& budget);
};

/// A class that art files can name and that sets itself up from what the file says.
class ArtPart {
 public:
  virtual ~ArtPart() = default;
  /// Whether the class makes its children itself, when it needs them.
  virtual bool makesChildren() const { return false; }
  /// The children are there, the place is set.
  virtual void onArtBuilt(const ArtNode& art) = 0;
};
