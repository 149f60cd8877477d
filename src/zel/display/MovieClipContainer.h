#pragma once

#include <QString>

#include "platform/clip/Clip.h"
#include "zel/core/ActorSprite.h"

/// Plays a clip at a speed of its own, whatever the game's frame rate, and tells of its end and of
/// each label on the way. The clips inside go along, each round its own frames.
class MovieClipContainer : public StagedActor<Container> {
 public:
  /// Takes the clip over. It moves while the container is on the stage.
  MovieClipContainer(Ref<Clip> mc, int fps) : mc_(std::move(mc)), fps_(fps) {}

  /// The clip was on its last frame when the next one was due.
  Signal<> sigComplete;
  Signal<QString> sigFrameLabel;

  /// From the last frame back to the first, instead of staying there.
  bool isLoop = false;

  const Ref<Clip>& mc() const { return mc_; }
  /// Moves another clip from now on; what is shown doesn't change.
  void setMc(Ref<Clip> mc) { mc_ = std::move(mc); }
  int currentFrame() const { return mc_->currentFrame(); }
  int totalFrames() const { return mc_->totalFrames(); }

  int fps() const { return fps_; }
  void changeFps(int fps);

  void play();
  void stop();
  void gotoAndPlay(int frame);
  void gotoAndStop(int frame);
  void nextFrame();

  void update(double delta) override;

 protected:
  void setUp() override;

 private:
  double secondsPerFrame() const { return 1.0 / (fps_ + 1); }
  void jump(int frame);
  void loop();
  void tellLabel();

  Ref<Clip> mc_;
  int fps_;
  double elapsed_ = 0;
  bool playing_ = true;
  QString lastLabel_;
};
