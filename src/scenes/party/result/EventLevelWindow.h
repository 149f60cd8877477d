#pragma once

#include "model/guest/Guest.h"
#include "platform/art/View.h"
#include "ui/party/EventLevelComponent.h"

/// What each guest of a party has brought the player in the event, above the meter of his level as
/// it was before. 562 × 380.
class EventLevelWindow : public ViewOf<EventLevelWindow> {
 public:
  static constexpr auto File = "party/result/event_level.svg";

  /// Once it stands at its place in the scene. `satisfied` holds the guests' grades, in their
  /// order.
  void fill(Scene& scene, const ChangeValues& change, const std::vector<Ref<Guest>>& guests,
            const std::vector<int>& satisfied);
  Ref<EventLevelComponent> levelComponent;

 private:
  void showGuest(int row, const Guest& guest, int satisfied);

  Part<Node> level{this, "level"};
  Part<CachedTextField> ctfLabelLevel{this, "level.ctfLabelLevel"},
      ctfLevel{this, "level.ctfLevel"}, ctfLevelMeter{this, "level.ctfLevelMeter"};
  Part<Meter> meterLevel{this, "level.meterLevel"};
  Part<Text> labelGotExp{this, "labelGotExp"}, tfSumExp{this, "tfSumExp"};
};
