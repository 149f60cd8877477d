/*
 * Pages through the icon files of a package folder as if they were items. listFolder gathers names
 * and dates, sorts them and shows page 0; showPage gives each of the fifteen cells a file, whose
 * name prefix decides what blank catalogue entry the ordinary item button gets to draw. The change
 * button reads the folder again.
 */
#include "scenes/development/viewers/TestIconScene.h"

#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/files/AssetFolder.h"
#include "scenes/select/SelectItemSceneView.h"
#include "ui/item/ItemIconButton.h"
#include "ui/list/PagePosition.h"
#include "zel/core/Console.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {

// Fills a single field of a new entry with the stem: swfName unless another is named, as mp3 for a
// CD.
template <class Kind, auto Field = &Kind::swfName>
Ref<ItemInfo> blankEntry(const QString& stem) {
  auto entry = make<Kind>();
  (*entry).*Field = stem;
  return entry;
}

// No prefix here is the start of another, so the order does not matter to entryOf. A new kind
// should keep it that way or stand before the shorter prefix.
constexpr std::pair<const char*, Ref<ItemInfo> (*)(const QString&)> IconKinds[] = {
    {"icon_smallobj_", blankEntry<ItemInfoSmallObj>},
    {"icon_overwall_", blankEntry<ItemInfoOverWall>},
    {"icon_ceiling_", blankEntry<ItemInfoCeiling>},
    {"icon_clothes_", blankEntry<ItemInfoClothes>},
    {"icon_cd_", blankEntry<ItemInfoCd, &ItemInfoCd::mp3>},
    {"icon_table_", blankEntry<ItemInfoTable>},
    {"icon_obj_", blankEntry<ItemInfoObj>},
    {"icon_wall_", blankEntry<ItemInfoWall>},
    {"icon_floor_", blankEntry<ItemInfoFloor>},
    {"icon_material_", blankEntry<ItemInfoMaterial, &ItemInfoMaterial::icon>},
};

// Cuts the kind's prefix and the extension off: "icon_wall_brick.svg" gives "brick". An empty
// result marks a file to leave out, such as ".DS_Store" or the two names tested below.
QString iconStem(QString name) {
  auto removeFirst = [&](const QString& part) {
    if (qsizetype at = name.indexOf(part); at >= 0) name.remove(at, part.size());
  };
  if (name == "pomul.svg" || name == "icon_smallobj_pomul.svg") return {};
  for (const auto& kind : IconKinds) removeFirst(kind.first);
  removeFirst(".svg");
  removeFirst(".DS_Store");
  return name;
}

}  // namespace

TestIconScene::TestIconScene() = default;
TestIconScene::~TestIconScene() = default;

Ref<ItemInfo> TestIconScene::entryOf(const QString& fileName) {
  QString stem = iconStem(fileName);
  if (stem.isEmpty()) return nullptr;
  // A name with a stem but none of these prefixes, such as "hat.svg", falls through to the
  // question mark.
  for (const auto& [prefix, makeEntry] : IconKinds) {
    if (fileName.startsWith(prefix)) return makeEntry(stem);
  }
  return make<ItemInfoHatena>();
}

void TestIconScene::initialize() {
  view_ = addChild(make<SelectItemSceneView>());
  view_->btnTreeDeco->setVisible(false);
  nameText_ = addChild(FTETextFieldBuilder::build("")
                           .width(228)
                           .size(15)
                           .color(0x534128)
                           .alignCenter()
                           .multiline()
                           .pos(1, 23)
                           .asFTETextField());
  for (int n = 0; n < BUTTON_NUM; ++n) {
    // Made without an item; the listFolder call at the end of initialize fills or hides each cell.
    auto button = buttons_.emplace_back(make<ItemIconButton>(Ref<ItemInfo>()));
    // Five cells to a row: n = 7 is column 2 of row 1, at (558, 274).
    button->setPosition(282 + 138 * (n % 5), 124 + 150 * (n / 5));
    button->sigTouch.add(this, [this, n] { nameText_->setText(buttons_[n]->itemData.toText()); });
    addChild(button);
  }
  view_->cursorLeft->sigTouch.add(this, [this] { showPage(curPage_ - 1); });
  // Wraps round: with 3 pages, (2 + 1) % 3 leads from the last to the first. The left cursor
  // doesn't wrap; showPage disables it on page 0.
  view_->cursorRight->sigTouch.add(this, [this] { showPage((curPage_ + 1) % maxPage()); });
  view_->btnChange->sigTouch.add(this, &TestIconScene::listFolder);
  listFolder();
}

void TestIconScene::finalize() {
  for (const Ref<ItemIconButton>& button : buttons_) button->dispose();
}

void TestIconScene::listFolder() {
  files_.clear();
  for (const AssetFolder::Entry& entry : AssetFolder::list(TARGET_DIRECTORY)) {
    if (!iconStem(entry.name).isEmpty()) files_.emplace_back(entry.name, entry.date);
  }
  // Compares the dates alone; being stable, it leaves files of the same date in the folder's
  // order.
  std::ranges::stable_sort(files_,
                           [](const auto& a, const auto& b) { return a.second > b.second; });
  // Back to the start, because the folder may now have fewer pages than before.
  showPage(0);
}

int TestIconScene::maxPage() const {
  return PagePosition::pagesFor(files_.size(), BUTTON_NUM);
}

void TestIconScene::showPage(int page) {
  curPage_ = page;
  for (int n = 0; n < BUTTON_NUM; ++n) {
    // With 20 files, page 1 puts files 15 to 19 into the first five cells and hides the other ten.
    size_t index = page * BUTTON_NUM + n;
    buttons_[n]->setVisible(index < files_.size());
    if (index >= files_.size()) continue;
    const auto& [name, date] = files_[index];
    Console::log(QString::number(index) + ":" + iconStem(name) + "  " + date.toString());
    buttons_[n]->replaceItem(entryOf(name), name);
  }
  view_->cursorRight->setEnabled(maxPage() > 1);
  view_->cursorLeft->setEnabled(page > 0);
  view_->tfPage->setText(PagePosition{page, maxPage()}.text());
}
