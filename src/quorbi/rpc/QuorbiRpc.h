#pragma once

#include "quorbi/rpc/JsonRpc.h"
#include "quorbi/rpc/RemoteCall.h"

struct AppTokens;
class Quorbi;

/// The base of every remote service, the game's and the platform's. It signs calls with the
/// player's access token. When a call fails because the tokens are no longer good, it gets new ones
/// and sends the call again, at most twice. A call never passes from one account to another: when
/// the device has left the one for which it was made, it fails as cancelled.
///
///     Future<Ref<Shop>> ShopService::getShop() { return ask<Ref<Shop>>("getShop"); }
///
/// The player's deeds go out in their order, so that an earlier choice can't undo a later one,
/// unless that doesn't matter to them (`keepsOrder`). When one gets no answer, it's sent again by
/// the rule of `Line`, and its caller notices nothing but the wait.
///
/// What a call changes can't be taken back, so its future is binding: no time limit ends the wait
/// for it, and only the call's own end does. Calls that only read are made with `ask`, and may be
/// given up at any time.
///
/// `ReplyParser.h` lists the shapes that an answer may have, and `RemoteCall` takes its effects.
class QuorbiRpc : public JsonRpc {
 public:
  /// Writes every call and reply to the log, without secrets.
  static inline bool DEBUG_MODE = false;

  /// The last part of the service's address.
  virtual QString name() const { return {}; }

  /// Whether its address lies among the server's plain resources.
  virtual bool isResource() const { return false; }

  /// The usual call, with its arguments in their order.
  template <class Shape = void, class... Args>
  RemoteCall<ReplyOf<Shape>> call(const QString& method, const Args&... args) {
    return postWithAuth<Shape>(make<JsonRpcRequest>(method, args...));
  }
  /// The same for a call that only reads.
  template <class Shape, class... Args>
  RemoteCall<ReplyOf<Shape>> ask(const QString& method, const Args&... args) {
    return postWithAuth<Shape>(JsonRpcRequest::reading(method, args...));
  }
  /// A call that needs no login.
  template <class Shape = void>
  RemoteCall<ReplyOf<Shape>> post(const Ref<JsonRpcRequest>& request) {
    return postWithAuth<Shape>(request, false);
  }
  template <class Shape = void>
  RemoteCall<ReplyOf<Shape>> postWithAuth(const Ref<JsonRpcRequest>& request, bool withAuth = true,
                                          int retryCount = 2) {
    return {Future<ReplyOf<Shape>>(start({request, readReply<Shape>, withAuth, retryCount})), this};
  }

  /// Set once, by `Quorbi::wire`.
  Quorbi* quorbi = nullptr;

 protected:
  /// Whether arguments and result hold what no log may show: tokens, passwords, one-time addresses.
  /// What stands under a key that names a secret is masked anyway.
  virtual bool isSecret(const JsonRpcRequest& /*request*/) const { return false; }
  /// Whether it does no harm when the server gets the call once more, or knows it by its key.
  virtual bool mayComeAgain(const JsonRpcRequest& /*request*/) const { return false; }
  /// Whether it's one of the player's deeds, to which the rule of `Line` applies.
  virtual bool isDeed(const JsonRpcRequest& request) const {
    return !request.onlyReads && mayComeAgain(request);
  }
  /// A new call is made. It ends with one of the next two, however often it's sent.
  virtual void onStart(const JsonRpcRequest& /*request*/) {}
  /// The answer has come, and its caller hears of it next.
  virtual void onSuccess(const JsonRpcRequest& /*request*/) {}
  /// The call has failed, and its caller hears of it when `tell` is called, once.
  virtual void onFailure(const JsonRpcRequest& /*request*/, const Error& error,
                         const std::function<void(const Error&)>& tell) {
    tell(error);
  }

 private:
  struct Call {
    Ref<JsonRpcRequest> request;
    ReplyParser parser;
    bool withAuth;
    int retryCount;    // after new tokens
    size_t tries = 0;  // that no answer has ended
    Ref<FutureCore> outcome = {};
    Completer<> end = {};  // the next one waits for this, not for what its caller is told
    int accountNumber = 0;
    QString personId = {};
  };

  Ref<FutureCore> start(Call call);
  void send(const Call& call);
  /// `used` are the tokens that the device held when the call was sent.
  void recover(Call call, const Ref<AppTokens>& used, const Error& error);
  void sendAgain(const Call& call, const Error& error);
  void fail(const Call& call, const Error& error);
  bool hasLeftAccountOf(const Call& call) const;
  void dropTokens();
  void unlink(QString& socialId);
};
