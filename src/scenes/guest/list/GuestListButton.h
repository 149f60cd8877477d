#pragma once

#include "model/guest/Guest.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "zel/display/TouchButton.h"

/// What the pictures of both kinds of button show of a guest.
struct GuestButtonParts {
  explicit GuestButtonParts(View* view)
      : ctfLevel(view, "ctfLevel"),
        tfName(view, "tfName"),
        meterLevel(view, "meterLevel"),
        iconPlace(view, "iconPlace"),
        textMax(view, "CTFGuestLevelMeterText") {}

  Part<CachedTextField> ctfLevel;
  Part<Text> tfName;
  Part<Meter> meterLevel;
  Part<Container> iconPlace;
  Part<Text> textMax;
};

/// A guest in a list, with his level and face. One whom the player hasn't met is a question mark;
/// one whom he has met only in another event is dark. Without a guest it is hidden.
class GuestListButton : public TouchButton {
 public:
  const Ref<Guest>& guest() const { return guest_; }

 protected:
  GuestListButton() : TouchButton(nullptr, nullptr, 6, 6) {}

  /// `maxWhenUnmet`: the meter gives away that one whom he hasn't met is at the top.
  void show(GuestButtonParts& parts, const Ref<Guest>& guest, bool foundAtEvent, bool maxWhenUnmet);

 private:
  Ref<Guest> guest_;
  Ref<Node> icon_;
};

class SmallGuestButtonView;

/// That of the encyclopedia.
class SmallGuestButton : public GuestListButton {
 public:
  SmallGuestButton();
  ~SmallGuestButton() override;

  void refreshView(const Ref<Guest>& guest, bool foundAtEvent = true);

 protected:
  void setUp() override;

 private:
  Ref<SmallGuestButtonView> view_;
};

class LongGuestButtonView;

/// With his chance to come, in percent; less than 0 for none.
class LongGuestButton : public GuestListButton {
 public:
  LongGuestButton();
  ~LongGuestButton() override;

  /// A lock stays as it was.
  void refreshView(const Ref<Guest>& guest, double rate, bool foundAtEvent = true);
  /// It takes no touches, and tells how much of the event's theme he asks for.
  void lock(int paramValue);
  void unlock();

 protected:
  void setUp() override;
  double disabledBrightness() const override { return 0.4; }

 private:
  Ref<LongGuestButtonView> view_;
  Ref<Node> lock_;
};
