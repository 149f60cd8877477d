#pragma once

#include <QStringList>

#include "platform/base/Signal.h"
#include "scenes/room/modes/RoomMode.h"

class KurageExplain;

/// The jellyfish comes into the room and explains something, a text for each tap.
///
///     RoomModeQueue::push(make<KurageExplainMode>(QStringList{"…", "…"}));
class KurageExplainMode : public Object, public RoomMode {
 public:
  static constexpr int NO_FLAG = -1;

  /// The flag is the `ClientFlagId` that is set when the player has read it all.
  explicit KurageExplainMode(QStringList texts, int completeFlagId = NO_FLAG)
      : texts_(std::move(texts)), completeFlagId_(completeFlagId) {}

  Signal<> sigComplete;

  void enterMode() override;
  void exitMode() override;

 private:
  void complete();

  QStringList texts_;
  int completeFlagId_;
  Ref<KurageExplain> panel_;  // until it has been read
};
