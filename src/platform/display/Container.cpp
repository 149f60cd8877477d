/*
 * Keeps children in drawing order, and their raw parent_ pointers in step with that list. The list
 * holds references to the children, while parent_ keeps nothing alive. Adding and removing
 * dispatch events midway, and listeners may change the tree themselves, so both hold references to
 * what they work on and look at parent_ again before they go on.
 */
#include "platform/display/Container.h"

#include <algorithm>
#include <stdexcept>

#include "platform/display/Drawing.h"

namespace {

/// Parent first, and back to front.
void collect(Node* node, std::vector<Ref<Node>>& into) {
  into.emplace_back(node);
  if (Container* container = node->asContainer()) {
    for (const Ref<Node>& child : container->children()) collect(child.get(), into);
  }
}

}  // namespace

// Children may outlive the container through other references, so none may keep a parent_ that
// points here. No events are sent.
Container::~Container() {
  for (const Ref<Node>& child : children_) child->parent_ = nullptr;
}

void Container::insert(Ref<Node> child, int index) {
  if (child->holds(this)) {
    throw std::logic_error("a node can't be added to itself or to what it holds");
  }
  if (index < 0 || index > numChildren()) throw std::out_of_range("no such child index");
  // The index numChildren() suits a new child but not one that is already here, so it becomes the
  // last place: with three children, 3 turns into 2.
  if (child->parent_ == this) return setChildIndex(child.get(), std::min(index, numChildren() - 1));
  child->removeFromParent();
  // Listeners that heard the child leave its old parent may have shortened this list, so the index
  // is limited once more.
  children_.insert(children_.begin() + std::min(index, numChildren()), child);
  child->parent_ = this;
  child->changed();
  changed();
  // The event climbs from the child to the root. The next parent_ is read only after a node's
  // listeners have run, so the climb follows a node that they moved.
  for (Ref<Node> node = child; node; node = Ref<Node>(node->parent_)) {
    if (node->events_) node->events_->added.dispatch(child.get());
  }
  if (!onStage_ || child->parent_ != this) return;
  std::vector<Ref<Node>> all;
  collect(child.get(), all);
  for (const Ref<Node>& node : all) {
    // What was told may have changed the tree: a node that has left hears nothing.
    bool stillHere = !node->onStage_ && node->parent_ && node->parent_->onStage_;
    if (stillHere) node->tellAddedToStage();
  }
}

void Container::removeChild(Node* child) {
  if (!child || child->parent_ != this) throw std::logic_error("not a child of this container");
  Ref<Node> self(this), kept(child);  // a listener may let go of either
  // Listeners run while the child is still in the list and its parent_ still set, so they can see
  // where it was. Unlinking comes last.
  for (Ref<Node> node = kept; node; node = Ref<Node>(node->parent_)) {
    if (node->events_) node->events_->removed.dispatch(child);
  }
  if (child->onStage_) {
    std::vector<Ref<Node>> all;
    collect(child, all);
    for (const Ref<Node>& node : all) {
      if (node->onStage_) node->tellRemovedFromStage();
    }
  }
  if (child->parent_ != this) return;  // a listener was faster
  children_.erase(children_.begin() + indexOf(child));
  child->parent_ = nullptr;
  changed();
}

Ref<Node> Container::removeChildAt(int index) {
  Ref<Node> child = children_.at(index);
  removeChild(child.get());
  return child;
}

void Container::removeAllChildren() {
  Ref<Node> self(this);
  while (!children_.empty()) removeChild(children_.back().get());
}

int Container::indexOf(const Node* child) const {
  auto at =
      std::find_if(children_.begin(), children_.end(), [&](auto& ref) { return ref == child; });
  return at == children_.end() ? -1 : static_cast<int>(at - children_.begin());
}

void Container::setChildIndex(Node* child, int index) {
  int from = indexOf(child);
  if (from < 0) throw std::logic_error("not a child of this container");
  if (index < 0 || index >= numChildren()) throw std::out_of_range("no such child index");
  auto begin = children_.begin();
  // The index counts in the finished list. With A B C D, moving 0 to 2 gives B C A D, and moving 3
  // to 1 gives A D B C.
  if (from < index) {
    std::rotate(begin + from, begin + from + 1, begin + index + 1);
  } else if (from > index) {
    std::rotate(begin + index, begin + from, begin + from + 1);
  } else {
    return;
  }
  changed();
}

void Container::swapChildren(Node* a, Node* b) {
  int first = indexOf(a), second = indexOf(b);
  if (first < 0 || second < 0) throw std::logic_error("not a child of this container");
  std::swap(children_[first], children_[second]);
  changed();
}

Ref<Node> Container::childByName(const QString& name) const {
  auto at = std::find_if(children_.begin(), children_.end(),
                         [&](const Ref<Node>& child) { return child->name() == name; });
  return at == children_.end() ? nullptr : *at;
}

Node* Container::findNode(const QString& path, bool (*fits)(Node*)) const {
  if (qsizetype dot = path.lastIndexOf('.'); dot >= 0) {
    // For a.b.c this finds a.b first, then c inside it. Only the first match of a.b is searched,
    // even if another one holds a c.
    Ref<Container> around = find<Container>(path.left(dot));
    return around ? around->findNode(path.mid(dot + 1), fits) : nullptr;
  }
  // Breadth first: containers join the end of the list while it is being read, hence an index and
  // no iterator.
  std::vector<const Container*> open{this};
  for (size_t i = 0; i < open.size(); ++i) {
    for (const Ref<Node>& child : open[i]->children_) {
      if (child->name() == path && fits(child.get())) return child.get();
      if (const Container* inner = child->asContainer()) open.push_back(inner);
    }
  }
  return nullptr;
}

void Container::dropCallbacks() {
  Ref<Node> self(this);
  Node::dropCallbacks();
  auto children = children_;
  for (const Ref<Node>& child : children) child->dropCallbacks();
}

void Container::addBounds(const Matrix& matrix, QRectF& bounds) const {
  Node::addBounds(matrix, bounds);
  for (const Ref<Node>& child : children_) {
    if (child->masked_.empty()) child->addBounds(matrix * child->matrix(), bounds);
  }
}

// Asks the children from front to back, with the point mapped into their own coordinates. A
// child's target wins if mouseChildren_ is on; otherwise a hit inside counts as one on this
// container. The result can have isThere without a target, which tells the parent that something
// is there but switched off.
Node::Hit Container::hit(QPointF point) {
  if (!visible() || (!mouseEnabled() && !mouseChildren_)) return {};
  if (mask() && !mask()->boundsIn(*this).contains(point)) return {};
  bool isThere = false;
  for (auto at = children_.rbegin(); at != children_.rend(); ++at) {
    Node& child = **at;
    if (!child.masked_.empty()) continue;
    Hit inner = child.hit(child.matrix().inverted().map(point));
    if (inner.target && mouseChildren_) return inner;
    isThere |= inner.isThere;
    // What was switched off hides nothing: a child behind it may still be the target.
    if (inner.isThere && child.mouseEnabled() && mouseEnabled()) break;
  }
  isThere = isThere || Node::hit(point).isThere;
  return {.isThere = isThere, .target = isThere && mouseEnabled() ? this : nullptr};
}
