#pragma once

#include "zel/display/TouchButton.h"

/// A rectangle that takes touches: the dark pane under a window, which keeps them from what lies
/// below, or a place to tap anywhere. Invisible unless it's given some alpha. One that covers a
/// whole scene also keeps touches from the navigation bar; bar and margins grow dark with it.
class TransparentTouchButton : public TouchButton {
 public:
  struct Options {
    bool autoRemove = true;  // gone with the first touch
    unsigned color = 0;
    double alpha = 0;
    /// Reaches 300 beyond both sides and 200 above and below.
    bool fillOutScreen = false;
  };

  TransparentTouchButton(int width, int height, const Options& options = Defaults);

  /// Covers the screen, whatever shape that has or gets.
  static Ref<TransparentTouchButton> createStageSizeTransparentTouchButton(
      Options options = Defaults);
  /// What lies under a window: it stays when touched.
  static Ref<TransparentTouchButton> createPane(double darkness);

  void addTouchArea() override;

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;
  void onVisibleChanged() override;
  void displayTouched() override {}
  void displayUntouched() override {}
  void displayDisable() override {}

 private:
  static const Options Defaults;
  void leave();
  void shadeSurroundings();

  bool autoRemove_;
  bool fillsScreen_;
  bool coversScreen_;
  double darkness_;  // of a pane as wide as the stage; 0 for others
};
