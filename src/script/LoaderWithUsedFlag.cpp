#include "script/LoaderWithUsedFlag.h"

void LoaderWithUsedFlag::dispose() {
  Ref<Loader> gone = std::exchange(loader, nullptr);
  if (!gone) return;
  // A character takes the content out of its loader.
  if (Ref<Node> content = gone->content()) content->removeFromParent();
  gone->unload();
  gone->removeFromParent();
}
