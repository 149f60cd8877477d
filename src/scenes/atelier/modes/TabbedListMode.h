#pragma once

#include "scenes/atelier/RecipeKind.h"
#include "scenes/atelier/modes/AtelierMode.h"
#include "zel/ui/component/TabButtonGroup.h"

/// The grid of recipes under a row of tabs. Entered again, it shows the list that it was left with.
class TabbedListMode : public AtelierMode {
 public:
  void enterMode() override;

 protected:
  TabbedListMode(AtelierScene& scene, std::vector<Ref<TabButton>> tabs)
      : AtelierMode(scene), tabs_(std::move(tabs)) {}
  void exitMode() override;

  /// What the tabs stand for now. Those beyond them are hidden.
  virtual std::vector<Ref<RecipeKind>> kinds() const = 0;
  /// After a change of that. The grid stays as it is, even when its tab is no longer among them.
  void labelTabs();
  bool isFirstTabActive() const { return group_->activeTab() == tabs_.front(); }

 private:
  void showKind(const Ref<RecipeKind>& kind);

  std::vector<Ref<TabButton>> tabs_;
  Ref<TabButtonGroup> group_;
  QString shownKind_;  // its caption
};
