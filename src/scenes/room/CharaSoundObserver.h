#pragma once

#include <QString>
#include <map>

#include "platform/clip/Clip.h"
#include "zel/core/InvisibleActor.h"

/// Plays the sounds that belong to single frames of a character's actions: the thud when it sits
/// down, the slurping of noodles. A scene has one, among its actors, and gives it to the character
/// that is to be heard.
class CharaSoundObserver : public InvisibleActor {
 public:
  /// Silent, but it follows the frames.
  bool ignore = false;

  /// Follows the clip from now on. The action's first frame is the clip's frame `offset` + 1.
  void start(Ref<Clip> clip, const QString& action, int offset);

 private:
  using Sounds = std::map<int, const char*>;  // by frame, from 1
  static const std::map<QString, Sounds>& table();
  void check();

  Ref<Clip> clip_;
  const Sounds* sounds_ = nullptr;
  int offset_ = 0;
  int lastFrame_ = -1;
};
