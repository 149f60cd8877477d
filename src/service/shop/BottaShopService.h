#pragma once

#include "model/shop/BottaItems.h"
#include "service/AbstractService.h"

/// The material lottery: one draw at a time from the set of the weekday. Whether the player can pay
/// and may still draw today is for the screen to ask first, and for the server to decide.
class BottaShopService : public AbstractService {
 public:
  static constexpr int DAILY_LIMIT_BUY_KMONEY = 5;

  enum class BuyMethod : std::uint8_t { Kmoney, Tolmi, AdVideo };  // by these numbers on the wire
  struct Draw {
    Ref<ChangeValues> changes;  // the material is among its items
    Ref<BottaItems> shop;       // the set after the draw; never null
  };

  QString name() const override { return "bottaShop"; }

  Future<Ref<BottaItems>> getShop();

  /// It rises with each draw of the day that was paid with tolmi.
  int currentTolmiPrice() const;
  int currentKmoneyPrice() const { return 50; }
  int kmoneyRemainingCount() const;
  /// Today's free draw is still to be had.
  bool enableAdVideo() const;

  /// The set goes along, with what the player has put into the dust box or taken out of it.
  Future<Draw> buy(const Ref<BottaItems>& shop, BuyMethod buyMethod);

  /// A draw was refused because the day has another set: this one. The caller hears after that.
  Signal<const Ref<BottaItems>&> sigShopItemChanged;

 protected:
  AnyFuture catchUpToo() override { return *shop_ ? getShop() : AnyFuture(); }

 private:
  static void countDraw(BuyMethod buyMethod, double asked);

  PerPlayer<Ref<BottaItems>> shop_;
};
