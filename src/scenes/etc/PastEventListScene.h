#pragma once

#include "scenes/etc/MenuListScene.h"
#include "scenes/etc/PastEvent.h"

/// The events that the player can look back on; each leads to its own page.
class PastEventListScene : public MenuListScene {
 public:
  explicit PastEventListScene(std::vector<PastEvent> events);
  ~PastEventListScene() override;

 protected:
  std::vector<Row> rows() override;

 private:
  std::vector<PastEvent> events_;
};
