/*
 * Pages through the cases with a picture of the material in each, and handles a tap according to
 * whether the case is locked and whether choosing is allowed. `showPage` clears the labels and
 * asks for a page of pictures, which arrive one by one; `fillSlot` then makes each into a button
 * standing on a common base line. A tap ends in `choose`, which either signals the choice or
 * explains the case in an alert.
 */
#include "ui/item/SelectCaseWindow.h"

#include "model/Master.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/MaterialItemSprite.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/list/PagePosition.h"
#include "zel/display/TouchButton.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {
constexpr double CaseSlotWidth = 135;

double middleOfCaseSlot(int slot) {
  // Slots 0 to 4 are centred on 110, 245, 380, 515 and 650.
  return 110 + CaseSlotWidth * slot;
}
}  // namespace

SelectCaseWindow::SelectCaseWindow(Ref<ItemInfoMaterial> material, bool notUsable)
    : material_(std::move(material)), notUsable_(notUsable) {}
SelectCaseWindow::~SelectCaseWindow() = default;

void SelectCaseWindow::setUp() {
  ViewOf::setUp();
  if (notUsable_) tfTitle->setText("部屋にそざいを置くときに使えるケース");
  // Without a material the list stays empty, so `showPage` requests no picture and never
  // dereferences the null `material_`.
  if (material_) cases_ = Master::itemInfoManager()->findItemInfoByType<ItemInfoCase>();
  for (int slot = 0; slot < ITEM_PER_PAGE; ++slot) {
    labels_[slot] = FTETextFieldBuilder::build("")
                        .width(CaseSlotWidth)
                        .size(22)
                        .autoSize()
                        .alignCenter()
                        .color(UiColor::TEXT_BROWN)
                        .pos(middleOfCaseSlot(slot) - CaseSlotWidth / 2, 333)
                        .addTo(this);
  }
  btnLeft->sigTouch.add(this, [this] { showPage(page_ - 1); });
  btnRight->sigTouch.add(this, [this] { showPage(page_ + 1); });
  btnClose->sigTouch.add(this, [this] {
    removeFromParent();
    sigClose.dispatch();
  });
  showPage(0);
}

void SelectCaseWindow::showPage(int page) {
  page_ = page;
  if (pictures_) {
    pictures_->removeFromParent();
    pictures_->dispose();  // and those that are still on their way go with it
  }
  pictures_ = addChild(make<Container>());
  int count = int(cases_.size()), first = page * ITEM_PER_PAGE;
  for (int slot = 0; slot < ITEM_PER_PAGE; ++slot) {
    // Cleared even for slots that stay empty: with 7 cases, page 1 starts at index 5, fills slots
    // 0 and 1, and must not keep the old names in the other three.
    labels_[slot]->setText("");
    if (first + slot >= count) continue;
    DecoItemHelper::createDecoItemSprite(*material_, cases_[first + slot])
        .then(
            pictures_.get(),
            [self = WeakRef(this), slot](const Ref<DecoItemSprite>& picture) {
              if (self) self.get()->fillSlot(slot, picture.as<MaterialItemSprite>());
            },
            [label = labels_[slot]] { label->setText("読み込み失敗"); });
  }
  PagePosition::of(page, count, ITEM_PER_PAGE).enableArrows(*btnLeft, *btnRight);
}

void SelectCaseWindow::fillSlot(int slot, const Ref<MaterialItemSprite>& picture) {
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  // Worked out from the page now showing, which fits only because pictures requested for an
  // earlier page are dropped along with their container.
  int index = page_ * ITEM_PER_PAGE + slot;
  Ref<ItemInfoCase> shown = cases_[index];
  // The index counts through the whole list, not the page, so the fixed shifts belong to the
  // fourth and fifth cases; a change in the list's order would hand them to others.
  int offset = index == 3 ? 8 : index == 4 ? 9 : shown->selectSceneOffsetX;
  // Measured before the lock is added, so that the lock has no part in the placing.
  QRectF box = picture->contentBounds();
  if (shown->isLocked()) {
    picture->darken();
    $(Art::make("ui/item/cell.svg#IconLock"))
        .name("IconLock")
        .scale(0.5)
        .pos(box.center().x() - offset / 2. / Scale, box.center().y())
        .addTo(picture);
  }
  // Brings the upper left corner of the visible contents to the button's origin. The button can
  // then be placed by size alone: contents 80 wide after scaling put slot 0 at 110 - 40 = 70, plus
  // the offset, with their lower edge at 330, just above the label.
  $(picture).scale(Scale).pos(-box.x() * Scale, -box.y() * Scale);
  $btn(picture)
      .name("case" + QString::number(shown->id))
      .pos(middleOfCaseSlot(slot) - box.width() * Scale / 2 + offset, 330 - box.height() * Scale)
      .onTouch(this, [this, shown] { choose(shown); })
      .addTo(pictures_)
      ->data = shown;
  labels_[slot]->setText(shown->name);
}

// Only an unlocked case in a window that allows choosing closes it; the other taps leave it open
// under an alert. An empty `explain` on an unlocked case means it was available from the start.
void SelectCaseWindow::choose(const Ref<ItemInfoCase>& chosen) {
  const QString &name = chosen->name, &how = chosen->explain;
  if (chosen->isLocked()) {
    TamveloDialog::showAlert("", name + "は使えません。" + how + "ことで使用可能になります。");
  } else if (!notUsable_) {
    removeFromParent();
    sigSelectCase.dispatch(chosen);
  } else if (how.isEmpty()) {
    TamveloDialog::showAlert("", name + "は最初から使用可能なケースです。");
  } else {
    TamveloDialog::showAlert("", name + "は、" + how + "ことで使用可能になりました。");
  }
}
