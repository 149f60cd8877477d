#include "service/social/UnreadStampMessagesHolder.h"

#include "async/Futures.h"
#include "service/MessageService.h"
#include "service/Services.h"

UnreadStampMessagesHolder& UnreadStampMessagesHolder::instance() {
  static auto* holder = new Ref(make<UnreadStampMessagesHolder>());
  return **holder;
}

void UnreadStampMessagesHolder::reset() {
  *instance().held_ = {};
}

Future<Messages> UnreadStampMessagesHolder::getMessages() {
  if (held_->messages) return Futures::success(*held_->messages);
  if (held_->loading) return held_->loading;
  Completer<Messages> load;
  held_->loading = load.future();
  // It isn't when the player has changed meanwhile, or all was reset.
  auto isWanted = [this, load] { return held_->loading.core() == load.future().core(); };
  auto fail = [this, load, isWanted](const Error& error) {
    if (isWanted()) *held_ = {};
    load.completeError(error);
  };
  $message().getStampMessages(50).within(15).then(
      this,
      [this, load, isWanted](const Messages& messages) {
        if (isWanted()) *held_ = {.messages = messages, .loading = {}};
        load.complete(messages);
      },
      fail);
  return load.future();
}

Future<> UnreadStampMessagesHolder::readStamps(const Messages& messages, bool wait, bool noSync) {
  if (held_->messages) {
    std::erase_if(*held_->messages, [&](const Ref<Message>& held) {
      return std::ranges::any_of(
          messages, [&](const Ref<Message>& read) { return read->keyString == held->keyString; });
    });
  }
  if (wait)
    return $message().readStamps(messages).chain(this, &UnreadStampMessagesHolder::tellCount);
  tellCount();
  if (!noSync) $message().readStamps(messages);
  for (const Ref<Message>& message : messages)
    message->setReadPosition(message->lastReplyPosition());
  return Futures::success();
}

void UnreadStampMessagesHolder::tellCount() {
  if (held_->messages) sigRemoveMessage.dispatch(int(held_->messages->size()));
}
