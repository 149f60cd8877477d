#pragma once

#include <functional>

#include "async/Future.h"
#include "model/player/Equipments.h"
#include "scenes/room/modes/RoomMode.h"
#include "ui/dialog/OpenBox.h"
#include "util/waiting/LoadingIcon.h"
#include "util/waiting/WaitSwitch.h"
#include "zel/display/MSprite.h"

class ItemInfoEquipment;

/// What trying out any piece of equipment has in common: the creature stands still, the piece
/// loads, the player is asked, and the server hears of a yes. It works in the room without the
/// creature too. A menu enters it by `MenuHelper::preview`, with the touch areas off.
class PreviewModeBase : public MSprite, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 10000; }
  bool onlyMyRoom() const override { return true; }

 protected:
  virtual void preview() = 0;

  /// Under the loading icon. When it fails or takes too long, the player is told and the mode ends.
  void whenLoaded(const QString& name, const AnyFuture& loading, std::function<void()> show);
  /// Asks after so many seconds, and ends the mode when the answer has been heard. The room
  /// stays light, and the box keeps to `place`, clear of what he has to judge.
  void confirm(double delay, OpenBox::Place place, std::function<void(bool yes)> decide);
  /// The player's record has `wanted` at once. When the call fails, he is told and the record gets
  /// back what it had; the room follows at its next load.
  static void commit(const Equipments& wanted, const AnyFuture& call, const QString& errorText);
  void leave();

 private:
  Ref<Object> entry_;  // owns all that must not outlast one stay in the mode
  WaitSwitch<LoadingIcon> loadingIcon_;
};
