#pragma once

#include <functional>

#include "platform/clip/Loader.h"
#include "script/Command.h"

/// How a character who is no creature gets ready to enter. When his clip isn't there, the script
/// waits for it; if it doesn't come within 20 seconds, the game ends in the error screen.
class Entrance {
 public:
  using Place = std::function<void(const Ref<Chara>&)>;

  /// Whatever is late or fails after the command's script has ended is passed over.
  Entrance(Command& command, int id, Place place)
      : command_(command), id_(id), place_(std::move(place)) {}

  /// With the clip that came with the script, if there is one.
  void ofChara(const QString& name, bool isPreloaded = true) const;
  void of(const Ref<Loader>& clip, const QString& failure) const;

 private:
  void enter(const Ref<Loader>& clip) const;

  Command& command_;
  int id_;
  Place place_;
};
