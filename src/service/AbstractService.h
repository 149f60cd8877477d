#pragma once

#include "async/Futures.h"
#include "model/player/PerPlayer.h"
#include "model/player/UserData.h"
#include "platform/time/Clock.h"
#include "quorbi/model/JsonRpcError.h"
#include "quorbi/rpc/QuorbiRpc.h"
#include "service/Deeds.h"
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
///       return changeOnce(&UserData::work, "startWork2", job.id)  // [work, changes]
///           .apply([this] { updateWorkEndScheduler(); })
///           .onRefusal<Work>({Errors::WORKING}, [](const Work& work) { player().work = work; });
///     }
///
/// A call that fails, or whose answer has another shape, has no effect. One that was made for an
/// account which the device has left since fails as cancelled.
///
/// **What the line loses.** The server may have carried out a call whose answer got lost. If it
/// knows calls again by their keys (`Versions::doesCallsOnce`), it gets this one again and answers
/// as it did before (`Line`). When none comes for too long, the caller hears of a failure. The
/// player's record is brought up to date before that, or else as soon as the server can be reached.
/// When he tries the same again shortly after, it still has its key, if it was made with `once` or
/// `changeOnce`. These two may reach the server after what he has done since; all others go out in
/// the order in which he chose. `tests/service/EveryCallTest.cpp` has a line for each call that
/// changes something.
///
/// **What others have done.** The record is only read between the player's own deeds (`Deeds`). So
/// no answer brings what it has already, and it takes nothing back that he has just done. When the
/// server's rules refuse a call, it's read as well: he may have done something on another device.
///
/// What a service remembers is a `PerPlayer`, like `shop_` above, so that it goes with the player.
/// What isn't in his record, it also fetches anew in `catchUpToo`.
class AbstractService : public QuorbiRpc, public TamveloService {
 public:
  using Changes = Future<Ref<ChangeValues>>;
  template <class Record>
  using WithChanges = std::tuple<Record, Ref<ChangeValues>>;

  void setServices(Services* services) override;

  /// They go on when the game starts anew.
  static inline PerPlayer<Deeds> deeds;

 protected:
  /// The player's record as it is now. Ask when the answer has come: it may have been loaded anew.
  static UserData& player() { return *UserData::viewer(); }

  /// For an answer that is kept: `ask` asks again when something may be missing there that the
  /// player has done meanwhile.
  template <class Ask,
            class Answer = typename future_detail::Unwrap<std::invoke_result_t<Ask>>::Type>
  RemoteCall<Answer> upToDate(Ask ask) {
    auto take = [=, this, known = UserData::viewer(), steps = deeds->steps(),
                 asked = Clock::now()](const Answer& answer) -> Future<Answer> {
      constexpr double OneTap = 1000;  // may ask for a page, and then for the record
      bool isCurrent = known == UserData::viewer() && deeds->steps() == steps &&
                       known->asked <= asked + OneTap;  // else a later record has come before
      Completer<Answer> taken;
      auto again = [=, this] { return Future<Answer>(upToDate(ask)); };
      // Amid a deed the next one would soon be old too. But that may stay silent for long.
      isCurrent
          ? taken.complete(answer)
          : void(taken.wrap(deeds->pause().within(1).recover(this, [] {}).chain(this, again)));
      return taken.future();
    };
    return {ask().convert(this, take), this};
  }

  /// A call that answers with changes, and does no harm when it comes again. They are applied to
  /// the player's record.
  template <class... Args>
  RemoteCall<Ref<ChangeValues>> change(const QString& method, const Args&... args) {
    return call<Ref<ChangeValues>>(method, args...).apply(applyChanges);
  }
  /// The same for what must not be done twice, since it costs something or gives something.
  template <class... Args>
  RemoteCall<Ref<ChangeValues>> changeOnce(const QString& method, const Args&... args) {
    return once<Ref<ChangeValues>>(method, args...).apply(applyChanges);
  }
  /// For one that answers [record, changes]. The record takes the place of that field of the
  /// player's, and then the changes are applied.
  template <class Record, class... Args>
  RemoteCall<WithChanges<Record>> changeOnce(Record UserData::* field, const Args&... args) {
    auto store = [field](const Record& record, const Ref<ChangeValues>& changes) {
      player().*field = record;
      applyChanges(changes);
    };
    return once<WithChanges<Record>>(args...).apply(store);
  }
  /// For one with another answer.
  template <class Shape, class... Args>
  RemoteCall<ReplyOf<Shape>> once(const QString& method, const Args&... args) {
    auto request = make<JsonRpcRequest>(method, args...);
    return once<Shape>(request, QJsonArray{method, request->params()});
  }
  /// `deed` is what makes it the same when he tries again.
  template <class Shape>
  RemoteCall<ReplyOf<Shape>> once(const Ref<JsonRpcRequest>& request, const QJsonValue& deed) {
    using Answer = ReplyOf<Shape>;
    request->keepsOrder = false;
    bool isTriedAgain = takeUp(*request, deed);
    if (isTriedAgain && deeds->missedAnswer && !mayComeAgain(*request)) {
      // He may have paid for it already, and is to see that first.
      noteDoubt(*request, deed);
      auto refuse = [] { return Futures::error<Answer>(JsonRpcError::requestTimeout(Error())); };
      return {catchUp().chain(this, refuse), this};
    }
    auto outcome = postWithAuth<Shape>(request).onFailure([=, this](const Error& error) {
      if (isTriedAgain || JsonRpcError::isAnswerLost(error)) noteDoubt(*request, deed);
    });
    // The answer may be older than the record, and bring what that has already.
    return isTriedAgain ? outcome.tellAfter([] { return catchUp(); }) : outcome;
  }

  /// Null changes nothing.
  static void applyChanges(const Ref<ChangeValues>& changes);

  /// A `QString` that was never given a text goes out as null. This one is "" then.
  static QString orEmpty(const QString& text) { return text.isNull() ? QString("") : text; }
  /// Null for nobody.
  static QString idOf(const Ref<UserData>& user) { return user ? user->id : QString(); }

  bool mayComeAgain(const JsonRpcRequest& request) const override;
  bool isDeed(const JsonRpcRequest& request) const override { return !request.onlyReads; }
  void onStart(const JsonRpcRequest& request) override;
  void onSuccess(const JsonRpcRequest& request) override;
  void onFailure(const JsonRpcRequest& request, const Error& error,
                 const std::function<void(const Error&)>& tell) override;

  /// Another player's record has come. Stop here what runs for the one before, such as timers.
  virtual void forgetPlayer() {}
  /// The player's record has been brought up to date. Fetch here what the service remembers beyond
  /// it; nobody hears of the failure that made it necessary before that has come too.
  virtual AnyFuture catchUpToo() { return {}; }
  /// How things stand with what this deed begins or ends. When that has become other since he saw
  /// what came of a failed one, he has undone it, and wants it anew.
  virtual QString standing(const QString& /*method*/) const { return {}; }

 private:
  /// A call that may have been carried out, though its caller has heard of a failure.
  struct Doubt {
    QJsonValue deed;
    QString key, method;
    double seen = 0;  // when the record first showed what has come of it, and how things stood
    QString standing = {};
  };

  static Future<> catchUp();
  /// Gives it the key that it had when it failed just before. False when it's another one.
  bool takeUp(JsonRpcRequest& request, const QJsonValue& deed);
  void noteDoubt(const JsonRpcRequest& request, const QJsonValue& deed);
  void see(Doubt& doubt) const;

  PerPlayerAndRun<std::vector<Doubt>> doubts_;  // each run loads the record anew
};
