#include "service/social/UnopendMessageHelper.h"

#include "async/Futures.h"

UnopendMessageHelper& UnopendMessageHelper::instance() {
  static auto* helper = new Ref<UnopendMessageHelper>(make<UnopendMessageHelper>());
  return **helper;
}

int UnopendMessageHelper::messageNumForBadge() const {
  const SharedMessages& inbox = **inbox_;
  return inbox ? std::min(static_cast<int>(inbox->size()), 99) : -1;
}

Future<SharedMessages> UnopendMessageHelper::getMessages(bool noCache) {
  if (!noCache && **inbox_) return Futures::success(**inbox_);
  return $message().getMessages(noCache).chain(
      this, [this](const SharedMessages& page) { return **inbox_ = page; });
}

Future<Messages> UnopendMessageHelper::nextMessages() {
  return $message().nextMessages().chain(this, [this](const Messages& page) {
    if (const SharedMessages& inbox = **inbox_)
      inbox->insert(inbox->end(), page.begin(), page.end());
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
  if (**inbox_) removeByKey(***inbox_, *message);
  return message;
}
