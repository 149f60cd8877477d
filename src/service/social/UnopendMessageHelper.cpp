#include "service/social/UnopendMessageHelper.h"

#include "async/Futures.h"
#include "zel/time/GameClock.h"

namespace {

constexpr int PageLength = 50, SecondsFresh = 60;

}  // namespace

UnopendMessageHelper& UnopendMessageHelper::instance() {
  static auto* helper = new Ref<UnopendMessageHelper>(make<UnopendMessageHelper>());
  return **helper;
}

int UnopendMessageHelper::messageNumForBadge() const {
  const SharedMessages& inbox = (*inbox_)->messages;
  return inbox ? std::min(static_cast<int>(inbox->size()), 99) : -1;
}

Future<SharedMessages> UnopendMessageHelper::getMessages(bool noCache) {
  if (!noCache) {
    const auto& asked = (*inbox_)->asked;
    if (asked && asked.core()->isPending()) return asked;
    bool isFresh =
        (*inbox_)->messages && GameClock::now() < (*inbox_)->fetched.addSecs(SecondsFresh);
    if (isFresh) return Futures::success((*inbox_)->messages);
  }
  auto page = $message().getMessages(/*noCache=*/true, PageLength);
  return (*inbox_)->asked = page.chain(this, [this](const SharedMessages& messages) {
    (*inbox_)->messages = messages;
    (*inbox_)->fetched = GameClock::now();
    (*inbox_)->mayHaveMore = messages->size() == PageLength;
    return messages;
  });
}

Future<Messages> UnopendMessageHelper::nextMessages() {
  return $message().nextMessages(PageLength).chain(this, [this](const Messages& page) {
    (*inbox_)->mayHaveMore = page.size() == PageLength;
    if (const SharedMessages& inbox = (*inbox_)->messages) addByKey(*inbox, page);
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
  if ((*inbox_)->messages) removeByKey(*(*inbox_)->messages, *message);
  return message;
}
