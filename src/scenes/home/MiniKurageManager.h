#pragma once

#include "platform/display/Container.h"

class MiniKurage;
class Tween;

/// The layer of small jellyfish over the home and the workplace: one for each video that the player
/// may watch when it is first shown, and never more than he still may. A tap on one offers its
/// video. Nothing shows for a player who is too new for them or has hidden them.
class MiniKurageManager : public Container {
 public:
  /// With a campaign's amount they wear a badge.
  explicit MiniKurageManager(bool isRoom = true, int campaignMultiplyValue = 1);
  ~MiniKurageManager() override;

  /// They fade in, unless `soon`, and out.
  void show(bool soon = false);
  void hide();
  /// At once; the layer still counts as shown.
  void forcedHide();

  /// They stand still and take no taps.
  void pause();
  void resume();
  void resumeAndAddTouchArea() { resume(); }
  /// An offer has closed, in which the player may have hidden them.
  void resumeAfterOffer();

 protected:
  void setUp() override;

 private:
  void createKurages();
  /// Those go whose videos the player has watched elsewhere.
  void followRecord();
  void onTouchKurage(MiniKurage* kurage);
  void offerAtWork(MiniKurage* kurage);
  void stopFade();

  bool isRoom_;
  int campaignMultiplyValue_;
  std::optional<std::vector<Ref<MiniKurage>>> kurages_;
  Ref<MiniKurage> touched_;  // leaves by itself when its video has been watched
  bool isShowed_ = false, wasVisible_ = false;
  Ref<Tween> fade_;
};
