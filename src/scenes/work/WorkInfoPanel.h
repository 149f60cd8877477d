#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

class Item;
class MaterialComponent;
class WorkInfo;

/// Tells of the job that is chosen in the list, as it would be if the creature set out now. Until
/// there is one, it asks to choose.
class WorkInfoPanel : public ViewOf<WorkInfoPanel> {
 public:
  static constexpr auto File = "work/info_panel.svg";

  WorkInfoPanel();
  ~WorkInfoPanel() override;

  void show(const Ref<WorkInfo>& job);
  /// One of each that the job hands out.
  static std::vector<Ref<Item>> materialsOf(const WorkInfo& job);

  Part<TmButton> btnGoWork{this, "btnGoWork"};
  Ref<MaterialComponent> materials;

 protected:
  void setUp() override;

 private:
  void showFigures(const WorkInfo& job);
  void showMiles(const WorkInfo& job);
  void showMaterials(const WorkInfo& job);
  void showPeriod(const WorkInfo& job);

  Part<Text> tfName{this, "tfName"}, tfExplain{this, "tfExplain"}, tfTime{this, "tfTime"},
      tfReturnTime{this, "tfReturnTime"}, tfRank{this, "tfRank"}, tfRankUp{this, "tfRankUp"},
      tfFatigue{this, "tfFatigue"}, tfSalary{this, "tfSalary"}, tfMile{this, "tfMile"},
      tfCoopMile{this, "tfCoopMile"}, tfAlertMile{this, "tfAlertMile"},
      ctfLimited{this, "ctfLimited"};
  Part<Container> iconPlace{this, "iconPlace"}, mileRow{this, "mileRow"},
      coopMileRow{this, "coopMileRow"}, materialBox{this, "materialBox"};
};
