#pragma once

#include <array>

#include "lumcomponents/core/IContainerUI.h"
#include "lumcomponents/core/LumMasking.h"
#include "platform/time/Clock.h"

class Model;
class Tween;

/// The tag "scrollVertical", and the base of all lists. The player drags its content, flings it, or
/// pulls it past an end, from where it springs back.
///
/// A press that doesn't scroll is passed on to the control under the finger: at once when the
/// content stood still, and after 80 ms when the press has stopped it. All motion goes in ticks of
/// 10 ms on the wall clock, and speeds are pixels a tick.
class UIScrollVertical : public LumMasking, public IContainerUI {
 public:
  static constexpr auto STARTED = "scrollStarted", STOPPED = "scrollStopped";

  // The feel. Pairs are for `speed="slow"` and for "fast".
  static inline int SPEED = 1;
  static inline std::array<double, 2> SLOW_DECAY{0.85, 0.9}, FAST_DECAY{0.99, 0.99};
  static inline std::array<double, 2> SLOW_DECAY_DELTA{0, 0.4}, FAST_DECAY_DELTA{150, 100};
  static inline double BOUNCE = 0.5;      // the share of the way back that a tick covers
  static inline int FLICK_THRESHOLD = 2;  // ticks; so short a press flies by its whole travel
  static inline int DELTA = 10, DELTA_TOUCH = 10, CLICK_DURATION = 167;  // ms

  using LumMasking::LumMasking;

  /// 0 at the top, and more as it is scrolled down. Setting it ends all motion. It stops at the
  /// bottom, but not at the top.
  double scrollPositionY() const { return -sliderY_; }
  void setScrollPositionY(double position);
  /// Within a second. A finger holds it.
  void glideTo(double position);
  double maximumSlide() const { return maximumSlide_; }
  /// While the content moves or is held, once a frame at most.
  Signal<> sigScrolling;

  /// Off: it stops, and presses only reach the controls.
  bool scrollEnabled() const { return !noScroll_; }
  virtual void setScrollEnabled(bool enabled);
  /// How much of the finger's way the content follows beyond its ends.
  void setDampen(double dampen) { dampen_ = dampen; }

  /// Call it after the content has changed, so that all of it can be reached.
  virtual void doLayout();
  /// These go to the content, as for a form.
  void setData(const ValueMap& values);
  void setXml(const LayoutXml& xml);
  virtual Ref<Model> model() const;

  /// The content's own y.
  double sliderY() const { return sliderY_; }
  void setSliderY(double y);
  /// Hidden, it takes no presses and keeps its position.
  void setSliderVisible(bool visible);
  void showScrollBar();
  void hideScrollBar();
  /// Lets go of the press under way.
  void stopScrolling();
  /// The child of the content at that height, with half the gaps around it.
  virtual std::optional<QRectF> rowRectangle(double y) const;

  /// The front-most control near the pointer, or null. Labels and pictures are none.
  static Container* searchHit(Container& container);
  /// The innermost part of it that takes the pointer there, or null.
  static Container* searchHitChild(Container& item);

  void layout(const Attributes& attributes) override;
  void drawComponent() override;
  Node* findView(const QString& id, int row, int group) const override;
  std::vector<Ref<Container>> pages() override { return {slider_}; }
  const LayoutXml& xml() const override { return xml_; }
  void clear() override;
  void touchCancel() override;
  void destructor() override;

 protected:
  static constexpr double DELTA_THRESHOLD = 2;  // up to that speed the content counts as still
  static constexpr double THRESHOLD = 8;        // of travel, below which a press may click
  static constexpr double ABORT_THRESHOLD = 8;  // of travel, above which it scrolls
  static constexpr int TOUCH_DELAY = 8;         // the tick at which a held press is passed on

  void setUp() override;
  /// A press ends with its screen, and clicks nothing on the next one.
  void onRemovedFromStage() override;
  bool liesBeneathSiblings() const override { return true; }

  // The steps that lists do in their own way, in the order of their use.
  virtual void createSlider();
  virtual void adjustMaximumSlide();
  virtual void mouseDown();
  virtual void mouseMove();  // each tick of a press
  /// Moves the content with the finger, and keeps `distance_` and `delta_`.
  virtual void followPointer();
  /// Passes the press on; `show` when it has been held for a while.
  virtual void pressButton(bool show);
  virtual void mouseUp(bool cancelled);
  virtual void onWheel(NamedEvent& event);
  virtual void movement();  // each tick of a flight or bounce
  /// The share of its speed that a flight keeps in this tick.
  virtual double deltaToDecay() const;
  /// Turns a flight that is past an end into a bounce; false when it is within the range.
  virtual bool startMovement0();
  virtual void stopMovement();
  virtual void clickUp();
  virtual void drawScrollBar();
  virtual void clearScrollBar();
  virtual void sliderMoved() {}
  virtual void doLayoutHandler(NamedEvent& event);

  void doSearchHit();
  void startMovement();
  bool isMoving() const;
  /// Springs to that `sliderY`.
  void bounceTo(double target);
  void endPress();
  void restartClickTimer();
  /// How far the finger is from where this press began.
  double travel() const { return pointer().y() - startY_; }
  bool isClassic() const { return classic_; }

  Ref<Container> slider_;
  Ref<Shape> scrollBar_;
  Ref<Container> pressButton_;  // the control that has the press
  double contentHeight_ = 0, maximumSlide_ = 0;
  double offset_ = 0;    // where the top rests
  double delta_ = 0;     // the speed
  double distance_ = 0;  // the finger's travel in this press, up and down together
  int ticks_ = 0;        // of this press, or of the last one
  double stopSpeed_ = 1;
  std::optional<double> endSlider_;  // where it springs to; nothing in free flight
  bool autoLayout_ = false;
  bool barVisible_ = false;  // `STARTED` was sent, and `STOPPED` not yet

 private:
  Attributes slotOfContent() const;
  void onPointerDown();
  void onPointerUp(PointerEvent& event);
  void signalScrolling();
  void letControlsHear(bool hear);
  void releasePressButton();

  double sliderY_ = 0;
  double startY_ = 0, lastY_ = 0;  // of the pointer
  double dampen_ = 0.3;
  int profile_ = SPEED;
  int slowTicks_ = 0;
  int lastSignalFrame_ = -1;
  bool pressed_ = false, scrolled_ = false;  // this press
  bool noScroll_ = false, classic_ = false, alwaysScrollBar_ = false;
  bool controlsAreDeaf_ = false;
  Ref<Tween> glide_;
  Clock::Timer touchTimer_ = 0, moveTimer_ = 0, dragTimer_ = 0, clickTimer_ = 0;
};
