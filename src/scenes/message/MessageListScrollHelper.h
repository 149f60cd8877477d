#pragma once

#include "scenes/message/UIXml.h"
#include "scenes/message/VisibleRefresher.h"

/// Hides the faces and the items of those rows of a message list that are off the screen.
struct MessageListScrollHelper {
  VisibleRefresher profileImageSwitcher{UIXml::imgSize}, itemIconSwitcher{UIXml::itemIconHeight};

  void refreshVisible() {
    profileImageSwitcher.refresh();
    itemIconSwitcher.refresh();
  }
  void reset() { *this = {}; }
};
