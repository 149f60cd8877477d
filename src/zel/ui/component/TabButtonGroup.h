#pragma once

#include "zel/ui/component/TabButton.h"

/// Makes tabs exclude each other. The screen activates the first choice, adds all tabs, and
/// listens:
///
///     tabs_ = make<TabButtonGroup>();
///     for (auto& tab : {view->tabAll, view->tabWall}) tabs_->addTabButton(tab);
///     tabs_->sigChange.add(this, &ShopScene::showCategory);   // by the tab's name
class TabButtonGroup : public Object {
 public:
  /// The name of the tab that the player chose, or null when he took back his choice. The last one
  /// still looks chosen while this is told.
  Signal<const QString&> sigChange;

  void addTabButton(const Ref<TabButton>& tab);
  const std::vector<Ref<TabButton>>& buttons() const { return buttons_; }
  /// The chosen tab, or null.
  const Ref<TabButton>& activeTab() const { return active_; }
  /// Whether a tap on the chosen tab takes back the choice.
  bool enableDeactiveByTouch = false;

  // None of these is told as a change.

  /// Chooses one of its tabs, or none with null, and shows it so.
  void setActiveTab(const Ref<TabButton>& tab);
  /// Back to the tab that was chosen before the last change, once.
  void rollback();
  void allDeselect();

  void addTouchArea();
  void removeTouchArea();

  /// Nobody hears of the tabs' taps any more.
  void dispose() override;

 private:
  void onTap(TabButton* tab);
  void deactivateOthers();

  std::vector<Ref<TabButton>> buttons_;
  Ref<TabButton> active_, previous_;
};
