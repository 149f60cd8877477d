#pragma once

#include "async/Future.h"
#include "platform/display/Container.h"
#include "platform/text/Text.h"

class UserData;

/// The game's gauge: what art files draw in it is the full one, from its left edge, and its width
/// shows how far a value has come towards its maximum.
///
///     <g id="meter" class="Meter" transform="translate(40,80)"><rect width="300" height="20"
///     …/></g>
class Meter : public Container {
 public:
  int max = 0;
  double scaleFactor = 1;  // of a full gauge
  double timeFactor = 2;   // an animated fill runs so many full gauges a second
  /// Off: a new value waits for one of the refreshes.
  bool immediatelyReflect = true;

  void initialize(int value, int maximum);
  /// Shows how the creature is, from 0 to 100, now and whenever the record is caught up.
  void follow(int UserData::* value);
  int value() const { return value_; }
  void setValue(int value);
  /// What it was last told to show.
  int viewValue() const { return viewValue_; }

  /// These show "3 / 100" from now on, or "MAX" while `disableCauseMax` is set.
  template <class... Fields>
  void attachTextField(const Fields&... fields) {
    (texts_.push_back(Ref<Text>(fields)), ...);
  }
  bool disableCauseMax() const { return isMax_; }
  void setDisableCauseMax(bool isMax);

  /// A time takes the place of the one that follows from the distance.
  Future<> refresh(bool animate, double seconds = -1);
  /// When there is less to show than now, it runs full first, as at a new level.
  Future<> forcedIncreaseRefresh(bool animate);

 private:
  double target() const;
  void refreshTexts();
  void fillAtOnce();
  Future<> slide(double to, double seconds);

  int value_ = 0, viewValue_ = 0;
  bool isMax_ = false;
  int slides_ = 0;
  std::vector<Ref<Text>> texts_;
};
