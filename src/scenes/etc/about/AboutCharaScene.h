#pragma once

#include "scenes/etc/MenuListScene.h"

/// Leads to the page that introduces the creature, and to its makers' pages on the web.
class AboutCharaScene : public MenuListScene {
 public:
  AboutCharaScene() : MenuListScene("キャラクターについて") {}

 protected:
  std::vector<Row> rows() override;
};
