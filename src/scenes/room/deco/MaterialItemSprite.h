#pragma once

#include "scenes/room/deco/DecoItemSprite.h"

/// A material from the museum as a decoration: its icon in the middle of a display case.
class MaterialItemSprite : public DecoItemSprite {
 public:
  /// Both loaders are complete.
  MaterialItemSprite(Ref<Loader> iconLoader, Ref<ItemInfo> material, Ref<Loader> caseLoader,
                     Ref<ItemInfoCase> itemInfoCase, bool inverted = false);

  const Ref<ItemInfoCase> itemInfoCase;

  /// For a case that the player can't use yet.
  void darken();

  DecoPlacement toPlacement() const override;
  void dispose() override;

 protected:
  void setUp() override;
  void applyInvert() override;

 private:
  Ref<Loader> caseLoader_;
};
