/*
 * Collects ticked entries of the held materials and donates them together. A tap on a cell goes to
 * toggle, which keeps checkedItems_ and the entries' own flags in step; donateAll turns the list
 * into ids, and a donation leads back to SelectHasItemMode. When the record changes, followRecord
 * carries the ticks over to new entries. The tap handler is added on entry and removed on exit, so
 * taps count only while this mode is on.
 */
#include "scenes/museum/modes/SelectMultiHasItemMode.h"

#include "scenes/museum/modes/SelectHasItemMode.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIconButton.h"
#include "zel/ui/touch/TouchGuard.h"

void SelectMultiHasItemMode::setUp() {
  view().btnSuteruAll->sigTouch.add(this, &SelectMultiHasItemMode::donateAll);
  view().btnCancel->sigTouch.add(this, [this] {
    scene_.changeMode<SelectHasItemMode>();
    scene_.closeInfoPanel();
  });
}

void SelectMultiHasItemMode::enterMode() {
  TouchGuard::of(this).disableGlobalTab(true);
  MuseumSceneView::showGroup(*view().multi_buttons, true);
  MuseumSceneView::showGroup(*view().material_header, true);
  view().tfSelectedNum->setText("");
  view().tfSelectedNum->setVisible(true);
  view().btnWakuAdd->setVisible(false);
  view().btnMatometeDonate->setVisible(false);
  view().btnAddKMoney->setVisible(false);
  scene_.sigTouchItemIconButton.add(this, &SelectMultiHasItemMode::toggle);
  scene_.setGridVisible(true);
}

void SelectMultiHasItemMode::exitMode() {
  MuseumSceneView::showGroup(*view().multi_buttons, false);
  scene_.sigTouchItemIconButton.remove(this, &SelectMultiHasItemMode::toggle);
  // The flags sit on the entries and the ticks on the icons, so both are cleared, each in its own
  // pass.
  for (const auto& entry : std::exchange(checkedItems_, {})) entry->checked = false;
  for (const Ref<ItemIconButton>& cell : scene_.buttons()) cell->icon()->setChecked(false);
  TouchGuard::of(this).release();
}

void SelectMultiHasItemMode::toggle(ItemIconButton* cell) {
  constexpr size_t MostAtOnce = 20;
  auto entry = elementAs<CheckableMuseumItem>(cell->itemData);
  if (!entry) return;
  // Unticking works at the limit too: with 20 ticked, a tap on one of them leaves 19, while a tap
  // on another shows the alert and changes nothing.
  if (entry->checked) {
    std::erase(checkedItems_, entry);
  } else if (checkedItems_.size() < MostAtOnce) {
    checkedItems_.push_back(entry);
  } else {
    TamveloDialog::showAlert("", "1度に寄贈できるのは、20個までです。");
    return;
  }
  entry->checked = !entry->checked;
  showCount();
  // Cells are matched by item id, so others that show the same item are refreshed along with the
  // touched one.
  for (const Ref<ItemIconButton>& other : scene_.buttons()) {
    Ref<ItemInfo> shown = other->itemInfo();
    if (shown && shown->id == entry->itemInfoId) scene_.refreshCell(*other);
  }
}

void SelectMultiHasItemMode::showCount() {
  view().tfSelectedNum->setText(QString("%1個のアイテムを選択中").arg(checkedItems_.size()));
}

/// What he has ticked stays so, as far as he still has it.
void SelectMultiHasItemMode::followRecord() {
  MuseumHelper::Entries held = MuseumHelper::getHasMaterialArray();
  const MuseumHelper::Entries before = std::exchange(checkedItems_, {});
  for (const auto& ticked : before) {
    auto same = std::ranges::find_if(held, [&](const auto& entry) {
      // An entry that an earlier tick has claimed is passed over. Three ticks on an item with two
      // entries left thus keep two, and the third is dropped.
      return !entry->checked && entry->itemInfoId == ticked->itemInfoId;
    });
    if (same == held.end()) continue;
    (*same)->checked = true;
    checkedItems_.push_back(*same);
  }
  scene_.refreshItemIconButtons(held, scene_.curPage());
  // Without earlier ticks the text stays as it was; otherwise the count is renewed, even when it
  // falls to 0.
  if (!before.empty()) showCount();
}

void SelectMultiHasItemMode::donateAll() {
  std::vector<int> ids;
  for (const auto& entry : checkedItems_) ids.push_back(entry->itemInfoId);
  if (ids.empty()) {
    TamveloDialog::showAlert("エラー", "アイテムが選択されていません");
    return;
  }
  MuseumHelper::confirmAndDonateAllMaterials(ids, Ref(&scene_)).then(this, [=, this](bool given) {
    if (!given) return;
    scene_.runScriptIfNeed().then(this, [=, this] {
      // Leaving this mode empties checkedItems_, so the thanks rely on the ids copied before.
      scene_.changeMode<SelectHasItemMode>();
      scene_.closeInfoPanel().then(this, [=, this] { scene_.thanksMetal(ids); });
    });
  });
}
