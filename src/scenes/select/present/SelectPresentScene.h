#pragma once

#include "scenes/select/present/TabbedPresentPickerScene.h"

class SelectPresentSceneView;
class TutorialFingerLeft;

/// A wall, a floor, furniture, clothes or a CD as a present.
class SelectPresentScene : public TabbedPresentPickerScene {
 public:
  SelectPresentScene();
  ~SelectPresentScene() override;

 protected:
  void initialize() override;
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "アイテムの並び順"; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  /// For his first present: at something that he can give, or at a tab that has one.
  void pointIntoList();

  Ref<SelectPresentSceneView> view_;
  Ref<TutorialFingerLeft> finger_;
};
