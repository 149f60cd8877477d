#pragma once

#include "model/ItemInfoManager.h"
#include "zel/core/Scene.h"

class UIList;

/// The series of which the player has something. Pops the chosen `ItemSeries`, or nothing. It is
/// shown again and again with the rows that it first had, until its owner calls
/// `finalizeWhenUnused`. `ItemSeriesHolder` must be ready.
class SeriesListScene : public Scene {
 public:
  /// Only series with items of these kinds.
  explicit SeriesListScene(ItemInfoManager::Classes availableTypes);
  ~SeriesListScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  ValueList createRows() const;
  void showList();

  ItemInfoManager::Classes availableTypes_;
  ValueList rows_;
  Ref<Container> listContainer_;
  Ref<UIList> list_;
};
