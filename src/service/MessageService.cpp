/*
 * Carries the mailbox calls to the server and keeps a local picture of the inbox. Inbox pages pass
 * through `unopenedPage`, which keeps the first page for `getMessages` to hand out again and moves
 * the cursor that `nextMessages` reads. The read, sent and stamp lists keep a cursor but no page.
 * When a message is opened, accepted or rejected, the server is told first; its reply then takes
 * the message out of the kept page and brings friends and items up to date. Kept page and cursors
 * share `state_`, which belongs to one player.
 */
#include "service/MessageService.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/social/StampInfo.h"
#include "platform/base/Guard.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "service/social/FriendHelper.h"
#include "service/social/UserDataCache.h"
#include "zel/time/GameClock.h"

namespace {

using MessageKeys = std::vector<QString>;

constexpr qint64 FirstViewMilliseconds = 10 * 60 * 1000;

MessageKeys keysOf(const Messages& messages) {
  MessageKeys keys;
  for (const auto& message : messages) keys.push_back(message->keyString);
  return keys;
}

// -1 tells the server that there is no stamp, as the default of `sendFriendRequest` does.
int stampIdOf(const Ref<StampInfo>& stamp) {
  return stamp ? stamp->id : -1;
}

// Announces each sender of the page once, in the order of the page: senders A, B, A and an empty
// id give A, B.
void preloadSenders(const Messages& page) {
  std::vector<QString> personIds;
  for (const auto& message : page) {
    const QString& id = message->fromPersonId;
    if (!id.isEmpty() && std::ranges::count(personIds, id) == 0) personIds.push_back(id);
  }
  Guard::run("signal", [&] { $userData().sigSeePeople.dispatch(personIds); });
}

// A friend request counts whatever it holds. A letter from the operators, whose sender is empty or
// their fixed id, counts only without items, so their presents can still be opened together with
// others.
bool wantsToBeRead(const Ref<Message>& message) {
  bool isFromOperators = message->from.isEmpty() || message->from == UserData::ID_TEKIPOMUL;
  return message->type == Message::TYPE_FRIEND_REQUEST ||
         (isFromOperators && message->items.empty());
}

/// He is in the list of friends from now on. The mailbox knows him by a light record.
void meetNewFriend(const QString& id) {
  UserDataCache::loadUser(id, /*forced=*/true).then(&$userData(), &FriendHelper::addUser);
}

/// They have accepted the player's requests.
void meetNewFriends(const Messages& opened) {
  // The type says only that a request was answered. Whether the sender is now a friend is read
  // from the friend ids, so these are refreshed before `isFriend` is asked.
  std::vector<QString> answered;
  for (const auto& message : opened) {
    if (message->type == Message::TYPE_REQUEST_RESULT) answered.push_back(message->from);
  }
  if (answered.empty()) return;
  UserDataService* service = &$userData();
  service->refreshFriendIds().then(service, [=] {
    for (const QString& id : answered) {
      if (UserData::viewer()->isFriend(id)) meetNewFriend(id);
    }
  });
}

// Compares what the opened messages held with what the server says has changed. If a message held
// item 5 and `changes.items` has no 5, the local record isn't complete and is caught up as a
// whole. Messages without items pass the test.
void afterReceiving(const ChangeValues& changes, const Messages& opened) {
  if (changes.kmoney.isChanged()) Analytics::logGetKmoney(changes.kmoney.add, "メッセージ");
  bool hasAll = std::ranges::all_of(opened, [&](const auto& letter) {
    return std::ranges::all_of(letter->items, [&](const Ref<Item>& item) {
      // Money is let through here because it isn't looked for among `changes.items`.
      bool isMoney(Master::getItemInfoById(item->itemInfoId).as<ItemInfoInternal>());
      return isMoney || changes.items.contains(item->itemInfoId);
    });
  });
  if (hasAll) return void($userData().syncWishItems(UserData::viewer()));
  $userData().catchUp();  // another device has received the rest
}

}  // namespace

// A page stored at 12:00:00 is handed out until just before 12:10:00, whatever `limit` says; from
// then on, or with `noCache`, the first page is fetched again.
Future<SharedMessages> MessageService::getMessages(bool noCache, int limit) {
  State& state = *state_;
  bool isFresh = state.firstViewMessages &&
                 GameClock::now() < state.firstViewRefreshDate.addMSecs(FirstViewMilliseconds);
  if (noCache || !isFresh) return unopenedPage({}, limit);
  // The reader starts at the top again, so the cursor goes back to the end of the kept page. The
  // new request number keeps a later page that is still on its way from moving it. If the kept
  // page has been emptied, the key is null and `nextMessages` fetches a first page.
  state.unopened.move(state.unopened.ask(),
                      keyAfter(*state.firstViewMessages, &Message::keyString));
  return Futures::success(state.firstViewMessages);
}

// Gives out a copy of the list, so that the caller can change his without touching the kept page.
// With a null cursor this loads and stores the first page.
Future<Messages> MessageService::nextMessages(int limit) {
  return unopenedPage(state_->unopened.next(), limit).apply([](const SharedMessages& page) {
    return *page;
  });
}

RemoteCall<SharedMessages> MessageService::unopenedPage(const QString& after, int limit) {
  auto load = [=, this] { return ask<Messages>("getMessages", after, limit); };
  // The request number is taken now, before the call, and not when the page comes: that is how
  // `move` recognises a page that a newer request has overtaken.
  auto store = [=, this, request = state_->unopened.ask()](const Messages& page) {
    auto shared = std::make_shared<Messages>(page);
    // An empty page further down leaves the cursor where it was, so the next call asks after the
    // same key and finds messages that came since. An empty first page does set it to null.
    if (after.isNull() || !page.empty()) {
      state_->unopened.move(request, keyAfter(page, &Message::keyString));
    }
    if (after.isNull()) {
      // The kept page and the one returned are the same list: what `removeFirstViewMessage` takes
      // out is gone for whoever holds it too.
      state_->firstViewMessages = shared;
      state_->firstViewRefreshDate = GameClock::now();
    }
    preloadSenders(page);
    return shared;
  };
  return upToDate(load).apply(store);
}

void MessageService::removeFirstViewMessage(const Ref<Message>& message) {
  if (state_->firstViewMessages) removeByKey(*state_->firstViewMessages, *message);
}

// The changes are applied here, even if some messages stayed unopened, so callers must not apply
// them a second time.
RemoteCall<MessageService::OpenResult> MessageService::openAtServer(const Messages& messages,
                                                                    bool areMany) {
  using Reply = std::tuple<Ref<ChangeValues>, OrNull<MessageKeys>>;
  return once<Reply>("open3", keysOf(messages), areMany)
      .apply([](const Ref<ChangeValues>& changes, const MessageKeys& unopened) {
        applyChanges(changes);
        return OpenResult{changes, unopened};
      });
}

Future<MessageService::OpenResult> MessageService::open(const Ref<Message>& message) {
  return openAtServer({message}, false).apply([=, this](const OpenResult& result) {
    // With no room for its items the message stays in the kept page, and the caller learns of it
    // from `unopenedKeys`.
    if (!result.isOpened()) return;
    meetNewFriends({message});
    removeFirstViewMessage(message);
    afterReceiving(*result.changes, {message});
  });
}

// Of a friend request, a present that fits and one that doesn't, the request is never sent, the
// second ends up in `opened`, and the third stays in the inbox.
Future<MessageService::OpenAllResult> MessageService::openMessages(const Messages& messages) {
  Messages asked = messages;
  std::erase_if(asked, wantsToBeRead);
  return openAtServer(asked, true).apply([=, this](const OpenResult& reply) {
    OpenAllResult result{reply.changes, {}};
    for (const auto& message : asked) {
      if (std::ranges::count(reply.unopenedKeys, message->keyString) > 0) continue;
      removeFirstViewMessage(message);
      result.opened.push_back(message);
    }
    meetNewFriends(result.opened);
    afterReceiving(*result.changes, result.opened);
    return result;
  });
}

Future<> MessageService::acceptFriendRequest(const Ref<Message>& message) {
  return call("acceptFriendRequest", message->keyString).apply([=, this] {
    // The id is added here without waiting for a refresh of the friend ids; the check keeps it
    // from standing there twice.
    if (!player().isFriend(message->from)) player().friendIds.push_back(message->from);
    meetNewFriend(message->from);
    removeFirstViewMessage(message);
  });
}

Future<> MessageService::rejectFriendRequest(const Ref<Message>& message) {
  return call("rejectFriendRequest", message->keyString).apply([=, this] {
    removeFirstViewMessage(message);
  });
}

// `to` and `itemInfo` must not be null; `stampInfo` may be. The server takes the text before the
// item, unlike this method.
MessageService::Changes MessageService::sendPresent(const Ref<UserData>& to,
                                                    const Ref<ItemInfo>& itemInfo, int num,
                                                    const QString& message,
                                                    const Ref<StampInfo>& stampInfo,
                                                    bool agreeMonitoring) {
  return changeOnce("sendPresent", to->id, message, itemInfo->id, num, stampIdOf(stampInfo),
                    agreeMonitoring)
      .apply([stampInfo] { player().addStampHistory(stampInfo); });
}

Future<Ref<Message>> MessageService::sendMessage(const Ref<UserData>& to, const QString& message,
                                                 const Ref<StampInfo>& stampInfo,
                                                 bool agreeMonitoring) {
  // The reply pairs the message with the changes. These are applied here, and only the message is
  // passed on.
  return once<WithChanges<Ref<Message>>>("sendMessage", to->id, message, stampIdOf(stampInfo),
                                         agreeMonitoring)
      .apply([stampInfo](const Ref<Message>& sent, const Ref<ChangeValues>& changes) {
        applyChanges(changes);
        player().addStampHistory(stampInfo);
        return sent;
      });
}

// Passes on the whole pair, with its changes already applied. It knows the stamp only by its id
// and so adds nothing to the stamp history.
Future<MessageService::WithChanges<Ref<Message>>> MessageService::sendFriendRequest(
    const Ref<UserData>& to, const QString& message, bool isRecruit, bool agreeMonitoring,
    int stampId) {
  return once<WithChanges<Ref<Message>>>("sendFriendRequest2", to->id, message, isRecruit,
                                         agreeMonitoring, stampId)
      .apply([](const Ref<Message>&, const Ref<ChangeValues>& changes) { applyChanges(changes); });
}

MessageService::Changes MessageService::updateAgreeMonitoring(bool agree) {
  return change("updateAgreeMonitoring", agree);
}

Future<Messages> MessageService::openedPage(const QString& after, int limit) {
  return ask<Messages>("getOpenedMessages", after, limit)
      .apply([this, request = state_->opened.ask()](const Messages& page) {
        // If the list is opened anew while page 1 is on its way, the cursor counts request 2: page
        // 1 still reaches its caller but no longer moves the cursor.
        state_->opened.move(request, keyAfter(page, &Message::_opened));
        preloadSenders(page);
      });
}

Future<Messages> MessageService::sentPage(const QString& after, int limit) {
  return ask<Messages>("getSentMessages", after, limit)
      .apply([this, request = state_->sent.ask()](const Messages& page) {
        state_->sent.move(request, keyAfter(page, &Message::_sent));
      });
}

Future<Messages> MessageService::stampPage(const QString& after, int limit) {
  auto load = [=, this] { return ask<Messages>("getStampMessages", after, limit); };
  return upToDate(load).apply([this, request = state_->stamped.ask()](const Messages& page) {
    state_->stamped.move(request, keyAfter(page, &Message::_stampIndex));
  });
}

Future<Reply> MessageService::sendStamp(const Ref<Message>& message,
                                        const Ref<StampInfo>& stampInfo) {
  return once<Reply>("sendStamp", message->keyString, stampInfo->id).apply([=](const Reply& reply) {
    std::vector<Reply>& replies = message->replies;
    // Only the last reply is compared. If sender, stamp and date all agree, the message has this
    // reply already and it isn't added twice.
    bool isKnown = !replies.empty() && replies.back().sender == reply.sender &&
                   replies.back().stampId == reply.stampId && replies.back().date == reply.date;
    if (!isKnown) replies.push_back(reply);
    player().addStampHistory(stampInfo);
  });
}

Future<> MessageService::readStamps(const Messages& messages) {
  // The inbox may hold the same message, fetched another time.
  const Messages inbox = state_->firstViewMessages ? *state_->firstViewMessages : Messages();
  for (const auto& message : messages) {
    for (const auto& copy : inbox) {
      // Equal keys in different objects make a copy. The message itself is left for the reply
      // below, while copies are marked at once, each up to its own last reply.
      bool isCopy = copy != message && copy->keyString == message->keyString;
      if (isCopy) copy->setReadPosition(copy->lastReplyPosition());
    }
  }
  return call("readStamps", keysOf(messages)).apply([messages] {
    for (const auto& message : messages) message->setReadPosition(message->lastReplyPosition());
  });
}
