#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "zel/ui/component/TmButton.h"

class EventLevelComponent;
class Loader;
class PartyEventInfo;
class Scene;

/// What the top pages of a past and of a running party event have in common: the period, the level
/// and the buttons to guests, items and certificates. `guest/past_top.svg` shows the parts.
///
///     class TopView : public ViewOf<TopView>, public PartyTopParts {
///       TopView() : PartyTopParts(this) {}
///     };
class PartyTopParts {
  View* const view_;

 public:
  enum class Time : std::uint8_t { Past, Running };
  explicit PartyTopParts(View* view, Time time = Time::Past) : view_(view), time_(time) {}

  /// The player's parties and the event's picture, with whatever else a page needs. The picture is
  /// null when it can't be had; `tellNoPicture` then says so.
  static Future<Ref<Loader>> load(const Ref<PartyEventInfo>& event, const AnyFuture& more = {});
  static void tellNoPicture();
  static constexpr auto LoadFailure = "パーティートップページの取得に失敗しました";

  /// Fills them for the event that the player looks at, and connects the buttons. The scene keeps
  /// the meter.
  Ref<EventLevelComponent> open(Scene& scene);
  /// Of guests met and items owned.
  void refreshCounts();
  bool showingLevelupHelp = false;

  Part<CachedTextField> ctfLabelLevel{view_, "level.ctfLabelLevel"},
      ctfLevel{view_, "level.ctfLevel"}, ctfLevelMeter{view_, "level.ctfLevelMeter"};
  Part<Meter> meterLevel{view_, "level.meterLevel"};
  Part<Text> tfDate{view_, "tfDate.tfText"}, tfGuestNum{view_, "btnZukan.tfCount"},
      tfItemNum{view_, "btnItem.tfCount"};
  Part<TmButton> btnClose{view_, "btnClose"}, btnZukan{view_, "btnZukan"},
      btnItem{view_, "btnItem"}, btnBonus{view_, "btnBonus"}, btnLevelHelp{view_, "btnLevelHelp"},
      btnPartyName{view_, "btnPartyName"};

 private:
  void openCerts() const;

  const Time time_;
};
