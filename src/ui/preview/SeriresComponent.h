#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "zel/display/MSprite.h"

/// The strip under a preview with the name and the items of a series. A tap opens their list.
class SeriresComponent : public MSprite {
 public:
  static constexpr int ICON_WIDTH = 40, GAP = 10;
  static constexpr size_t MAX_ICONS = 11;  // more would run into the tags of a preview

  explicit SeriresComponent(Ref<ItemInfo> info) : info_(std::move(info)) {}

  /// Such a list is open, in front or covered. Its previews have no strip.
  static bool alreadyShowSerires();

 protected:
  void setUp() override;

 private:
  void openList();
  QString title() const { return info_->series + "シリーズ"; }

  Ref<ItemInfo> info_;
  std::vector<Ref<ItemInfo>> members_;
};
