#pragma once

#include "platform/art/Art.h"
#include "platform/clip/TimeLine.h"

/// A drawn animation: numbered frames from 1, some of them with labels, and clips inside that have
/// a play head of their own. A character is one clip with a label for each of its actions.
///
/// On the stage a playing clip steps on by exactly one frame in each frame of the game, and after
/// the last comes the first; elsewhere it stands still. After a jump the children of that frame are
/// there at once. Those of other frames are off the tree, but they are the same objects when they
/// come back, with all that the code has put into them.
///
/// What the code sets on a child (its place, its size) holds until the time line moves that child
/// again; one that was taken out and put elsewhere is left alone.
class Clip : public Container, public ArtPart {
 public:
  Clip() = default;
  explicit Clip(std::shared_ptr<const TimeLine> line) : line_(std::move(line)) {}
  ~Clip() override;

  int currentFrame() const { return frame_; }
  int totalFrames() const { return line_ ? line_->frames : 1; }
  /// The label of this frame, or of the nearest one before it that has one; else empty.
  QString currentLabel() const;
  /// In the order of their frames.
  const std::vector<TimeLine::Label>& currentLabels() const;
  bool hasLabel(const QString& label) const;

  bool isPlaying() const { return playing_; }
  void play() { playing_ = true; }
  void stop() { playing_ = false; }
  /// Frames beyond the last mean the last. An unknown label throws.
  void gotoAndPlay(int frame);
  void gotoAndPlay(const QString& label) { gotoAndPlay(frameOf(label)); }
  void gotoAndStop(int frame);
  void gotoAndStop(const QString& label) { gotoAndStop(frameOf(label)); }
  /// One frame on or back, and stop.
  void nextFrame() { gotoAndStop(frame_ + 1); }

  /// With every clip that stands somewhere inside at present.
  void playAll();
  void stopAll();

  static constexpr bool GroupsAreFrames = true;
  /// Reads the time line, once for all clips made of it.
  static void onArtRead(ArtNode& art, ArtBudget& budget);
  bool makesChildren() const override { return true; }
  void onArtBuilt(const ArtNode& art) override;

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;

 private:
  class Beat;
  /// A part of the time line as it stands in this clip.
  struct Piece {
    Ref<Node> node;
    bool there = false;
    TimeLine::Pose pose = TimeLine::AsDrawn;  // as last set
  };

  int frameOf(const QString& label) const;
  void step();
  void show(int frame);
  void showLoop(int stretch);
  void showParts(const TimeLine::Stretch* stretch);
  void build(int part);
  void place(int part);
  void setPose(int part, const TimeLine::Pose& pose);
  Container* homeOf(int part);

  std::shared_ptr<const TimeLine> line_;
  std::vector<Piece> pieces_;       // one for each part
  std::map<int, Ref<Clip>> loops_;  // by stretch
  int loop_ = -1;                   // the one that is shown
  int frame_ = 1;
  bool playing_ = true;
  int shows_ = 0;
  int depth_ = 0;  // in the tree, while on stage
};
