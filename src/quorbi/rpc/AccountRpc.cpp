#include "quorbi/rpc/AccountRpc.h"

namespace {

std::any readNewAccount(const RawReply& reply) {
  std::any tokens = readObject<Ref<AppTokens>>(reply);
  if (std::any_cast<const Ref<AppTokens>&>(tokens)->authToken.isEmpty()) {
    throw WrongType("the new account has no auth token");
  }
  return tokens;
}

template <class... Args>
Ref<JsonRpcRequest> signIn(const QString& method, const Args&... args) {
  auto request = make<JsonRpcRequest>(method, args...);
  request->dropsTokens = false;
  return request;
}

}  // namespace

Future<Ref<AppTokens>> AccountRpc::publishTokens(const QString& appId) {
  return post<Ref<AppTokens>>(make<JsonRpcRequest>("publishTokens", appId), readNewAccount);
}

Future<Ref<AppTokens>> AccountRpc::refreshAppTokens(const QString& refreshToken) {
  return renew(make<JsonRpcRequest>("refreshAppTokens", refreshToken), refreshToken);
}

Future<Ref<AppTokens>> AccountRpc::getAppTokens(const QString& authToken) {
  return renew(signIn("getAppTokens", authToken), authToken);
}

Future<Ref<AppTokens>> AccountRpc::renew(const Ref<JsonRpcRequest>& request, const QString& token) {
  if (auto known = renewals_.find(token); known != renewals_.end()) return known->second;
  // It would wait for itself.
  request->renewsTokens = false;
  auto renewal = post<Ref<AppTokens>>(request);
  renewals_[token] = renewal;
  auto forget = [=, this] { renewals_.erase(token); };
  return renewal.then(this, forget, forget);
}

Future<> AccountRpc::signInWithApple(const QString& authToken, const QString& idToken, bool isNew) {
  return post<void>(signIn("signInWithApple", authToken, idToken, isNew));
}

Future<> AccountRpc::loginWithMailPasswordCredentials(const QString& authToken,
                                                      const QString& email,
                                                      const QString& password) {
  return post<void>(signIn("loginWithMailPasswordCredentials", authToken, email, password));
}

Future<std::vector<AuthProvider>> AccountRpc::listAuthProviders(const QString& authToken) {
  return post<std::vector<AuthProvider>>(make<JsonRpcRequest>("listAuthProviders", authToken));
}

Future<QString> AccountRpc::publishOnetimeLoginUrl() {
  return call<QString>("publishOnetimeLoginUrl");
}

Future<> AccountRpc::disconnect(const QString& provider) {
  return call<void>("disconnect", provider);
}

Future<> AccountRpc::sendAuthMail(const QString& authToken, const QString& displayName,
                                  const QString& email, const QString& password) {
  return post<void>(signIn("sendAuthMail", authToken, displayName, email, password));
}

Future<QJsonValue> AccountRpc::getAuthUrl(const QString& authToken, const QString& authProvider) {
  return post(make<JsonRpcRequest>("getAuthUrl", authToken, authProvider));
}
