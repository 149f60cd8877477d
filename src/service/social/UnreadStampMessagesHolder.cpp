/*
 * Takes the read messages out of the held list first, so that the count told afterwards is already
 * the reduced one, whether the server is awaited or not.
 */
#include "service/social/UnreadStampMessagesHolder.h"

UnreadStampMessagesHolder& UnreadStampMessagesHolder::instance() {
  static auto* holder = new Ref(make<UnreadStampMessagesHolder>());
  return **holder;
}

Future<> UnreadStampMessagesHolder::readStamps(const Messages& messages, bool wait, bool noSync) {
  if (auto& held = held_.last()) {
    for (const Ref<Message>& message : messages) removeByKey(*held, *message);
  }
  if (wait)
    return $message().readStamps(messages).chain(this, &UnreadStampMessagesHolder::tellCount);
  tellCount();
  if (!noSync) $message().readStamps(messages);
  // Without `wait`, the messages themselves are marked here as read up to their last reply, even
  // when `noSync` keeps the server out of it.
  for (const Ref<Message>& message : messages)
    message->setReadPosition(message->lastReplyPosition());
  return Futures::success();
}

void UnreadStampMessagesHolder::tellCount() {
  if (const auto& held = held_.last()) sigRemoveMessage.dispatch(int(held->size()));
}
