/*
 * Builds the picture in a view's art file as its children, then hands the registered slots their
 * nodes by name.
 */
#include "platform/art/View.h"

// A static inside a function, since views add themselves while other statics are still being made.
std::vector<const ClassInfo*>& View::table() {
  static std::vector<const ClassInfo*> all;
  return all;
}

void View::setUp() {
  Container::setUp();
  auto art = Art::load(file_);
  for (const auto& child : art->children) addChild(child->build());
  QStringList missing;
  for (const Slot& slot : slots_) {
    Ref<Node> node = find<Node>(QString::fromUtf8(slot.name));
    if (!node) {
      missing << slot.name;
    } else if (!slot.take(node)) {
      missing << QStringLiteral("%1 (it is a %2)").arg(slot.name, node->className());
    }
  }
  if (!missing.isEmpty()) {
    throw ArtError(QStringLiteral("%1 lacks %2").arg(file_, missing.join(", ")));
  }
  slots_ = {};
}
