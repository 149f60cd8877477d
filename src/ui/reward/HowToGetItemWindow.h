#pragma once

#include "ui/reward/HowToWindow.h"

class CertInfo;
class ItemInfo;
class ItemInfoRecipe;
class MedalShop;

/// Tells how an item can be had, with buttons to its recipes and its certificate.
class HowToGetItemWindow : public HowToWindow {
 public:
  /// The first time it asks what the castle has, and opens also when that fails. A material's own
  /// window opens in its place. Completes when it has been closed.
  static Future<> show(const Ref<Container>& container, const Ref<ItemInfo>& info);

  explicit HowToGetItemWindow(Ref<ItemInfo> info);
  ~HowToGetItemWindow() override;

 protected:
  void setUp() override;

 private:
  void openAtelier(const Ref<ItemInfoRecipe>& recipe);
  void showCert(const Ref<CertInfo>& cert);

  Ref<ItemInfo> info_;
};
