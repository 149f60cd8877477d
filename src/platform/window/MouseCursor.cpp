#include "platform/window/MouseCursor.h"

#include "platform/base/App.h"
#include "platform/display/Node.h"
#include "platform/stage/Events.h"
#include "platform/window/GameWindow.h"

namespace {

const Node* handOwner = nullptr;

void giveHandTo(const Node* node) {
  handOwner = node;
  if (GameWindow* window = GameWindow::current()) {
    window->setCursor(node ? Qt::PointingHandCursor : Qt::ArrowCursor);
  }
}

}  // namespace

void MouseCursor::showHandOver(Node& node) {
  auto leave = [&node] {
    if (handOwner == &node) giveHandTo(nullptr);
  };
  node.sigPointerMove().add(&node, [&node] { giveHandTo(&node); });
  node.sigPointerOut().add(&node, leave);
  // In the name of the program: a node may be disposed of before it leaves the stage.
  node.sigRemovedFromStage().add(app(), leave);
}

bool MouseCursor::isHand() {
  return handOwner != nullptr;
}
