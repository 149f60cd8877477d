/*
 * Shows messages as rows of a toolkit list and lets the player pick one or mark several. Row
 * numbers tie messages_, the list's records and decoratedRows_ together, so a change of messages
 * goes through refereshListData, which rebuilds the records and forgets which rows had pictures.
 * Scrolling then decorates more rows as they come near. Marks are kept by message key instead of
 * by row, so they outlast a rebuild.
 */
#include "scenes/message/MessageList.h"

#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/UILabel.h"
#include "platform/art/Art.h"
#include "scenes/message/MessageHelper.h"
#include "ui/parts/ProfileImageSprite.h"
#include "zel/display/LayoutConst.h"

MessageList::MessageList(Ref<UIList> list, MessageRow::Kind kind)
    : list_(std::move(list)), kind_(kind) {}

MessageList::~MessageList() = default;

void MessageList::setUp() {
  Object::setUp();
  list_->setClickable(false);
  list_->sigClicked().add(this, &MessageList::onClickList);
  list_->sigScrolling.add(this, &MessageList::decorateNearRows);
}

void MessageList::show(Messages messages, bool hasMore) {
  messages_ = std::move(messages);
  hasMore_ = hasMore;
  refereshListData();
}

void MessageList::remove(const Messages& gone) {
  bool changed = false;
  for (const Ref<Message>& one : gone) changed |= removeByKey(messages_, *one);
  if (changed) refereshListData();
}

void MessageList::refereshListData() {
  ValueList listData;
  for (const Ref<Message>& message : messages_) {
    listData.push_back(MessageRow::record(message, kind_));
  }
  if (hasMore_) listData.push_back(ValueMap{{"date_and_name", ""}, {"title", ""}});
  list_->setData(std::move(listData));

  loadMoreMessageButton_ = nullptr;
  // The extra record comes after the messages: with 12 of them it is row 12, the number
  // onClickList reads as a request for more. If the label isn't found, the button stays null.
  if (auto label = list_->findViewById<UILabel>("title", static_cast<int>(messages_.size()))) {
    loadMoreMessageButton_ = label->addChild(Art::make("message/parts.svg#ButtonLoadMoreMessage"));
    loadMoreMessageButton_->setPosition(108, -40);
    loadMoreMessageButton_->setVisible(!choiceMode_);
  }

  // A list that has become shorter glides back to its end, from a screen beyond it at most.
  double end = list_->maximumSlide(), position = list_->scrollPositionY();
  if (position > end) {
    list_->setSliderY(-std::min(position, end + LayoutConst::SCREEN_HEIGHT));
    list_->glideTo(end);
  }
  // setData has replaced the rows. An entry left here would make insert report the row as done,
  // and it would stay without pictures.
  decoratedRows_.clear();
  decorateNearRows();
}

void MessageList::decorateNearRows() {
  constexpr double Screen = LayoutConst::SCREEN_HEIGHT;
  // While a shortened list glides back, its position is still beyond the end, so the rows are
  // measured from where it will come to rest.
  double position = std::min(list_->scrollPositionY(), list_->maximumSlide());
  size_t before = decoratedRows_.size();
  for (int row = 0; row < std::ssize(messages_); ++row) {
    double top = list_->indexToScrollPosition(row) - position;
    // Tops grow with the row number, so the first row too far down ends the search.
    if (top > 1.5 * Screen) break;
    if (top > -Screen / 2 && decoratedRows_.insert(row).second) {
      MessageRow::decorate(*list_, row, messages_[row], kind_);
    }
  }
  // New faces come without marks.
  if (choiceMode_ && decoratedRows_.size() > before) showChecks();
}

void MessageList::onClickList() {
  int row = list_->index();
  if (row < 0) return;
  if (row >= std::ssize(messages_)) {
    if (!choiceMode_) sigLoadMore.dispatch();
    return;
  }
  Ref<Message> message = messages_[row];
  if (!choiceMode_) return sigSelect.dispatch(message);
  // erase returns 0 for a key that wasn't marked, and then the key is inserted.
  if (!checkedKeys_.erase(message->keyString)) checkedKeys_.insert(message->keyString);
  showChecks();
  sigChangeChecked.dispatch();
}

void MessageList::setChoiceMode(bool choiceMode) {
  choiceMode_ = choiceMode;
  if (loadMoreMessageButton_) loadMoreMessageButton_->setVisible(!choiceMode);
  // Choosing starts and ends without marks, and the signal sent here gives a listener its first
  // count.
  uncheckAll();
}

void MessageList::checkAll() {
  // Rows without pictures are marked too; their faces show it once decorated.
  for (const Ref<Message>& message : messages_) checkedKeys_.insert(message->keyString);
  showChecks();
  sigChangeChecked.dispatch();
}

void MessageList::uncheckAll() {
  checkedKeys_.clear();
  showChecks();
  sigChangeChecked.dispatch();
}

Messages MessageList::checkedMessages() const {
  // Starting from messages_ keeps the list's order and leaves out marked keys whose message has
  // gone.
  Messages checked = messages_;
  std::erase_if(checked,
                [this](const Ref<Message>& one) { return !checkedKeys_.contains(one->keyString); });
  return checked;
}

void MessageList::showChecks() {
  for (int row : decoratedRows_) {
    auto face = list_->findViewById<UIImage>("profile_img", row)->image().as<ProfileImageSprite>();
    face->setChecked(checkedKeys_.contains(messages_[row]->keyString));
  }
}
