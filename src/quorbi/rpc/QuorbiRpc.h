#pragma once

#include "quorbi/rpc/JsonRpc.h"

struct AppTokens;
class Quorbi;

/// The base of every remote service, the game's and the platform's. It signs calls with the
/// player's access token. When a call fails because the tokens are no longer good, it gets new ones
/// and sends the call again, at most twice.
///
///     Future<Ref<Shop>> ShopService::getShop() { return call<Ref<Shop>>("getShop"); }
///
/// `T` is what the call brings, see `readReply`.
class QuorbiRpc : public JsonRpc {
 public:
  /// Writes every call and reply to the log, without secrets.
  static inline bool DEBUG_MODE = false;

  /// The last part of the service's address.
  virtual QString name() const { return {}; }

  /// The usual call, with its arguments in their order.
  template <class T = QJsonValue, class... Args>
  Future<T> call(const QString& method, const Args&... args) {
    return postWithAuth<T>(make<JsonRpcRequest>(method, args...));
  }
  /// A call that needs no login.
  template <class T = QJsonValue>
  Future<T> post(const Ref<JsonRpcRequest>& request, ReplyParser parser = readReply<T>) {
    return postWithAuth<T>(request, parser, false);
  }
  template <class T = QJsonValue>
  Future<T> postWithAuth(const Ref<JsonRpcRequest>& request, ReplyParser parser = readReply<T>,
                         bool withAuth = true, int retryCount = 2) {
    return Future<T>(start(
        {.request = request, .parser = parser, .withAuth = withAuth, .retryCount = retryCount}));
  }

  /// Set once, by `Quorbi::wire`.
  Quorbi* quorbi = nullptr;

 protected:
  /// Whether arguments and result hold what no log may show: tokens, passwords, one-time addresses.
  virtual bool isSecret(const JsonRpcRequest& /*request*/) const { return false; }

 private:
  struct Call {
    Ref<JsonRpcRequest> request;
    ReplyParser parser;
    bool withAuth;
    int retryCount;
    Ref<FutureCore> outcome = {};
  };

  Ref<FutureCore> start(Call call);
  Future<JsonRpcResponse> send(const Call& call);
  /// `used` are the tokens that the device held when the call was sent.
  void recover(const Call& call, const Ref<AppTokens>& used, const Error& error);
  void refresh(const Call& call, const Error& error);
  void sendAgain(Call call, const Ref<AppTokens>& old, const Ref<AppTokens>& tokens,
                 const Error& error);
  void dropTokens();
  void unlink(QString& socialId);
};
