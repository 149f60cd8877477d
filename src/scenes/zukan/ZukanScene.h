#pragma once

#include "zel/core/Scene.h"

class UIPages;

/// The encyclopedia: how much of the catalogue the player has collected, by the shop's ranks, the
/// atelier's levels and series. Each row opens its items. Its counts are those of its opening.
class ZukanScene : public Scene {
 public:
  ZukanScene();
  ~ZukanScene() override;

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void buildLists();
  void onCategory(const Value& row);
  void onShopRank(const Value& row);
  void onAtelierLevel(const Value& row);
  void onSeries(const Value& row);
  void showNonSeries();
  void onClose();

  Ref<Container> listContainer_;
  Ref<UIPages> pages_;
};
