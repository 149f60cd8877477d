#pragma once

#include "scenes/room/CharaLife.h"
#include "zel/core/Scene.h"
#include "zel/ui/touch/TouchArea.h"

class PlainRoomView;
class XSound;

/// A plain room in which the creature lives, until the player has a room of his own. It comes to
/// where one taps, and is stroked by rubbing it.
class PlainRoomScene : public Scene {
 public:
  PlainRoomScene();
  ~PlainRoomScene() override;

  bool isSupportedWideScreen() const override { return true; }

  const Ref<Chara>& chara() const { return chara_; }
  const Ref<CharaLife>& life() const { return life_; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void hangPicture();
  void playMusic();
  void addChara(const Ref<Loader>& loader);

  void listen();
  void onDown(QPointF place);
  void onMove(QPointF place);
  void onUp(QPointF place);
  void onOut();
  bool isOnChara(QPointF place) const;

  Ref<PlainRoomView> view_;
  Ref<Container> room_;  // in room units
  Ref<Chara> chara_;
  Ref<CharaLife> life_;
  Ref<XSound> music_;
  Ref<XSound> strokeSound_;
  Ref<TouchArea> area_;
  bool onChara_ = false;  // where the finger went down
  QPointF last_;
  double rubbed_ = 0;  // how far the finger has gone since the last sound
  bool strokes_ = false;
};
