#pragma once

#include "model/guest/GuestChangeValues.h"
#include "ui/component/LevelComponent.h"

/// A change of a guest's or an event's level, in the form that `setValue` and `addValue` take.
struct PartyLevelChange : Object {
  explicit PartyLevelChange(GuestChangeValues values) : values(std::move(values)) {}
  GuestChangeValues values;
};

/// What the meters of a friendship and of a party event have in common: the form of their changes,
/// and the "+20" that shows beside them for a moment.
class PartyLevelComponent : public LevelComponent {
 public:
  PartyLevelComponent(Scene& scene, Parts parts, Start start)
      : LevelComponent(scene, std::move(parts), start), scene_(scene) {}

  QPointF origin;  // where its owner has put the meter

  /// Completes when all of it has played, new levels included.
  Future<> play(const GuestChangeValues& change);
  void removeAddValueText();
  /// The text goes along: it stands in the scene, which may outlive this display.
  void dropCallbacks() override;

 protected:
  void setUp() override;
  int getCurrentLevel(const Object& change) const override { return of(change).level.current; }
  int getCurrentValue(const Object& change) const override { return of(change).exp.current; }
  int getPrevLevel(const Object& change) const override { return of(change).level.prev; }
  int getPrevValue(const Object& change) const override { return of(change).exp.prev; }
  int getAddValue(const Object& change) const override { return of(change).exp.add; }

  Scene& scene_;

 private:
  static const GuestChangeValues& of(const Object& change) {
    return dynamic_cast<const PartyLevelChange&>(change).values;
  }
  void showGain(int amount);

  Ref<Node> addValueText_;
};
