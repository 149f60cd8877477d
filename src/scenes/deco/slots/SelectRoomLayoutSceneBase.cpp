/*
 * Shows the saved layouts in pages of buttons, with a panel about the selected slot. A subclass
 * adds its title and actions in initializeView, and extends refreshInfoPanelView for its buttons.
 * The slots appear once the layouts have arrived. The buttons are made once and refilled for each
 * page, while selectedIndex counts through all pages, so a selection outlasts the turning of
 * pages.
 */
#include "scenes/deco/slots/SelectRoomLayoutSceneBase.h"

#include "scenes/deco/slots/RoomLayoutButton.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/list/PagePosition.h"
#include "util/DisplayErrorUtil.h"
#include "util/DisplayStringUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"

SelectRoomLayoutSceneBase::SelectRoomLayoutSceneBase(bool isPartyRoom) : isPartyRoom(isPartyRoom) {}

SelectRoomLayoutSceneBase::~SelectRoomLayoutSceneBase() = default;

void SelectRoomLayoutSceneBase::initialize() {
  view = addChild(make<SelectRoomLayoutSceneView>());
  // These parts are hidden before initializeView, so that a subclass needs to show only what it
  // uses.
  for (Node* part : std::initializer_list<Node*>{view->titleSave.get(), view->titleLoad.get(),
                                                 view->btnSave.get(), view->btnLoad.get(),
                                                 view->btnDelete.get(), view->labelUpdated.get()}) {
    part->setVisible(false);
  }
  initializeView();
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });

  BusyWait::during($deco().getLayouts())
      .then(
          this,
          [this](const Ref<RoomLayouts>& all) {
            // The buttons wait for this, since filling them reads all_ through layouts(), which
            // does not test it for null.
            all_ = all;
            initializeButtons();
          },
          [this](const Error& error) {
            // Without layouts there is nothing to choose, so the scene closes after the message.
            TamveloDialog::showAlert(
                "エラー", "データの取得に失敗しました " + DisplayErrorUtil::reason(error))
                .then(this, [] { Director::popScene(); });
          });
}

const RoomLayouts::Slots& SelectRoomLayoutSceneBase::layouts() const {
  return isPartyRoom ? all_->partyLayouts : all_->layouts;
}

void SelectRoomLayoutSceneBase::initializeButtons() {
  for (int i = 0; i < BUTTON_NUM; ++i) {
    // Two buttons stand in a row: i = 3 gives row 1, column 1, and so the position 680, 334.
    auto [row, column] = std::div(i, 2);
    auto button = make<RoomLayoutButton>();
    button->setName("slot" + QString::number(i));
    button->setPosition(398 + 282 * column, 108 + 226 * row);
    // The lambda holds the button's place and asks for the slot index at the touch, because that
    // index changes with the page.
    button->sigTouch.add(this, [this, i] { select(buttons_[i]->index()); });
    buttons_.push_back(addChild(button));
  }
  view->cursorLeft->sigTouch.add(this, [this] { showPage(curPage_ - 1); });
  view->cursorRight->sigTouch.add(this, [this] { showPage(curPage_ + 1); });
  showPage(0);
}

void SelectRoomLayoutSceneBase::showPage(int page) {
  curPage_ = page;
  int count = static_cast<int>(layouts().size());
  // The index runs on through all pages. With 4 buttons and 6 slots, page 1 would begin at 4, fill
  // two buttons and hide the other two, which get null in place of a read past the end.
  int index = page * BUTTON_NUM;
  for (const Ref<RoomLayoutButton>& button : buttons_) {
    button->replace(index < count ? layouts()[index] : nullptr, index);
    button->setChosen(index == selectedIndex);
    // The index moves on here, after its last use for this button.
    button->setVisible(index++ < count);
  }
  PagePosition::of(page, count, BUTTON_NUM)
      .show(*view->cursorLeft, *view->cursorRight, *view->tfPage);
}

void SelectRoomLayoutSceneBase::select(int index) {
  selectedIndex = index;
  // Compares slot indices and not places on the page, so the mark moves from the old button to the
  // new one in one pass.
  for (const Ref<RoomLayoutButton>& button : buttons_) button->setChosen(button->index() == index);
  refreshInfoPanelView();
}

void SelectRoomLayoutSceneBase::refreshSelectedSlot() {
  for (const Ref<RoomLayoutButton>& button : buttons_) {
    // The button is refilled only if the selected slot is on the page in view; the panel below is
    // brought up to date in either case.
    if (button->index() == selectedIndex) button->replace(selectedLayout(), selectedIndex);
  }
  refreshInfoPanelView();
}

void SelectRoomLayoutSceneBase::refreshInfoPanelView() {
  Ref<RoomLayout> slot = selectedLayout();
  view->hint->setVisible(false);
  view->labelUpdated->setVisible(true);
  view->tfDataSlot->setText(RoomLayoutHolder::slotLabel(selectedIndex));
  view->ftfLayoutName->setText(slot ? slot->name : "なし");
  view->tfUpdated->setText(slot ? DisplayStringUtil::date_MDHMM(slot->saved) : "なし");
  // The preview is made at the first selection and then reused. It is disabled, as it only
  // displays the slot.
  if (!roomPreview_) {
    roomPreview_ = make<RoomLayoutButton>(/*noText=*/true);
    roomPreview_->setEnabledNoRefresh(false);
    view->preview->addChild(roomPreview_);
  }
  roomPreview_->replace(slot, selectedIndex);
}
