/*
 * Fetches read or sent messages page by page, turns them into letter rows, and moves between the
 * list and a single message. The pagination base gets its list from the freshly built layout,
 * createListData makes the rows and procAfterComplete decorates them. Opening a message and
 * returning both hide the footer's buttons first and block the tabs until the page has moved.
 */
#include "scenes/message/OpenedMessageUI.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "scenes/message/DetailPageHelper.h"
#include "scenes/message/MessageFooter.h"
#include "scenes/message/MessageHelper.h"
#include "scenes/message/MessageRow.h"
#include "scenes/message/UIXml.h"
#include "service/MessageService.h"
#include "service/social/UnreadStampMessagesHolder.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/component/TabButtonGroup.h"

namespace {

// Runs while the base class is being constructed, because the base needs the list; the layout must
// be created before "list1" can be looked up.
Ref<UIList> buildPagedMail(const Ref<Container>& container) {
  UI::create(container, UIXml::PAGES, LayoutConst::MAIN_SCREEN_WIDTH, UIXml::HEIGHT);
  return UI::findViewById<UIList>("list1");
}

}  // namespace

Future<ValueList> OpenedMessageData::fetchData() {
  auto page = getCurrentData() ? $message().nextOpenedMessages(lengthPerPage())
                               : $message().getOpenedMessages(lengthPerPage());
  return parseResult(
      page.chain(this, [](const Messages& one) { return MessageHelper::withUsers(one); }));
}

Future<ValueList> SentMessageData::fetchData() {
  auto page = getCurrentData() ? $message().nextSentMessages(lengthPerPage())
                               : $message().getSentMessages(lengthPerPage());
  return parseResult(
      page.chain(this, [](const Messages& one) { return MessageHelper::withUsers(one); }));
}

OpenedMessageUI::OpenedMessageUI(const Ref<Container>& container, Ref<PaginationData> data,
                                 Ref<MessageFooter> footer, Ref<TabButtonGroup> tabGroup)
    : AbstractPaginationHelper(buildPagedMail(container), std::move(data)),
      footer_(std::move(footer)),
      tabGroup_(std::move(tabGroup)) {}

OpenedMessageUI::~OpenedMessageUI() = default;

void OpenedMessageUI::setUp() {
  AbstractPaginationHelper::setUp();
  footer_->sigPushReturnButton.add(this, &OpenedMessageUI::returnList);
}

// The rows must carry their message under "message": procAfterComplete and onSelected both read it
// back from there.
ValueList OpenedMessageUI::createListData(const ValueList& datas) {
  ValueList rows;
  for (const Value& message : datas) {
    rows.push_back(MessageRow::record(message.toObject<Message>(), MessageRow::Kind::Letter));
  }
  return rows;
}

void OpenedMessageUI::procAfterComplete() {
  for (int row = 0; row < std::ssize(uiList->data()); ++row) {
    MessageRow::decorate(*uiList, row, uiList->data()[row]["message"].toObject<Message>(),
                         MessageRow::Kind::Letter);
  }
}

void OpenedMessageUI::onSelected(int, const Value& data) {
  // An empty row, a move still under way or a message already open makes the tap do nothing.
  if (isTransiting_ || !data || DetailPageHelper::isShowing()) return;
  auto message = data["message"].toObject<Message>();
  footer_->hideAllButton();
  setTransiting(true);
  DetailPageHelper::showDetailPage(message).then(this, [this, message] {
    footer_->showAnswers(*message);
    setTransiting(false);
  });
  // Starts at once, without waiting for the page to arrive, and is skipped when all replies have
  // been read.
  if (!message->allReplyReaded()) UnreadStampMessagesHolder::instance().readStamps({message});
}

void OpenedMessageUI::returnList() {
  // The footer is handed in from outside, so its signal counts only while a message is open.
  if (!DetailPageHelper::isShowing()) return;
  footer_->hideAllButton();
  setTransiting(true);
  DetailPageHelper::returnTo(UIXml::LIST_PAGE).then(this, [this] {
    footer_->showPagination();
    setTransiting(false);
  });
}

// The flag and the tabs' touch area change together. Each call with true needs a later one with
// false, or rows and tabs stay dead.
void OpenedMessageUI::setTransiting(bool transiting) {
  isTransiting_ = transiting;
  transiting ? tabGroup_->removeTouchArea() : tabGroup_->addTouchArea();
}
