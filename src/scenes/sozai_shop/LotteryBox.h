#pragma once

#include "async/Future.h"
#include "model/shop/BottaItems.h"
#include "platform/art/View.h"

class LotteryItemIcons;
class XSound;

/// The box from which materials are drawn. Its origin is the middle of its foot.
class LotteryBox : public ViewOf<LotteryBox> {
 public:
  static constexpr auto File = "sozai_shop/box.svg";

  LotteryBox();
  ~LotteryBox() override;

  /// Loads what a draw will need.
  void prepare(const Ref<BottaItems>& lineup);
  /// It shakes, and shoots a material out of the screen, in a little over three seconds.
  Future<> shootUp(const Ref<BottaItems>& lineup);
  /// Between the first shakes and the next ones.
  Signal<> sigSuspense;

 private:
  Future<> squash(double by, double seconds);
  Future<> wait(double seconds);
  Future<> shakeTwice();
  Future<> shoot(const Ref<BottaItems>& lineup);

  Part<Container> mouth_{this, "mouth"};
  Part<Node> back_{this, "kuji_box_back"}, front_{this, "kuji_box_front"};
  Ref<LotteryItemIcons> icons_;
  Ref<XSound> sound_;
};
