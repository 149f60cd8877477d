#pragma once

#include <array>

#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

class FTETextField;
class MaterialItemSprite;

/// Shows a material in each of the cases, five a page, and lets the player choose one that he has.
/// With `notUsable` it only tells how each is got. It leaves by itself before it signals.
class SelectCaseWindow : public ViewOf<SelectCaseWindow> {
 public:
  static constexpr auto File = "ui/item/select_case.svg";
  static constexpr int ITEM_PER_PAGE = 5;

  explicit SelectCaseWindow(Ref<ItemInfoMaterial> material = nullptr, bool notUsable = false);
  ~SelectCaseWindow() override;

  Signal<> sigClose;
  Signal<const Ref<ItemInfoCase>&> sigSelectCase;

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnClose{this, "btnClose"}, btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"};

 protected:
  void setUp() override;

 private:
  void showPage(int page);
  void fillSlot(int slot, const Ref<MaterialItemSprite>& picture);
  void choose(const Ref<ItemInfoCase>& chosen);

  Ref<ItemInfoMaterial> material_;
  bool notUsable_;
  std::vector<Ref<ItemInfoCase>> cases_;
  int page_ = 0;
  Ref<Container> pictures_;  // of this page
  std::array<Ref<FTETextField>, ITEM_PER_PAGE> labels_;
};
