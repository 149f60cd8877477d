#pragma once

#include "scenes/common/ListPage.h"

/// What the player has done lately and what it changed, twenty entries a page.
class HistoryScene : public ListPage {
 protected:
  void initialize() override;
};
