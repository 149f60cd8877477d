#pragma once

#include "async/Future.h"
#include "scenes/deco/panel/LayoutItemPanelView.h"
#include "zel/ui/component/TabButtonGroup.h"

class DecoItemSprite;
class DecoItemSpriteContainer;
class LayoutDecoItemScene;
class Tween;

/// The bar at the editor's lower edge that acts on the selected piece: it restacks, nudges, flips
/// and removes it, selects its neighbours, and decides its place. The player may fold it away. It
/// begins hidden, and takes touches only while it stands still.
class LayoutPanel : public Container {
 public:
  static constexpr double HEIGHT = 90, BOTTOM_POSITION_Y = 640 - HEIGHT, BOTTOM_FUKIDASHI_Y = 414;

  explicit LayoutPanel(LayoutDecoItemScene* editor);
  ~LayoutPanel() override;

  /// Each completes at the end of its slide; never, when the other one interrupts it.
  Future<> show();
  Future<> hide();
  void showInverted(bool inverted);

  Signal<> sigComplete;  // the piece was decided or removed
  Signal<> sigRemove;

 protected:
  void setUp() override;

 private:
  using Restack = void (DecoItemSpriteContainer::*)(const Ref<DecoItemSprite>&);

  void setUpBar();
  void setUpBalloons();
  Future<> slideTo(double y);
  void addBalloon(const Ref<TabButton>& tab, const Ref<View>& balloon);
  /// That of this tab, in place of the open one.
  void openBalloon(const QString& tabName);
  void selectNeighbour(const Ref<DecoItemSprite>& found, const QString& whenNone);
  /// The button does that with the selected piece, if there is one.
  template <class Action>
  void bind(TmButton& button, Action action);

  LayoutDecoItemScene* editor_;  // its parent
  Ref<LayoutItemPanelView> view_;
  Ref<TmButton> openButton_;
  Ref<TabButtonGroup> balloonTabs_, flipToggle_;
  std::map<QString, Ref<View>> balloons_;  // by the names of their tabs
  Ref<Tween> slide_;
};
