#pragma once

#include <map>
#include <memory>
#include <vector>

#include "platform/base/ClassInfo.h"
#include "platform/base/Signal.h"
#include "platform/display/Filter.h"
#include "platform/display/Matrix.h"

class Container;
class Drawing;
class KeyEvent;
class NamedEvent;
class PointerEvent;
class Value;
struct GroupCache;

/// One thing in the display tree. It stands in its parent at a place, turned and scaled, and is
/// drawn over what was added before it. A node that was taken out lives on and may be put
/// elsewhere.
class Node : public Object {
 public:
  Node();
  ~Node() override;

  double x() const { return x_; }
  double y() const { return y_; }
  void setX(double x) { setPosition(x, y_); }
  void setY(double y) { setPosition(x_, y); }
  void setPosition(double x, double y);

  double scaleX() const { return scaleX_; }
  double scaleY() const { return scaleY_; }
  void setScaleX(double scale) { setScale(scale, scaleY_); }
  void setScaleY(double scale) { setScale(scaleX_, scale); }
  void setScale(double scale) { setScale(scale, scale); }
  void setScale(double x, double y);  // negative mirrors

  double rotation() const { return rotation_; }  // degrees, clockwise
  void setRotation(double degrees);

  double alpha() const { return alpha_; }
  virtual void setAlpha(double alpha);
  bool visible() const { return visible_; }
  void setVisible(bool visible);
  const QString& name() const { return name_; }
  void setName(QString name) { name_ = std::move(name); }

  /// The size as drawn, in the parent's units: hidden children and transparent fills count. Some
  /// classes answer a layout size of their own. Setting it scales the node.
  virtual double width() const;
  virtual double height() const;
  virtual void setWidth(double width);
  virtual void setHeight(double height);

  /// The box around everything in this node, in its own units, in its parent's, in another node's.
  QRectF contentBounds() const { return boundsThrough(Matrix()); }
  QRectF bounds() const { return boundsThrough(matrix()); }
  QRectF boundsIn(const Node& space) const;

  Matrix matrix() const;       // from here to the parent
  Matrix stageMatrix() const;  // from here to the top of the tree
  QPointF toStage(QPointF point) const { return stageMatrix().map(point); }
  QPointF fromStage(QPointF point) const { return stageMatrix().inverted().map(point); }

  // Looks.
  const std::vector<Filter>& filters() const { return filters_; }
  void setFilters(std::vector<Filter> filters);
  const ColorMatrix& colors() const { return colors_; }
  void setColors(const ColorMatrix& colors);
  /// Shows only what lies on the other node, which itself is not drawn. Null ends it.
  void setMask(Ref<Node> mask);
  const Ref<Node>& mask() const { return mask_; }

  // The tree.
  Container* parent() const { return parent_; }
  bool isOnStage() const { return onStage_; }
  /// Whether the node is this one or stands somewhere inside it.
  bool holds(const Node* node) const;
  void removeFromParent();
  /// The place in the tree for logs: the names or classes from the top down.
  QString path() const;

  /// These tell what happened to this node: it reached the shown tree, or is about to leave it,
  /// alone or with an ancestor.
  Signal<>& sigAddedToStage() { return events().addedToStage; }
  Signal<>& sigRemovedFromStage() { return events().removedFromStage; }
  /// Something was added to a parent, or is about to be taken from one: this node or one inside.
  Signal<Node*>& sigAdded() { return events().added; }
  Signal<Node*>& sigRemoved() { return events().removed; }

  // Pointer events reach nodes only while the stage has them switched on, and go on to the parents.
  // Their target is a container: a shape, picture or text counts as the nearest container around it
  // that takes pointer events, unless somebody listens to that very shape.
  Signal<PointerEvent&>& sigPointerDown() { return pointerSignals().down; }
  Signal<PointerEvent&>& sigPointerMove() { return pointerSignals().move; }
  Signal<PointerEvent&>& sigPointerUp() { return pointerSignals().up; }
  Signal<PointerEvent&>& sigPointerOut() { return pointerSignals().out; }
  Signal<PointerEvent&>& sigClick() { return pointerSignals().click; }
  /// Off: it is never the target, and hides nothing else of its container from the pointer.
  bool mouseEnabled() const { return mouseEnabled_; }
  void setMouseEnabled(bool enabled) { mouseEnabled_ = enabled; }
  /// Where the pointer is or last was, in this node's units. Timers may ask too.
  QPointF pointer() const;

  /// Named events, by which the parts of a layout report:
  ///
  ///     form->sigEvent("clicked").add(this, [](NamedEvent& event) { open(event.target); });
  ///     list->bubbleEvent("clicked");
  Signal<NamedEvent&>& sigEvent(const QString& name);
  /// To this node's listeners alone.
  void dispatchEvent(const QString& name);
  void dispatchEvent(const QString& name, const Value& data);
  /// To this node's and then to those of its parents, until one of them stops it.
  void bubbleEvent(const QString& name);
  void bubbleEvent(const QString& name, const Value& data);

  // The focus, which `Stage::setFocus` gives. These tell of this node or of one inside.
  Signal<NamedEvent&>& sigFocusIn();
  Signal<NamedEvent&>& sigFocusOut();
  Signal<KeyEvent&>& sigFocusKeyUp() { return events().keyUp; }

  /// What this node shows itself, beside its children. Null for most containers.
  virtual Drawing* drawing() const { return nullptr; }
  virtual Container* asContainer() { return nullptr; }

 protected:
  /// Follow what happens to this very node. Each runs inside the call that causes it.
  virtual void onAddedToStage() {}
  virtual void onRemovedFromStage() {}
  virtual void onMoved() {}           // x or y was set
  virtual void onVisibleChanged() {}  // visible was set to another value
  virtual void onShownAgain() {}      // it was visible, and was set so once more

  /// Tells the drawing that this node looks different now.
  void changed();
  virtual void addBounds(const Matrix& matrix, QRectF& bounds) const;

 private:
  friend class Container;
  friend class Renderer;
  friend class Stage;

  struct PointerSignals {
    Signal<PointerEvent&> down, move, up, out, click;
  };
  struct Events {
    Signal<> addedToStage, removedFromStage;
    Signal<Node*> added, removed;
    Signal<KeyEvent&> keyUp;
    std::unique_ptr<PointerSignals> pointer;
    std::map<QString, Signal<NamedEvent&>> named;
  };
  /// What lies under a point. Something may be there and yet leave it to its container to be the
  /// target.
  struct Hit {
    bool isThere = false;
    Node* target = nullptr;
  };

  Events& events();
  PointerSignals& pointerSignals();
  virtual Hit hit(QPointF point);  // in this node's units
  void tell(PointerEvent& event);
  void tell(KeyEvent& event);
  void tell(const QString& name, const Value& data, bool bubbles);
  template <class Event, class SignalOf>
  void tellUpwards(Event& event, SignalOf signalOf);
  QRectF boundsThrough(const Matrix& matrix) const;
  void tellAddedToStage();
  void tellRemovedFromStage();

  double x_ = 0, y_ = 0, scaleX_ = 1, scaleY_ = 1, rotation_ = 0, alpha_ = 1;
  double cos_ = 1, sin_ = 0;
  bool visible_ = true;
  bool onStage_ = false;
  bool mouseEnabled_ = true;
  bool hasFocus_ = false;
  std::uint64_t revision_ = 0;  // the last time that this node or one inside looked different
  Container* parent_ = nullptr;
  QString name_;
  ColorMatrix colors_;
  std::vector<Filter> filters_;
  Ref<Node> mask_;
  std::vector<Node*> masked_;  // the nodes that this one is the mask of
  std::unique_ptr<Events> events_;
  std::unique_ptr<GroupCache> group_;
};
