#pragma once

#include <QString>
#include <array>
#include <memory>
#include <vector>

#include "platform/art/ArtNode.h"

/// What moves in a clip, frame by frame, as its art file says. All copies of a clip share one.
///
/// The `<metadata>` of an element of class "Clip" holds it. The parts are drawn once, in the order
/// in which they cover each other, each around the point on which it turns; the time line then
/// names them by their ids, those inside groups too:
///
///     walk 24              the label "walk": 24 frames of the clip's own line
///       body  0: y0  6: y-4  12: y0         part, then frame (from 0) and what it's like there
///       hat   off                           not there at all during this label
///     dance loop 48        one frame of the clip's line, with a clip named "body" standing on it
///                          that goes round by itself for 48 frames
///     hop loop 12 like dance      takes over all that "dance" says, in 12 frames; what it says
///                                 itself comes first
///     calm 0               no frames: only there to be taken over
///     30                   frames without a label;  "loop 30": and the last leads to the first
///
/// `x y r s sx sy a` move a part (right, down), turn it (degrees, clockwise), size it (both ways,
/// or one) and fade it, all measured from how it was drawn. In between it moves smoothly, and rests
/// where it turns back; a frame written `12!:` is hit without slowing down, as the floor is by what
/// falls. `on` and `off` put it in or take it out from that frame on. Without a frame, 0 is meant.
/// A part drawn with display="none" is there only where it is `on`. `#` begins a remark.
///
/// Without a time line, the groups of a clip are its frames, and their ids the labels.
class TimeLine {
 public:
  struct Label {
    QString name;
    int frame;  // from 1
  };

  /// How a part stands, against how it was drawn.
  enum Property : std::uint8_t { X, Y, Turn, ScaleX, ScaleY, Alpha, Count };
  using Pose = std::array<double, Count>;
  static constexpr Pose AsDrawn{0, 0, 0, 1, 1, 1};

  /// Anything drawn in the clip, with or without a name. A group comes before what's inside it.
  struct Part {
    const ArtNode* art;
    int parent;   // the group in which it stands; -1 for the clip itself
    int index;    // among the drawings of its parent
    int end = 0;  // the next part that isn't inside this one
    bool isClip = false;
    bool moves = false;  // some label speaks of it
    bool shown = true;   // where no label says otherwise
    double growth = 1;   // the most by which any label enlarges it
  };
  struct Parts {
    std::vector<std::shared_ptr<const ArtNode>> art;  // keeps what the list points at
    std::vector<Part> list;
  };

  struct Key {
    double at, value;
    bool hard = false;
    double slopeBefore = 0, slopeAfter = 0;
  };
  struct Switch {
    double at;
    bool on;
  };
  /// What one part does during one label.
  struct Track {
    int part;
    std::array<std::vector<Key>, Count> keys;
    std::vector<Switch> switches;

    Pose poseAt(double frame) const;
    bool isShown(double frame, bool standard) const;
  };
  struct Stretch {
    int start;  // its first frame, from 1
    int length;
    std::vector<Track> tracks;             // in the order of the parts
    std::shared_ptr<const TimeLine> loop;  // or this, standing on its one frame
  };

  /// Throws `ArtError`, with the line, for what can't be read.
  static std::shared_ptr<const TimeLine> read(const ArtNode& art, ArtBudget& budget);

  int frames = 1;
  bool runs = true;  // by itself, once it's there
  std::vector<Label> labels;
  std::vector<Stretch> stretches;  // never empty
  std::shared_ptr<const Parts> parts;

  int stretchAt(int frame) const;
};
