#pragma once

#include "scenes/common/ListPage.h"

/// Who has come to the player's room and what he did there, ten visits a page.
class VisitorHistoryScene : public ListPage {
 protected:
  void initialize() override;
};
