#pragma once

#include <QPointF>
#include <map>

#include "script/TargetSelector.h"

class Container;
class SpeakFukidashi;
class TalkView;

/// Puts a script's words over the character that it addresses: one talk window at a time, and one
/// small balloon for each character. Words of somebody who isn't there stand over the creature's
/// home spot.
class TalkHelper : public Object {
 public:
  explicit TalkHelper(Ref<TargetSelector> targetSelector);
  ~TalkHelper() override;

  /// Moves what is opened from now on, in room units.
  QPointF fukidashiAjudstPoint;
  int targetId() const { return targetSelector_->currentId; }

  /// Opens the window, or adds to the one that is open. For the modes see `TalkView`.
  Ref<TalkView> createOrAddView(const QString& text, bool unclose, bool autoRemove = true,
                                double autoModeTime = -1);
  void removeTalkFukidashi();
  /// For a window that is leaving by itself.
  void disposeTalkView();

  /// In place of the target's balloon, or added to one that was left open. With a life of 0 it
  /// stays open.
  Ref<SpeakFukidashi> showSpeakFukidashi(const QString& text, double life);
  /// Adds to the target's balloon, open or not.
  Ref<SpeakFukidashi> showOrAddSpeakFukidashi(const QString& text, double life);
  /// The target's alone.
  void removeSpeakFukidashi();

  void dispose() override;

 private:
  /// The top of the target's head, in the stage's units from the room's origin.
  QPointF head() const;
  Ref<Container> layer() const;
  Ref<SpeakFukidashi> shownBalloon() const;

  Ref<TargetSelector> targetSelector_;
  Ref<TalkView> talkView_;
  std::map<int, Ref<SpeakFukidashi>> speakFukidashis_;  // by target
};
