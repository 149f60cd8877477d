#include "platform/base/Object.h"

#include <algorithm>

#include "platform/base/ClassInfo.h"

void throwNullReference(const std::type_info& type) {
  throw NullReference(("null reference to " + ClassInfo::plainName(type)).toStdString());
}

Tie::Tie(Object* owner, Kind kind) : kind_(kind) {
  if (!owner) throw std::logic_error("a callback needs an owner");
  if (!owner->made_) {
    throw std::logic_error(ClassInfo::plainName(typeid(*owner)).toStdString() +
                           " registers a callback in its constructor; do it in setUp()");
  }
  if (!owner->lifeline_) owner->lifeline_ = new Lifeline{.owner = owner};
  line_ = owner->lifeline_;
  attach();
}

void Tie::attach() {
  if (!line_) return;
  ++line_->ties;
  if (kind_ == Holding && line_->holds++ == 0 && line_->owner) line_->owner->retain();
}

void Tie::detach() {
  if (!line_) return;
  Lifeline* line = std::exchange(line_, nullptr);
  Object* unheld = kind_ == Holding && --line->holds == 0 ? line->owner : nullptr;
  // The object cuts its own line when it dies, so the line must outlast the release.
  if (unheld) unheld->release();
  if (--line->ties == 0 && !line->owner) delete line;
}

TieWatcher::TieWatcher(const Tie& tie) {
  if (!tie.owner()) return;
  link_ = &tie.line_->watchers;
  next_ = std::exchange(*link_, this);
  if (next_) next_->link_ = &next_;
}

void TieWatcher::stopWatching() {
  if (!link_) return;
  *link_ = next_;
  if (next_) next_->link_ = link_;
  link_ = nullptr;
}

void Object::finishMaking(const ClassInfo& classInfo) {
  release();  // the maker's Ref holds it from here on
  class_ = &classInfo;
  made_ = true;
  try {
    setUp();
  } catch (...) {
    dropCallbacks();  // a timer that it has started would keep half an object going
    throw;
  }
}

void Object::die() {
  count_ = 1 << 30;  // a destructor may still make and drop references to its object
  vanish();          // before the destructors, during which only half of it is there
  delete this;
}

Object::~Object() {
  vanish();
}

void Object::vanish() {
  if (Anchor* anchor = std::exchange(anchor_, nullptr)) {
    anchor->object = nullptr;
    if (--anchor->count == 0) delete anchor;
  }
  cutLifeline(true);
}

void Object::cutLifeline(bool died) {
  Lifeline* line = std::exchange(lifeline_, nullptr);
  if (!line) return;
  line->owner = nullptr;
  line->ownerDied = died;
  bool held = line->holds > 0;
  ++line->ties;  // the watchers may take the last tie with them
  while (TieWatcher* watcher = line->watchers) {
    watcher->stopWatching();
    watcher->onOwnerGone();
  }
  if (--line->ties == 0) delete line;
  if (held && !died) release();
}

void Object::dropCallbacks() {
  Ref<Object> self(this);  // a pending timer may be all that holds this object
  cutLifeline(false);
  auto kept = kept_;
  for (auto& helper : kept) helper->dropCallbacks();
}

const ClassInfo& Object::classInfo() const {
  if (!class_) throw std::logic_error("an object has no class before make() has finished with it");
  return *class_;
}

QString Object::className() const {
  return ClassInfo::plainName(typeid(*this));
}

QString Object::toString() const {
  return "[object " + className() + "]";
}
