#pragma once

#include "service/shop/BottaShopService.h"
#include "zel/core/Scene.h"

class Loader;
class NisekurageManipulator;
class SozaiShopPriceTolmiCounter;
class SozaiShopSceneView;

/// The material lottery of the fake jellyfish: one of today's materials for tolmi, for K-money or
/// for watching a video. `TransitSceneUtil::transitSozaiShopScene` leads here, and opens it anew
/// when the day has turned or a draw has failed.
class SozaiShopScene : public Scene {
 public:
  /// The loader has the host's clip; without it he is only heard.
  SozaiShopScene(Ref<BottaItems> bottaItems, Ref<Loader> charaLoader);
  ~SozaiShopScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  using Draw = BottaShopService::Draw;
  using BuyMethod = BottaShopService::BuyMethod;

  void initializeControls();
  void refreshAmount();
  void refreshPrices();
  void countDown();
  void announceNewDay();

  bool mayDraw();
  void onTouchBuyTolmiButton();
  void onTouchBuyKmoneyButton();
  void onTouchAdVideoButton();
  Future<Draw> send(BuyMethod method);
  void buy(const Future<Draw>& call);
  void afterBuy(const Draw& draw);
  void onBuyFailed(const Error& error);
  void setBuying(bool buying);

  void initializeHost();
  void setSilence(bool silence);
  void letHost(const QString& action);
  /// While something moves, nothing can be touched and the host keeps quiet.
  void beginShow();
  void endShow();

  Ref<BottaItems> firstItems_;
  Ref<Loader> charaLoader_;
  Ref<SozaiShopSceneView> view_;
  Ref<NisekurageManipulator> host_;
  Ref<SozaiShopPriceTolmiCounter> tolmiPrice_;
  QDateTime nextShopRefreshDate_;
  bool buying_ = false;
};
