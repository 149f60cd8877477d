#pragma once

#include "async/Futures.h"
#include "model/player/PerPlayer.h"
#include "model/player/UserData.h"
#include "platform/time/Clock.h"
#include "quorbi/rpc/QuorbiRpc.h"
#include "service/Services.h"
#include "service/TamveloService.h"

/// The base of the game's services. Each gives the last part of its address as its `name`, and has
/// one function for each call. A call that changes values is one line:
///
///     Changes DecoService::tidyUp() { return change("tidyUp"); }
///
/// Any other names the shape of its answer (`ReplyParser.h`), then what follows from it
/// (`RemoteCall`):
///
///     Future<Ref<Shop>> ShopService::getShop() {
///       return upToDate([this] { return ask<Ref<Shop>>("getShop"); })
///           .apply([this](const Ref<Shop>& shop) { *shop_ = shop; });
///     }
///     Future<WithChanges<Work>> WorkService::startWork(const WorkInfo& job) {
///       return changeOnce(isAtIt, &UserData::work, "startWork2", job.id)  // [work, changes]
///           .apply([this] { updateWorkEndScheduler(); })
///           .onRefusal<Work>({Errors::WORKING}, [](const Work& work) { player().work = work; });
///     }
///
/// A call that fails, or whose answer has another shape, has no effect. One that was made for an
/// account which the device has left since fails as cancelled.
///
/// The server may have carried out a call whose answer got lost. So it's sent again at once, and a
/// server that knows it by its key (`Versions::doesCallsOnce`) answers as it did before.
///
/// Other servers don't know it, and the line may be down for longer. Then, before its caller hears
/// of it, the player's record is brought up to date, so that the screens show how things stand, and
/// the call is sent once more. What must not be done twice is made with `changeOnce`, which finds
/// in the record whether it has succeeded all the same. That isn't begun before the record has
/// caught up with what got lost earlier. `tests/service/EveryCallTest.cpp` has a line for each way
/// in which a call can be paid or can give.
///
/// When the server's rules refuse a call, the record is brought up to date as well: the player may
/// have done something on another device.
///
/// What a service remembers is a `PerPlayer`, like `shop_` above, so that it goes with the player.
/// What isn't in his record, it also fetches anew in `catchUpToo`.
class AbstractService : public QuorbiRpc, public TamveloService {
 public:
  using Changes = Future<Ref<ChangeValues>>;
  template <class Record>
  using WithChanges = std::tuple<Record, Ref<ChangeValues>>;

  void setServices(Services* services) override;

  /// What had changed for the player when an answer got lost; null for other failures, and when the
  /// server couldn't be asked. His record has it by then.
  static Ref<ChangeValues> changesFound(const Error& error);

 protected:
  /// The player's record as it is now. Ask when the answer has come: it may have been loaded anew.
  static UserData& player() { return *UserData::viewer(); }

  /// For an answer that is kept: `ask` asks again when something may be missing there that the
  /// player has done meanwhile.
  template <class Ask,
            class Answer = typename future_detail::Unwrap<std::invoke_result_t<Ask>>::Type>
  RemoteCall<Answer> upToDate(Ask ask) {
    auto take = [=, this, known = UserData::viewer(), ended = player().callsEnded,
                 asked = Clock::now()](const Answer& answer) -> Future<Answer> {
      bool isCurrent = known == UserData::viewer() && known->callsEnded == ended &&
                       known->asked <= asked;  // else a later record has come before
      Completer<Answer> taken;
      isCurrent ? taken.complete(answer) : void(taken.wrap(upToDate(ask)));
      return taken.future();
    };
    return {ask().convert(this, take), this};
  }

  /// A call that changes something, and does no harm when it comes again. `QuorbiRpc::call` has
  /// it carried out once at most.
  template <class Shape = void, class... Args>
  RemoteCall<ReplyOf<Shape>> call(const QString& method, const Args&... args) {
    return twice([=, this, deed = make<JsonRpcRequest>(method, args...)] {
      return postWithAuth<Shape>(deed);
    });
  }
  /// A call that makes something new each time, which the player's record doesn't show, such as a
  /// letter. When it failed since no answer came, and he tries again, the server knows it.
  template <class Shape, class... Args>
  RemoteCall<ReplyOf<Shape>> create(const QString& method, const Args&... args) {
    auto deed = make<JsonRpcRequest>(method, args...);
    endDoubt(*deed);
    return twice([=, this] { return postWithAuth<Shape>(deed); })
        .onFailure([=, this](const Error& error) { noteDoubt(deed, nullptr, error); });
  }
  /// One that answers with changes. They are applied to the player's record.
  template <class... Args>
  RemoteCall<Ref<ChangeValues>> change(const QString& method, const Args&... args) {
    return call<Ref<ChangeValues>>(method, args...).apply(applyChanges);
  }
  /// `isDone` tells by what has become of the player whether the server has carried out the call.
  /// It's asked when the answer got lost; also later, when the server couldn't be reached then and
  /// the player tries the same again.
  using IsDone = std::function<bool(const ChangeValues&)>;
  template <class... Args>
  RemoteCall<Ref<ChangeValues>> changeOnce(const IsDone& isDone, const QString& method,
                                           const Args&... args) {
    return once(isDone, make<JsonRpcRequest>(method, args...), applyChanges);
  }
  /// For one that answers [record, changes]. The record takes the place of that field of the
  /// player's, and then the changes are applied.
  template <class Record, class... Args>
  RemoteCall<WithChanges<Record>> changeOnce(const IsDone& isDone, Record UserData::* field,
                                             const QString& method, const Args&... args) {
    auto deed = make<JsonRpcRequest>(method, args...);
    auto store = [field](const Record& record, const Ref<ChangeValues>& changes) {
      player().*field = record;
      applyChanges(changes);
    };
    return once<WithChanges<Record>>(
        isDone, deed, [=, this] { return postWithAuth<WithChanges<Record>>(deed).apply(store); },
        [field](const Ref<ChangeValues>& found) {
          return WithChanges<Record>(player().*field, found);
        });
  }
  /// The same with another way to store what has changed.
  template <class Store>
  RemoteCall<Ref<ChangeValues>> once(const IsDone& isDone, const Ref<JsonRpcRequest>& deed,
                                     Store store) {
    return once<Ref<ChangeValues>>(
        isDone, deed, [=, this] { return postWithAuth<Ref<ChangeValues>>(deed).apply(store); },
        [](const Ref<ChangeValues>& found) { return found; });
  }
  /// The same for calls with another answer: `send` makes the call, which is this deed, and
  /// `answer` finds in the player's record what it would have said.
  template <class Answer, class Send, class Find>
  RemoteCall<Answer> once(const IsDone& isDone, const Ref<JsonRpcRequest>& deed, Send send,
                          Find answer) {
    auto attempt = [=, this]() -> Future<Answer> {
      return send()
          .orElse([=, this](const Error& error) -> Future<Answer> {
            if (!changesFound(error) || !mayComeAgain(*deed)) return Futures::error<Answer>(error);
            // The server itself knows best. What its answer says may be in the record already, so
            // that is looked at once more.
            return Future<Answer>(send()).then(this, [] { player().missedAnswer = true; });
          })
          .orElse([=, find = finderOf(isDone)](const Error& error) -> Result<Answer> {
            if (Ref<ChangeValues> found = find(error)) return answer(found);
            return error;
          })
          .onFailure([=, this](const Error& error) { noteDoubt(deed, isDone, error); });
    };
    if (!player().missedAnswer && !isInDoubt(*deed)) return {attempt(), this};
    return {catchUpFirst().chain(this,
                                 [=, this]() -> Future<Answer> {
                                   Ref<ChangeValues> found = endDoubt(*deed);
                                   return found ? Futures::success<Answer>(answer(found))
                                                : attempt();
                                 }),
            this};
  }
  /// For calls of which the player's record shows too little, but which the server knows when they
  /// come again: `send` is called once more when the answer got lost. It may take what the record
  /// has shown by then, null for the first time.
  template <class Send>
  static auto twice(Send send) {
    auto attempt = [send = std::move(send)](const Ref<ChangeValues>& found) {
      if constexpr (std::is_invocable_v<const Send&, const Ref<ChangeValues>&>) {
        return send(found);
      } else {
        return send();
      }
    };
    using Answer = typename future_detail::Unwrap<decltype(attempt(nullptr))>::Type;
    return attempt(nullptr).orElse([attempt](const Error& error) -> Future<Answer> {
      Ref<ChangeValues> found = changesFound(error);
      return found ? attempt(found) : Futures::error<Answer>(error);
    });
  }
  /// For `IsDone`: the player has more of that item, or fewer of each of these.
  static IsDone hasGot(int itemInfoId);
  static IsDone hasSpent(const std::vector<int>& itemInfoIds);

  /// Null changes nothing.
  static void applyChanges(const Ref<ChangeValues>& changes);

  /// A `QString` that was never given a text goes out as null. This one is "" then.
  static QString orEmpty(const QString& text) { return text.isNull() ? QString("") : text; }
  /// Null for nobody.
  static QString idOf(const Ref<UserData>& user) { return user ? user->id : QString(); }

  /// What each catching up of the player's record has changed, in their order.
  struct Found {
    Ref<ChangeValues> changes;
    double time;
  };
  static PerPlayer<std::vector<Found>>& found();

  bool mayComeAgain(const JsonRpcRequest& request) const override;
  void onSuccess(const JsonRpcRequest& request) override;
  void onFailure(const JsonRpcRequest& request, const Error& error,
                 const std::function<void(const Error&)>& tell) override;

  /// Another player's record has come. Stop here what runs for the one before, such as timers.
  virtual void forgetPlayer() {}
  /// The player's record is being brought up to date. Fetch here what the service remembers beyond
  /// it; nobody hears of the failure that made it necessary before that has come too.
  virtual AnyFuture catchUpToo() { return {}; }

 private:
  /// A call of which nobody knew whether it was done when its caller heard of the failure.
  struct Doubt {
    Ref<JsonRpcRequest> deed;
    IsDone isDone;   // null when the record doesn't show it
    size_t next;     // of what is `found`: the first that shows it
    int callsEnded;  // until then
  };

  /// Fails when the server can't be asked: what was lost would be taken for the next call's doing.
  Future<> catchUpFirst();
  /// Finds what a call has changed, once its answer got lost.
  static std::function<Ref<ChangeValues>(const Error&)> finderOf(const IsDone& isDone);
  void noteDoubt(const Ref<JsonRpcRequest>& deed, const IsDone& isDone, const Error& error);
  bool isInDoubt(const JsonRpcRequest& deed) const;
  /// What it has changed, if it was done after all and the player can't have seen it for long. When
  /// the record doesn't show it, it keeps its key; but what another call may have undone since is
  /// wanted anew.
  Ref<ChangeValues> endDoubt(JsonRpcRequest& deed);

  PerPlayerAndRun<std::vector<Doubt>> doubts_;  // each run loads the record anew
};
