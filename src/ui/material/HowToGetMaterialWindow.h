#pragma once

#include "ui/material/HowToGetMaterialData.h"
#include "ui/reward/HowToWindow.h"

class HowToGetMaterialWindowView;

/// Lists the ways to a material, page by page, with a mark on the rewards that the player has had.
class HowToGetMaterialWindow : public HowToWindow {
 public:
  static constexpr int NUM_PER_PAGE = 8;

  /// Without any way, an alert says so instead. Completes when either has been closed.
  static Future<> show(const Ref<Container>& container, const Ref<ItemInfoMaterial>& info,
                       HowToGetMaterialData::Sources sources);
  /// With the ways that are known. What is no material has none.
  static Future<> show(const Ref<Container>& container, const Ref<ItemInfo>& info);

  HowToGetMaterialWindow(Ref<ItemInfoMaterial> info, HowToGetMaterialData::Sources sources);
  ~HowToGetMaterialWindow() override;

 protected:
  void setUp() override;

 private:
  void showPage(int page);
  void addRow(int row, HowToGetMaterialData::CharaCoin);
  void addRow(int row, const Ref<TravelInfo>& travel);
  void addRow(int row, const Ref<WorkInfo>& work);
  void addRow(int row, const Ref<ItemInfoRecipe>& recipe);
  void addRow(int row, const Ref<CertInfo>& cert);
  void addRow(int row, const Ref<MuseumBonusAndMaterial>& step);
  void addReward(int row, const QString& text, bool isGot);

  Ref<ItemInfoMaterial> info_;
  HowToGetMaterialData::Sources sources_;
  Ref<HowToGetMaterialWindowView> view_;
  int curPage_ = 0;
};
