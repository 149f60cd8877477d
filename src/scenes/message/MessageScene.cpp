/*
 * Runs the mailbox screen: its tabs, the loading of messages, the slide to one message and back,
 * and the choosing of many. displayTab clears the old layout and then either loads messages into a
 * MessageList, for the unread and stamp tabs, or hands a paged source to OpenedMessageUI. Loading
 * is asynchronous, so the loads_ counter decides whether an answer is still wanted.
 * currentMessage_ carries the opened message through the later steps, even after its row has left
 * the list.
 */
#include "scenes/message/MessageScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "platform/base/App.h"
#include "platform/display/Shape.h"
#include "scenes/message/DetailPageHelper.h"
#include "scenes/message/MessageChoiceBars.h"
#include "scenes/message/MessageFooter.h"
#include "scenes/message/MessageHelper.h"
#include "scenes/message/MessageList.h"
#include "scenes/message/OpenedMessageUI.h"
#include "scenes/message/UIXml.h"
#include "service/social/MessageChecker.h"
#include "service/social/UnopendMessageHelper.h"
#include "service/social/UnreadStampMessagesHolder.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TabButtonGroup.h"
#include "zel/ui/touch/TouchGuard.h"

// Binds the named parts of the drawing. displayTab tells the tabs apart by these names, so a tab
// renamed here must be renamed there too.
class MessageListSceneView : public ViewOf<MessageListSceneView> {
 public:
  static constexpr auto File = "message/mailbox.svg";
  Part<TabButton> tabUnread{this, "tabUnread"}, tabKidoku{this, "tabKidoku"},
      tabSend{this, "tabSend"}, tabStamp{this, "tabStamp"};
  Part<TmButton> closeBtn{this, "closeBtn"};
  Part<Node> text_no_message{this, "text_no_message"}, textNotLoaded{this, "textNotLoaded"};
  Part<Node> stampBadge{this, "stampBadge"}, badgeBg{this, "stampBadge.bg"};
  Part<Text> badgeText{this, "stampBadge.tf"};
};

namespace {

// A stamp count of exactly this size is taken for a full page with perhaps more behind it.
constexpr int StampPageLength = 50;
constexpr size_t LIMIT_LOAD_MORE_NUM = 450;

// The limit is tested against what is already loaded: 450 messages still offer a next page, 451
// don't, so the list can end up longer than the limit by a page.
bool offersMore(const Messages& inbox) {
  return UnopendMessageHelper::instance().mayHaveMore() && inbox.size() <= LIMIT_LOAD_MORE_NUM;
}

/// Under the busy screen, with the records of the people whom the messages name.
Future<Messages> readyForList(const Future<Messages>& source) {
  return BusyWait::during(source.chain(
      app(), [](const Messages& messages) { return MessageHelper::withUsers(messages); }));
}

}  // namespace

MessageScene::MessageScene() = default;
MessageScene::~MessageScene() = default;

void MessageScene::initialize() {
  addChild(Art::make("message/parts.svg#paper"));
  uiContainer_ = addChildWithMouseEnabled(make<Container>());
  uiContainer_->setY(UIXml::TOP);
  view_ = addChild(make<MessageListSceneView>());
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  footer_ = $(make<MessageFooter>()).y(563).addTo(this);
  footer_->serve(this);
  footer_->sigPushReturnButton.add(this, &MessageScene::returnList);

  tabGroup_ = keep(make<TabButtonGroup>());
  // Activated before sigChange is connected, so displayTab isn't run from here; the first list
  // comes with sigSceneActive.
  view_->tabUnread->activate();
  for (auto* tab : {&view_->tabUnread, &view_->tabKidoku, &view_->tabSend, &view_->tabStamp}) {
    tabGroup_->addTabButton(*tab);
  }
  tabGroup_->sigChange.add(this, &MessageScene::displayTab);

  TouchGuard::enableMouseEventWhileActive(this);
  sigSceneDeactive.add(this, &MessageScene::discardLayout);
  sigSceneActive.add(this, [this] {
    // While the shop level meter runs, its closing step decides what to show. A rebuild here would
    // get in its way.
    if (showsMeter_) return;
    finishChoiceMode();
    displayTab();
  });

  // Brings the texts and the container to their starting state, and so has to follow the creation
  // of view_ and uiContainer_. The badge stays hidden at 0 until the stamped messages have
  // arrived.
  discardLayout();
  refreshStampBadge(0);
  UnreadStampMessagesHolder::sigRemoveMessage.add(this, &MessageScene::refreshStampBadge);
  UnreadStampMessagesHolder::instance().getMessages().then(
      this, [this](const Messages& stamped) { refreshStampBadge(int(stamped.size())); });
}

/// What he has received may have brought more mail, and the rooms count what is left.
void MessageScene::finalize() {
  MessageChecker::instance().forceCheck();
}

void MessageScene::darken() {
  if (darkFill_) return;
  darkFill_ = addChild(make<TransparentTouchButton>(
      LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
      TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.7}));
}

void MessageScene::undarken() {
  // The member is emptied first, so a second call does nothing and darken can make a new fill.
  if (darkFill_) std::exchange(darkFill_, nullptr)->removeFromParent();
}

// Tabs.

bool MessageScene::isStampTabActive() const {
  return tabGroup_->activeTab() == view_->tabStamp.ref();
}

void MessageScene::displayTab() {
  discardLayout();
  const QString& tab = tabGroup_->activeTab()->name();
  if (tab == "tabUnread") displayUnreadMessages();
  if (tab == "tabKidoku") displayPages(make<OpenedMessageData>());
  if (tab == "tabSend") displayPages(make<SentMessageData>());
  if (tab == "tabStamp") displayUnreadStampMessages();
}

void MessageScene::displayUnreadMessages() {
  auto inbox = UnopendMessageHelper::instance().getMessages();
  // Copies the messages out of the shared object, since loadList works with plain Messages.
  loadList(inbox.chain(app(), [](const SharedMessages& messages) { return *messages; }),
           MessageRow::Kind::Letter);
}

void MessageScene::displayUnreadStampMessages(bool noCache) {
  loadList(UnreadStampMessagesHolder::instance().getMessages(noCache), MessageRow::Kind::Stamps);
}

// Expects discardLayout to have run, because ui_ is overwritten here without being disposed.
void MessageScene::displayPages(Ref<PaginationData> pages) {
  footer_->showPagination();
  ui_ = make<OpenedMessageUI>(uiContainer_, std::move(pages), footer_, tabGroup_);
  ui_->initializePageElement(footer_->btnPrev, footer_->btnNext, footer_->tfPage);
  ui_->show();
}

// Leaves a list that is already there in place until the answer comes, so a reload doesn't blank
// the screen. The reload button stays visible meanwhile, as the way to try again.
void MessageScene::loadList(const Future<Messages>& source, MessageRow::Kind kind) {
  footer_->hideAllButton();
  footer_->btnReload->setVisible(true);
  // Remembers which request this is. If load 3 is under way and the player changes tab, loads_
  // moves on, and the answer that carries 3 is dropped.
  int load = ++loads_;
  readyForList(source).within(30).then(
      this,
      [=, this](const Messages& messages) {
        if (load == loads_) initializeUI(messages, kind);
      },
      [=, this] {
        if (load != loads_) return;
        // After a failed reload the old list is still good, and its buttons, hidden above, come
        // back. Without a list the player is told that nothing was loaded.
        list_ ? showListButtons() : view_->textNotLoaded->setVisible(true);
      });
}

void MessageScene::initializeUI(const Messages& messages, MessageRow::Kind kind) {
  // Has to come before UI::create, because it disposes the previous list and may clear the
  // toolkit's tree. It also raises loads_, which does no harm once this answer has been accepted.
  discardLayout();
  bool ofStamps = kind == MessageRow::Kind::Stamps;
  UI::create(uiContainer_, UIXml::PAGES, LayoutConst::MAIN_SCREEN_WIDTH, UIXml::HEIGHT);
  list_ =
      make<MessageList>(UI::findViewById<UIList>(ofStamps ? "stamp_message_list" : "list1"), kind);
  list_->sigSelect.add(this, &MessageScene::showDetail);
  list_->sigLoadMore.add(this, &MessageScene::loadNextUnreadMessage);
  if (ofStamps) {
    UI::findViewById<UIPages>("pages")->goToPage(UIXml::STAMP_LIST_PAGE);
    refreshStampBadge(int(messages.size()));
  }
  // Further pages are offered for the unread tab alone.
  list_->show(messages, !ofStamps && offersMore(messages));
  showListButtons();
}

void MessageScene::loadNextUnreadMessage() {
  if (isTransiting_) return;
  // The page belongs to the list that asked for it, so the list is the owner given to then. The
  // plain pointer in the closure depends on that.
  readyForList(UnopendMessageHelper::instance().nextMessages())
      .then(
          list_.get(),
          [list = list_.get()](const Messages& page) {
            Messages all = list->messages();
            addByKey(all, page);
            // Shows the joined messages as a whole, and the new total decides whether yet another
            // page is offered.
            list->show(all, offersMore(all));
          },
          [](const Error& error) {
            TamveloDialog::showAlert("エラー", DisplayErrorUtil::reason(error));
          })
      .then(this, [this] {
        // Under an opened message the footer holds that message's buttons, which must not be mixed
        // with the list's.
        if (list_ && !DetailPageHelper::isShowing()) showListButtons();
      });
}

void MessageScene::showListButtons() {
  // Needs list_. A list with no messages but a further page doesn't count as empty, so its row for
  // loading more stays within reach.
  bool isEmpty = list_->isEmpty();
  uiContainer_->setVisible(!isEmpty);
  view_->text_no_message->setVisible(isEmpty);
  footer_->btnReload->setVisible(true);
  (isStampTabActive() ? footer_->btnAllReadStamp : footer_->btnAllReceive)->setVisible(!isEmpty);
}

void MessageScene::reload() {
  // The stamp tab goes round the cache. The unread tab first has the server checked for new mail
  // and then reads the inbox again.
  if (isStampTabActive()) return displayUnreadStampMessages(/*noCache=*/true);
  HandleFutureUtil::syncNormal(MessageChecker::instance().forceCheck(), 30)
      .then(this, &MessageScene::displayUnreadMessages);
}

void MessageScene::refreshStampBadge(int count) {
  // 50 gives "50+" on a background 46 wide at -6, while 49 gives "49" on one 38 wide at -2. Both
  // are centred on 17, so the badge widens evenly to both sides.
  bool mayBeMore = count == StampPageLength;
  view_->stampBadge->setVisible(count > 0);
  view_->badgeText->setText(QString::number(count) + (mayBeMore ? "+" : ""));
  view_->badgeBg->setWidth(mayBeMore ? 46 : 38);
  view_->badgeBg->setX(mayBeMore ? -6 : -2);
}

void MessageScene::discardLayout() {
  // Makes answers still on their way outdated, so that a slow load can't fill a tab the player has
  // left.
  ++loads_;
  if (ui_) std::exchange(ui_, nullptr)->dispose();
  if (list_) std::exchange(list_, nullptr)->dispose();
  // The tree may be another screen's by now.
  if (UI::root() && uiContainer_->holds(UI::root().get())) UI::clear();
  isTransiting_ = false;
  uiContainer_->setVisible(true);
  view_->text_no_message->setVisible(false);
  view_->textNotLoaded->setVisible(false);
}

// One message.

void MessageScene::showDetail(const Ref<Message>& message) {
  // A second tap during the slide would replace currentMessage_ under the page that is coming in.
  if (isTransiting_ || DetailPageHelper::isShowing()) return;
  currentMessage_ = message;
  footer_->hideAllButton();
  setTransiting(true);
  DetailPageHelper::showDetailPage(message).then(this, &MessageScene::onDetailShown);
}

void MessageScene::onDetailShown() {
  const Message& message = *currentMessage_;
  // A received message that hasn't been opened is in one of three cases. A friend request waits
  // for an answer, one with items waits to be received, and one with neither counts as read by
  // being shown and is opened at once. For the others, just the unseen stamps are marked as read.
  bool isWaiting = !message.isSent() && message._opened.isEmpty();
  bool asks = isWaiting && message.type == Message::TYPE_FRIEND_REQUEST;
  bool gives = isWaiting && !asks && !message.items.empty();
  if (isWaiting && !asks && !gives) {
    openMessage();
  } else if (!message.allReplyReaded()) {
    readStamp();
  }
  footer_->btnAccept->setVisible(asks);
  footer_->btnReject->setVisible(asks);
  footer_->btnReceive->setVisible(gives);
  footer_->showAnswers(message);
  setTransiting(false);
}

void MessageScene::readStamp() {
  UnreadStampMessagesHolder::instance().readStamps({currentMessage_});
  // The stamp tab lists unseen stamps, so the row goes once they are seen; on the unread tab it
  // stays.
  if (isStampTabActive()) removeMessage(currentMessage_);
}

void MessageScene::openMessage() {
  // The row is removed without waiting for the server's answer.
  HandleFutureUtil::asyncEasy(UnopendMessageHelper::instance().open(currentMessage_), {}, {});
  removeMessage(currentMessage_);
  if (currentMessage_->allReplyReaded()) return;
  // The opening already tells the server about the stamps, so this call is made with noSync.
  UnreadStampMessagesHolder::instance().readStamps({currentMessage_}, false, /*noSync=*/true);
}

void MessageScene::removeMessage(const Ref<Message>& message) {
  if (list_) list_->remove({message});
}

void MessageScene::returnList() {
  // Without a list there is nothing to slide back to; the paged tabs are in that position.
  if (!list_ || !DetailPageHelper::isShowing()) return;
  footer_->hideAllButton();
  setTransiting(true);
  DetailPageHelper::returnTo(isStampTabActive() ? UIXml::STAMP_LIST_PAGE : UIXml::LIST_PAGE)
      .then(this, [this] {
        // The buttons return when the slide is over, and just then are taps on rows accepted
        // again.
        showListButtons();
        setTransiting(false);
      });
}

void MessageScene::setTransiting(bool transiting) {
  isTransiting_ = transiting;
  // A tab change in the middle of a slide would discard the layout that is moving, so the tabs
  // take no touches until it ends.
  transiting ? tabGroup_->removeTouchArea() : tabGroup_->addTouchArea();
}

// Choosing many.

void MessageScene::startChoice() {
  if (choiceBars_) return;
  if (!list_ || list_->messages().empty()) {
    TamveloDialog::showAlert("", "メッセージがありません。");
    return;
  }
  // Changing tab or reloading would replace the list whose rows are being marked.
  enableBesideChoice(false);
  choiceBars_ = make<MessageChoiceBars>();
  choiceBars_->slideIn();
  addChild(choiceBars_);
  choiceBars_->btnOk->sigTouch.add(this, &MessageScene::openChoicedMessages);
  choiceBars_->btnCancel->sigTouch.add(this, &MessageScene::finishChoiceMode);
  choiceBars_->btnCheckAll->sigTouch.add(list_.get(), &MessageList::checkAll);
  choiceBars_->btnRemoveAll->sigTouch.add(list_.get(), &MessageList::uncheckAll);
  // Connected before setChoiceMode, whose clearing of the marks sends the first signal. With 20
  // messages the bars therefore start at 0 of 20.
  list_->sigChangeChecked.add(choiceBars_.get(), [this] {
    choiceBars_->showCount(int(list_->checkedMessages().size()), int(list_->messages().size()));
  });
  list_->setChoiceMode(true);
}

void MessageScene::finishChoiceMode() {
  if (!choiceBars_) return;
  if (list_) {
    // Must come before setChoiceMode(false), which clears the marks and would otherwise send a
    // count to bars that are leaving.
    list_->sigChangeChecked.removeAll();
    list_->setChoiceMode(false);
  }
  // Emptying the member at once makes a second call return early. The closure's Ref keeps the bars
  // alive until they have slid out, and the other controls are enabled after that.
  Ref<MessageChoiceBars> bars = std::exchange(choiceBars_, nullptr);
  bars->slideOut().then(this, [this, bars] {
    bars->removeFromParent();
    bars->dispose();
    enableBesideChoice(true);
  });
}

void MessageScene::enableBesideChoice(bool enable) {
  footer_->btnAllReceive->setEnabled(enable);
  footer_->btnReload->setEnabled(enable);
  view_->closeBtn->setEnabled(enable);
  for (const Ref<TabButton>& tab : tabGroup_->buttons()) tab->isEnable = enable;
  enable ? tabGroup_->addTouchArea() : tabGroup_->removeTouchArea();
}
