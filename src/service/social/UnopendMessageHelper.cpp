/*
 * Works on one shared list, the last answer that `inbox_` holds. Fetching the first page replaces
 * it, later pages are added to it, and messages that were dealt with are taken out in place, so
 * whoever holds the list sees the change. Each of these steps runs after `$message()` has
 * answered.
 */
#include "service/social/UnopendMessageHelper.h"

namespace {

constexpr int PageLength = 50;

}  // namespace

UnopendMessageHelper& UnopendMessageHelper::instance() {
  static auto* helper = new Ref<UnopendMessageHelper>(make<UnopendMessageHelper>());
  return **helper;
}

int UnopendMessageHelper::messageNumForBadge() const {
  const auto& inbox = inbox_.last();
  // 120 messages give 99, an empty inbox gives 0, and one that was never fetched gives -1.
  return inbox ? std::min(static_cast<int>((*inbox)->size()), 99) : -1;
}

// A full page of 50 suggests that more follow, while 49 mean the end. With exactly 50 on the
// server the flag stays true until the next page comes back empty.
Future<SharedMessages> UnopendMessageHelper::firstPage() {
  return $message()
      .getMessages(/*noCache=*/true, PageLength)
      .chain(this, [this](const SharedMessages& messages) {
        *mayHaveMore_ = messages->size() == PageLength;
        return messages;
      });
}

Future<Messages> UnopendMessageHelper::nextMessages() {
  return $message().nextMessages(PageLength).chain(this, [this](const Messages& page) {
    *mayHaveMore_ = page.size() == PageLength;
    // Without a fetched inbox the page isn't kept here, but the caller still gets it.
    if (const auto& inbox = inbox_.last()) addByKey(**inbox, page);
    return page;
  });
}

Future<MessageService::OpenResult> UnopendMessageHelper::open(const Ref<Message>& message) {
  return $message().open(message).chain(this, [=, this](const MessageService::OpenResult& result) {
    if (result.isOpened()) remove(message);
    return result;
  });
}

Future<MessageService::OpenAllResult> UnopendMessageHelper::openMessages(const Messages& messages) {
  return $message().openMessages(messages).chain(
      this, [this](const MessageService::OpenAllResult& result) {
        // Goes by what the server reports as opened, not by what was asked for, so the rest stay
        // in the inbox.
        for (const auto& message : result.opened) remove(message);
        return result;
      });
}

Future<Ref<Message>> UnopendMessageHelper::acceptFriendRequest(const Ref<Message>& message) {
  return $message().acceptFriendRequest(message).chain(this, [=, this] { return remove(message); });
}

Future<Ref<Message>> UnopendMessageHelper::rejectFriendRequest(const Ref<Message>& message) {
  return $message().rejectFriendRequest(message).chain(this, [=, this] { return remove(message); });
}

Ref<Message> UnopendMessageHelper::remove(const Ref<Message>& message) {
  if (const auto& inbox = inbox_.last()) removeByKey(**inbox, *message);
  return message;
}
