#pragma once

#include <QStringList>

#include "model/PerRun.h"
#include "platform/base/Signal.h"
#include "scenes/room/modes/RoomMode.h"

class KurageExplain;

/// The jellyfish comes into the room and explains something, a text for each tap.
///
///     *KurageExplainMode::texts = {"…", "…"};
///     RoomModeQueue::push(ModeHolder::get<KurageExplainMode>());
class KurageExplainMode : public Object, public RoomMode {
 public:
  static constexpr int NO_FLAG = -1;

  static inline PerRun<QStringList> texts;
  /// The `ClientFlagId` that is set when the player has read it all. It counts for one use.
  static inline PerRun<int> completeFlagId{NO_FLAG};
  static inline Signal<> sigComplete;

  void enterMode() override;
  void exitMode() override;

 private:
  void complete();

  Ref<KurageExplain> panel_;  // until it has been read
};
