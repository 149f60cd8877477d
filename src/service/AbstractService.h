#pragma once

#include "model/player/PerPlayer.h"
#include "model/player/UserData.h"
#include "quorbi/rpc/QuorbiRpc.h"
#include "service/Services.h"
#include "service/TamveloService.h"

/// The base of the game's services. Each gives the last part of its address as its `name`, and has
/// one function for each call. A call that changes values is one line:
///
///     Changes SlotService::play() { return change("play"); }
///
/// Any other names the shape of its answer (`ReplyParser.h`), then what follows from it
/// (`RemoteCall`):
///
///     Future<Ref<Shop>> ShopService::getShop() {
///       return ask<Ref<Shop>>("getShop").apply([this](const Ref<Shop>& shop) { *shop_ = shop; });
///     }
///     Future<WithChanges<Work>> WorkService::startWork(const WorkInfo& job) {
///       return change(&UserData::work, "startWork2", job.id)  // answers [work, changes]
///           .apply([this] { updateWorkEndScheduler(); })
///           .onRefusal<Work>({Errors::WORKING}, [](const Work& work) { player().work = work; });
///     }
///
/// A call that fails, or whose answer has another shape, has no effect. One that is answered after
/// its caller has given up has all of it. One that was made for an account which the device has
/// left since fails as cancelled.
///
/// What a service remembers is a `PerPlayer`, like `shop_` above, so that it goes with the player.
class AbstractService : public QuorbiRpc, public TamveloService {
 public:
  using Changes = Future<Ref<ChangeValues>>;
  template <class Record>
  using WithChanges = std::tuple<Record, Ref<ChangeValues>>;

  void setServices(Services* services) override;

 protected:
  /// The player's record as it is now. Ask when the answer has come: it may have been loaded anew.
  static UserData& player() { return *UserData::viewer(); }

  /// A call that answers with changes. They are applied to the player's record.
  template <class... Args>
  RemoteCall<Ref<ChangeValues>> change(const QString& method, const Args&... args) {
    return call<Ref<ChangeValues>>(method, args...).apply(applyChanges);
  }
  /// A call that answers [record, changes]. The record takes the place of that field of the
  /// player's, and then the changes are applied. For another order, `call<WithChanges<Record>>` and
  /// `apply`.
  template <class Record, class... Args>
  RemoteCall<WithChanges<Record>> change(Record UserData::* field, const QString& method,
                                         const Args&... args) {
    return call<WithChanges<Record>>(method, args...)
        .apply([field](const Record& record, const Ref<ChangeValues>& changes) {
          player().*field = record;
          applyChanges(changes);
        });
  }
  /// Null changes nothing.
  static void applyChanges(const Ref<ChangeValues>& changes);

  /// A `QString` that was never given a text goes out as null. This one is "" then.
  static QString orEmpty(const QString& text) { return text.isNull() ? QString("") : text; }
  /// Null for nobody.
  static QString idOf(const Ref<UserData>& user) { return user ? user->id : QString(); }

  /// The server may have carried out the call.
  static bool isAnswerLost(const Error& error);
  /// Also notes when an answer gets lost.
  Future<JsonRpcResponse> exchange(const HttpRequest& request, ReplyParser parser) override;

  /// Another player's record has come. Stop here what runs for the one before, such as timers.
  virtual void forgetPlayer() {}
};
