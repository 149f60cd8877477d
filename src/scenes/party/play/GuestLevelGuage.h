#pragma once

#include "async/Future.h"
#include "model/guest/Guest.h"
#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "zel/font/BitmapFontTextField.h"

/// A guest's level, over his head at a party. It counts up what he gains there.
class GuestLevelGuage : public ViewOf<GuestLevelGuage> {
 public:
  static constexpr auto File = "party/play/guest_gauge.svg";

  explicit GuestLevelGuage(int level = 1, int current = 0, int max = 0, Ref<Guest> guest = nullptr)
      : guest_(std::move(guest)), level_(level), current_(current), max_(max) {}

  /// One point a frame, with a rest of 3 s at each new level; what lies beyond his top level isn't
  /// shown. It runs to its end even when the gauge has gone meanwhile.
  Future<> countup(int addExp);
  Signal<int> sigLevelup;
  /// In place of counting.
  void complete(int num);
  /// Once. At that place among the children, or else on top.
  void addCtfMax(int index = -1);

 protected:
  void setUp() override;

 private:
  class Counter;

  bool isAtTop() const;
  void addNumber();
  void showNumber(int num);
  void showMaxAtTop();
  /// True when that has brought a new level.
  bool addPoint();
  void beginLevel();

  Ref<Guest> guest_;
  int level_, current_, max_;
  Ref<BitmapFontTextField> number_;
  Ref<Node> ctfMax_;
  Part<CachedTextField> ctfLevel{this, "ctfLevel"};
  Part<Meter> meterLevel{this, "meterLevel"};
};
