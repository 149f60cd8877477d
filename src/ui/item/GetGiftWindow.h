#pragma once

#include <QStringList>

#include "ui/item/ItemIcon.h"

/// The souvenirs of an outing: up to three for the player, and one for each of his two companions.
class GetGiftWindow : public MSprite {
 public:
  using Infos = std::vector<Ref<ItemInfo>>;
  GetGiftWindow(Infos viewerItems, Infos memberItems, QStringList memberNames)
      : viewerItems_(std::move(viewerItems)),
        memberItems_(std::move(memberItems)),
        memberNames_(std::move(memberNames)) {}

  void dispose() override;

 protected:
  void setUp() override;

 private:
  Infos viewerItems_, memberItems_;
  QStringList memberNames_;
};
