#pragma once

#include "platform/clip/Clip.h"

/// Clips inside clips: a creature's eyes, a shop's little lamps.
class MovieClipUtil {
 public:
  MovieClipUtil() = delete;

  /// The clips that stand in this one at present, then what stands in each of them. A plain group
  /// hides none; what a loader or another class of container holds doesn't count.
  static std::vector<Ref<Clip>> getChildrenMC(const Clip& clip);

  /// Stops the clip at the first frame of that label and gives back its number; -1, and nothing
  /// happens, when there is none.
  static int getFrameNumberByLabel(Clip& clip, const QString& label);
  /// One frame on, from the last to the first, and stop.
  static void nextFrameWithLoop(Clip& clip);

  /// These reach the clip and what `getChildrenMC` finds in it.
  static void playAllMovieClips(Clip& clip);
  static void stopAllMovieClips(Clip& clip);
  /// Every clip in a drawing, which need not be one itself.
  static void setPlaying(Node& node, bool playing);

  /// Writes the clips' names to the log.
  static void dumpName(const std::vector<Ref<Clip>>& clips);
};
