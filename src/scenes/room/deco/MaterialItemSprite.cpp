/*
 * Adds a display case behind the icon, which the base class handles as its own loader. The case's
 * size and its catalogue numbers determine where the icon sits, so applyInvert() places both clips
 * together.
 */
#include "scenes/room/deco/MaterialItemSprite.h"

#include "model/itemInfo/ItemInfoCase.h"

MaterialItemSprite::MaterialItemSprite(Ref<Loader> iconLoader, Ref<ItemInfo> material,
                                       Ref<Loader> caseLoader, Ref<ItemInfoCase> itemInfoCase,
                                       bool inverted)
    : DecoItemSprite(std::move(iconLoader), std::move(material), inverted),
      itemInfoCase(std::move(itemInfoCase)),
      caseLoader_(std::move(caseLoader)) {}

void MaterialItemSprite::setUp() {
  DecoItemSprite::setUp();
  // Index 0 puts the case behind what the base class has added.
  addChildAt(caseLoader_, 0);
}

void MaterialItemSprite::dispose() {
  caseLoader_->unload();
  DecoItemSprite::dispose();
}

void MaterialItemSprite::applyInvert() {
  QSizeF caseSize = caseLoader_->contentBounds().size();
  // Mirroring flips a clip about its origin, so the case moves right by its width to cover the
  // same area. With width 80, iconSize 50 and offsetX 10, the icon stands at 50 with scale 0.5,
  // and inverted at 30 with -0.5, while the case moves to 80.
  double side = isInverted() ? -1 : 1, iconScale = itemInfoCase->iconSize / 100.0;
  caseLoader_->setScaleX(side);
  caseLoader_->setX(isInverted() ? caseSize.width() : 0);
  loader->setScale(side * iconScale, iconScale);
  loader->setPosition(caseSize.width() / 2 + side * itemInfoCase->offsetX,
                      caseSize.height() / 2 + itemInfoCase->offsetY);
}

void MaterialItemSprite::darken() {
  for (const auto& part : {caseLoader_, loader}) part->setColors(ColorMatrix::brightness(0.4f));
}

DecoPlacement MaterialItemSprite::toPlacement() const {
  DecoPlacement placement = DecoItemSprite::toPlacement();
  // DecoLoaders finds a material's clips by item and case, so the placement needs both.
  placement.caseId = itemInfoCase->id;
  return placement;
}
