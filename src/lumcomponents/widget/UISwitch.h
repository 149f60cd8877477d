#pragma once

#include "lumcomponents/core/LumSprite.h"
#include "lumcomponents/core/PressTravel.h"
#include "platform/time/Clock.h"

/// The tag "switch". A tap flips it; after a long drag it stays on the side where the knob is. In a
/// record it is "on" or "off".
///
///     toggle->sigChange().add(this, [=] { config.enableBgm = toggle->state(); });
///     list->sigClicked().add(this, [=] { toggle->change(); });   // the rest of its row
class UISwitch : public LumSprite {
 public:
  static constexpr auto CHANGE = "change";
  static constexpr double WIDTH = 104, HEIGHT = 62;

  UISwitch(Container* parent, LayoutXml xml, const Attributes& attributes)
      : LumSprite(parent, attributes), xml_(std::move(xml)) {}

  bool state() const { return state_; }
  /// At once, and nobody hears of it.
  void setState(bool on);
  QString text() const { return state_ ? "on" : "off"; }
  void setText(const QString& text) { setState(text == u"on"); }
  void showValue(const Value& value) override;

  /// Flips it as a tap does.
  void change() { settle(!state_); }
  /// After every press that didn't scroll and every `change`, also when the state has stayed.
  Signal<NamedEvent&>& sigChange() { return sigEvent(CHANGE); }

  /// Where the knob is drawn, from 0 (off) to 1 (on).
  double knobPosition() const { return knob_; }
  void drawComponent() { draw(state_); }
  double width() const override { return WIDTH; }
  double height() const override { return HEIGHT; }

 protected:
  void setUp() override;

 private:
  unsigned colourOf(LayoutXml::Name attribute, unsigned usual) const;
  void draw(double position);
  void onDown();
  void onMove();
  void onUp(PointerEvent& event);
  void settle(bool on);
  void animate();

  LayoutXml xml_;
  bool state_ = false;
  bool ready_ = false;  // a press that began here is under way
  double knob_ = 0;
  double dragged_ = 0;  // the knob's positions at all moves of this press, added up
  PressTravel travel_{/*isPushedSideways=*/true};
  Clock::Timer animation_ = 0;
};
