#pragma once

#include "zel/ui/component/TouchActorSprite.h"

class Text;

/// A small jellyfish with a coin, which stands for one video that the player may watch. It drifts
/// about the screen, turning at the edges, until it flies away for good.
class MiniKurage : public TouchActorSprite {
 public:
  static constexpr int WIDTH = 78, HEIGHT = 138;

  /// Its speed, in points a second.
  MiniKurage(double dx, double dy) : dx_(dx), dy_(dy) {}

  /// A badge with the amount, from 2 on.
  void addCampaignMultiply(int value);

  /// Asleep it stands still and takes no taps. One that flies away minds neither.
  void sleep();
  void wakeup();

  // It leaves the way it came, and its parent once it's out of sight: without its coin, or with it.
  void flyAwayWhenSuccess();
  void flyAwayWhenFail();
  bool hasLeft() const { return hasLeft_; }

  void removeCoin();

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;
  QRectF getTouchAreaBounds() const override;

  /// Its picture in "ad/mini_kurage.svg". Each holds the clip "kurage_and_coin" with a "kmoney".
  virtual QString viewName(bool facesRight) const;

 private:
  void move(double seconds);
  void fly(double seconds);
  void turnAround();
  void face();
  void avoidBanner();
  double flipPointBottomY() const;
  Ref<Clip> animation() const;

  double dx_, dy_;
  Ref<Container> view_;
  Ref<Node> badge_;
  Ref<Text> flickering_;  // the badge's text, for large amounts
  bool hasCoin_ = true, hasLeft_ = false;
};

/// The one that brings a petit badge. Its screen slides it in and out.
class PetitBadgeMiniKurage : public MiniKurage {
 public:
  using MiniKurage::MiniKurage;

 protected:
  QString viewName(bool) const override { return "PetitBadgeMiniKurageLeft"; }
};
