#pragma once

#include "platform/base/Value.h"
#include "platform/clip/Clip.h"

/// A button for windows that work with pointer events, such as the news with its web page. It hears
/// nothing while those are switched off. In an art file, all that is drawn in it shows together.
class TmMouseTouchButton : public Clip {
 public:
  Signal<TmMouseTouchButton*> sigTouch;

  bool buttonEnabled() const { return !isDisabled_; }
  void setButtonEnabled(bool enabled);

  Value data;  // whatever the owner attaches
  void refresh() { updateDisplay(); }

  static constexpr bool GroupsAreFrames = false;
  static void onArtRead(ArtNode& art, ArtBudget& budget);

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;
  /// The button was used. Classes that change with it do so before they tell others.
  virtual void onTouched() { sigTouch.dispatch(this); }

  virtual void updateDisplay();
  virtual void displayTouched();
  virtual void displayUntouched();
  virtual void displayDisable();

 private:
  void onPointerDown();
  void onPointerUp();
  void onPointerOut();
  void onClick(PointerEvent& event);
  void touchLater();

  bool hasSeenPress_ = false;  // anywhere, since it came on the stage
  bool isTouched_ = false;
  bool isDisabled_ = false;
};
