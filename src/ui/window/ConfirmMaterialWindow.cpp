/*
 * Counts the ids into items, shows these as icons in the view of the question, and lets ModalLayer
 * turn its two buttons into the answer. The views differ in their drawing and in whether they are
 * for rare materials, which decides how many kinds they take and where the icons stand. The body
 * of the template is here and not in the header, so every question has to be instantiated at the
 * end.
 */
#include "ui/window/ConfirmMaterialWindow.h"

#include "platform/art/View.h"
#include "ui/item/ItemIconContainer.h"
#include "ui/window/ModalLayer.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"

// Gives all views the same button names and constants, so that one confirm can serve them. T is
// the finished view, which is handed on to ViewOf.
template <class T, bool isRare>
class MaterialQuestionView : public ViewOf<T> {
 public:
  static constexpr size_t MaxKinds = isRare ? 10 : 20;
  static constexpr double ListY = isRare ? 140 : 110;
  Part<TmButton> btnCancel{this, "btnCancel"}, btnDiscard{this, "btnDiscard"};
};

// The views stand outside the unnamed namespace because the header declares them by name in its
// aliases.
class ConfirmDiscardMaterialWindowView
    : public MaterialQuestionView<ConfirmDiscardMaterialWindowView, false> {
 public:
  static constexpr auto File = "ui/window/discard_material.svg";
};

class ConfirmDonateMaterialWindowView
    : public MaterialQuestionView<ConfirmDonateMaterialWindowView, false> {
 public:
  static constexpr auto File = "ui/window/donate_material.svg";
};

class ConfirmDiscardRareMaterialWindowView
    : public MaterialQuestionView<ConfirmDiscardRareMaterialWindowView, true> {
 public:
  static constexpr auto File = "ui/window/discard_rare_material.svg";
};

class ConfirmDonateRareMaterialWindowView
    : public MaterialQuestionView<ConfirmDonateRareMaterialWindowView, true> {
 public:
  static constexpr auto File = "ui/window/donate_rare_material.svg";
};

class ConfirmPresentRareMaterialWindowView
    : public MaterialQuestionView<ConfirmPresentRareMaterialWindowView, true> {
 public:
  static constexpr auto File = "ui/window/present_rare_material.svg";
};

namespace {

/// In the order in which they first come.
std::vector<Ref<Item>> countPieces(const std::vector<int>& itemIds, size_t maxKinds) {
  // The ids 5, 7, 5 give item 5 with a count of 2, then item 7 with a count of 1.
  std::vector<Ref<Item>> items;
  for (int id : itemIds) {
    auto known = std::ranges::find(items, id, [](const auto& item) { return item->itemInfoId; });
    if (known != items.end()) {
      // Comes before the check of the limit, so a kind that is already listed goes on counting
      // when the list is full; only further kinds are left out.
      ++(*known)->num;
    } else if (items.size() < maxKinds) {
      items.push_back(Item::create(id, 1));
    }
  }
  return items;
}

}  // namespace

template <class View>
Future<bool> ConfirmMaterialWindow<View>::confirm(const Ref<Container>& container,
                                                  const std::vector<int>& itemIds) {
  auto view = make<View>();
  // The icons go in before the layer opens, because ModalLayer centres the view by the bounds that
  // its contents have at that moment.
  $(make<ItemIconContainer>(countPieces(itemIds, View::MaxKinds),
                            ItemIconLayout{.iconSize = 70, .changeColorHasNum = false}))
      .name("materials")
      .centerX(view->width())
      .y(View::ListY)
      .addTo(view);
  // btnDiscard is the yes in every view, also where the materials are donated or given.
  return ModalLayer::open(container, view, {.darkness = 0.75})
      ->ask(*view->btnDiscard, *view->btnCancel);
}

// A new question needs a view above, an alias in the header and a line here; without the line, its
// callers don't link.
template class ConfirmMaterialWindow<ConfirmDiscardMaterialWindowView>;
template class ConfirmMaterialWindow<ConfirmDonateMaterialWindowView>;
template class ConfirmMaterialWindow<ConfirmDiscardRareMaterialWindowView>;
template class ConfirmMaterialWindow<ConfirmDonateRareMaterialWindowView>;
template class ConfirmMaterialWindow<ConfirmPresentRareMaterialWindowView>;
