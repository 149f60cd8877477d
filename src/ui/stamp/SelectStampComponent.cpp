/*
 * Lets the player pick a stamp from three tabs, page by page, asks for confirmation, and then
 * sends it or just reports it. A tab fills `stamps_` through showTab(), showPage() puts a part of
 * them on the buttons, and a touch leads through confirm() and submit() to close(). With a message
 * the stamp is sent before closing; without one the choice only goes out with sigClose, which also
 * carries NO_STAMP when the player closes without choosing. The tab is remembered in ClientStatus.
 */
#include "ui/stamp/SelectStampComponent.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "service/MessageService.h"
#include "service/Services.h"
#include "ui/image/LoaderWrapper.h"
#include "ui/list/PagePosition.h"
#include "ui/stamp/StampButton.h"
#include "ui/stamp/StampHelper.h"
#include "util/WebAddresses.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/component/TabButtonGroup.h"
#include "zel/ui/component/TmButton.h"

class SelectStampSceneView : public ViewOf<SelectStampSceneView> {
 public:
  static constexpr auto File = "ui/stamp/select.svg";
  Part<TabButton> tabNormal{this, "tabNormal"}, tabRecent{this, "tabRecent"},
      tabSpecial{this, "tabSpecial"};
  Part<TmButton> closeBtn{this, "closeBtn"}, cursorLeft{this, "cursorLeft"},
      cursorRight{this, "cursorRight"}, bannerLineStamp{this, "bannerLineStamp"};
  Part<Text> tfPage{this, "tfPage"};
  Part<Node> textNoRecent{this, "textNoRecent"}, textNoSpecial{this, "textNoSpecial"};
};

namespace {

struct CnfirmStampWindowView : ViewOf<CnfirmStampWindowView> {
  static constexpr auto File = "ui/stamp/confirm.svg";
  Part<Text> title{this, "title"};
  Part<TmButton> btnCancel{this, "btnCancel"}, btnSubmit{this, "btnSubmit"};
};

}  // namespace

SelectStampComponent::SelectStampComponent(Ref<Message> message, QString customTitle)
    : message_(std::move(message)), customTitle_(std::move(customTitle)) {}

SelectStampComponent::~SelectStampComponent() = default;

void SelectStampComponent::setUp() {
  MSprite::setUp();
  addChild(make<TransparentTouchButton>(LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
                                        TransparentTouchButton::Options{.autoRemove = false}));
  view_ = addChild(make<SelectStampSceneView>());
  view_->closeBtn->sigTouch.add(this, [this] { close(StampHelper::NO_STAMP); });
  view_->cursorLeft->sigTouch.add(this, [this] { showPage(page_ - 1); });
  view_->cursorRight->sigTouch.add(this, [this] { showPage(page_ + 1); });
  view_->bannerLineStamp->sigTouch.add(
      this, [] { WebViewUtil::openOutside(WebAddresses::ofMakers("stickers")); });

  auto tabs = keep(make<TabButtonGroup>());
  // The normal tab opens unless the remembered name matches one of the three.
  Ref<TabButton> first = view_->tabNormal;
  for (auto* tab : {&view_->tabNormal, &view_->tabRecent, &view_->tabSpecial}) {
    tabs->addTabButton(*tab);
    if ((*tab)->name() == ClientStatus::instance().lastSelectedStampTab) first = *tab;
  }
  tabs->sigChange.add(this, &SelectStampComponent::showTab);
  tabs->setActiveTab(first);
  showTab(first->name());
}

void SelectStampComponent::showTab(const QString& tab) {
  const UserData& player = *UserData::viewer();
  bool isRecent = tab == "tabRecent", isSpecial = tab == "tabSpecial";
  stamps_ = isRecent    ? player.getStampHistories()
            : isSpecial ? player.getBonusStamps()
                        : player.getDefaultAvailableStamps();
  // Nulls must go before the list is tested for being empty and before showPage() reads the ids.
  std::erase(stamps_, nullptr);
  view_->textNoRecent->setVisible(isRecent && stamps_.empty());
  view_->textNoSpecial->setVisible(isSpecial && stamps_.empty());
  // An empty recent or special tab isn't remembered, so the next opening starts on the one
  // remembered before. The normal tab is, even when empty.
  if (!stamps_.empty() || !(isRecent || isSpecial))
    ClientStatus::instance().lastSelectedStampTab = tab;
  showPage(0);
}

void SelectStampComponent::showPage(int page) {
  page_ = page;
  int count = int(stamps_.size());
  PagePosition::of(page, count, PER_PAGE)
      .atLeastOne()
      .show(*view_->cursorLeft, *view_->cursorRight, *view_->tfPage);

  // The last page may be short: were PER_PAGE 12, page 2 of 30 stamps would show 30 - 24 = 6. With
  // no stamps it is 0 and all buttons are hidden.
  int shown = std::min(count - page * PER_PAGE, PER_PAGE);
  for (int slot = 0; slot < std::ssize(buttons_); ++slot) buttons_[slot]->setVisible(slot < shown);
  for (int slot = 0; slot < shown; ++slot) {
    int id = stamps_[page * PER_PAGE + slot]->id;
    // Buttons are made when a slot is first needed and reused from then on. Slots are filled in
    // ascending order, so a new button's index in `buttons_` is its slot.
    if (slot < std::ssize(buttons_)) {
      buttons_[slot]->replace(id);
      continue;
    }
    // Slot NUM_COL begins the second line, at x 24 and y 88 + 160 = 248.
    auto button = $(make<StampButton>(id))
                      .name("stamp")
                      .pos(24 + 187 * (slot % NUM_COL), 88 + 160 * (slot / NUM_COL))
                      .addTo(this);
    // The id is asked for at the touch, as replace() may have given the button another stamp
    // since.
    button->sigTouch.add(this, [this, button = button.get()] { confirm(button->stampId()); });
    buttons_.push_back(button);
  }
}

void SelectStampComponent::confirm(int stampId) {
  auto question = make<Container>();
  // It covers the whole screen and stays when touched, so the stamps beneath can't be picked while
  // the question is open.
  question->addChild(make<TransparentTouchButton>(
      LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
      TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.5}));
  auto window = $(make<CnfirmStampWindowView>()).pos(60, 94).addTo(question);
  if (!customTitle_.isEmpty()) window->title->setText(customTitle_);
  $(StampHelper::createStampLoaderWrapper(stampId, 278, 240)).pos(340, 178).addTo(question);
  // Cancelling takes away only the question; the tab and the page stay as they were.
  window->btnCancel->sigTouch.add(this,
                                  [question = question.get()] { question->removeFromParent(); });
  window->btnSubmit->sigTouch.add(this, [this, stampId] { submit(stampId); });
  addChild(question);
}

void SelectStampComponent::submit(int stampId) {
  if (!message_) return close(stampId);
  // The component stays open until the sending has completed and the future of later() after it,
  // and only then reports the stamp.
  HandleFutureUtil::syncNormal($message().sendStamp(message_, Master::getStampInfoById(stampId)))
      .chain(this, [] { return Futures::later(); })
      .then(this, [this, stampId] { close(stampId); });
}

void SelectStampComponent::close(int stampId) {
  // The parent may hold the last reference, and sigClose is dispatched after leaving it.
  Ref<SelectStampComponent> self(this);
  removeFromParent();
  sigClose.dispatch(stampId);
}

void SelectStampComponent::dispose() {
  // showTab() only sets the remembered tab; it's saved once, here, and not at each change.
  ClientStatus::instance().save();
  MSprite::dispose();
}
