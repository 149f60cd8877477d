/*
 * Sends the account service's calls and keeps the renewal of tokens to one at a time.
 * `renewTokens` asks with the held auth token or refresh token, by way of `renew`, which shares
 * one request per token through `renewals_`. What comes back goes into the config and is saved
 * before the shared `renewal_` completes, so those who waited find the new tokens in place.
 */
#include "quorbi/rpc/AccountRpc.h"

#include "async/Futures.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/JsonRpcError.h"
#include "quorbi/model/QuorbiConfig.h"

namespace {

// With `dropsTokens` off, a refusal doesn't cost the device the tokens that it holds.
template <class... Args>
Ref<JsonRpcRequest> signIn(const QString& method, const Args&... args) {
  auto request = make<JsonRpcRequest>(method, args...);
  request->dropsTokens = false;
  return request;
}

}  // namespace

Future<Ref<AppTokens>> AccountRpc::publishTokens(const QString& appId) {
  return post<Ref<AppTokens>>(make<JsonRpcRequest>("publishTokens", appId))
      .apply([](const Ref<AppTokens>& tokens) {
        // `tokens` isn't null here: the shape lacks `OrNull`, so a null answer has already failed
        // the call.
        if (!tokens->authToken.isEmpty()) return Futures::success(tokens);
        return Futures::error<Ref<AppTokens>>(
            JsonRpcError::internalError("the new account has no auth token"));
      });
}

Future<> AccountRpc::renewTokens(bool haveExpired) {
  if (renewal_) return renewal_;
  Completer<> renewed;
  // Set before anything is sent, so that whoever asks from now on joins this renewal.
  renewal_ = renewed.future();
  auto take = [=, this, account = quorbi->accountNumber()](const Ref<AppTokens>& tokens) {
    QuorbiConfig& config = *quorbi->config();
    // A null answer, or one for an account that the device has left meanwhile, stores nothing, yet
    // the renewal still completes.
    if (tokens && config.appTokens && account == quorbi->accountNumber()) {
      config.setTokens(tokens);
      config.save();
    }
    // Cleared before completing, so that a listener who asks again starts a new renewal and
    // doesn't get the finished one.
    renewal_ = {};
    renewed.complete();
  };
  auto fail = [=, this](const Error& error) {
    renewal_ = {};
    renewed.completeError(error);
  };
  // Also the error handler of the try with the auth token: when that fails, the refresh token gets
  // its turn. The first error is passed on only if the tokens are gone by then.
  auto refresh = [=, this](const Error& error = Error()) {
    const Ref<AppTokens>& held = quorbi->config()->appTokens;
    if (!held) return fail(error);
    refreshAppTokens(held->refreshToken).then(this, take, fail);
  };
  if (haveExpired) {
    refresh();
  } else {
    // The caller must hold tokens when he passes false for `haveExpired`.
    getAppTokens(quorbi->config()->appTokens->authToken).then(this, take, refresh);
  }
  return renewed.future();
}

Future<> AccountRpc::afterRenewal() {
  // A failed renewal counts as over too, so those who wait go on either way.
  return renewal_ ? renewal_.recover(this, [] {}) : Futures::success();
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
  Future<Ref<AppTokens>> renewal = post<OrNull<Ref<AppTokens>>>(request);
  renewals_[token] = renewal;
  auto forget = [=, this] { renewals_.erase(token); };
  // The entry goes on success and failure alike, so a later call with the same token sends a new
  // request.
  return renewal.then(this, forget, forget);
}

Future<> AccountRpc::signInWithApple(const QString& authToken, const QString& idToken, bool isNew) {
  return post(signIn("signInWithApple", authToken, idToken, isNew));
}

Future<> AccountRpc::loginWithMailPasswordCredentials(const QString& authToken,
                                                      const QString& email,
                                                      const QString& password) {
  return post(signIn("loginWithMailPasswordCredentials", authToken, email, password));
}

Future<std::vector<AuthProvider>> AccountRpc::listAuthProviders(const QString& authToken) {
  return post<std::vector<AuthProvider>>(JsonRpcRequest::reading("listAuthProviders", authToken));
}

Future<QString> AccountRpc::publishOnetimeLoginUrl() {
  return call<QString>("publishOnetimeLoginUrl");
}

Future<> AccountRpc::disconnect(const QString& provider) {
  return call("disconnect", provider);
}

Future<> AccountRpc::sendAuthMail(const QString& authToken, const QString& displayName,
                                  const QString& email, const QString& password) {
  return post(signIn("sendAuthMail", authToken, displayName, email, password));
}

Future<QString> AccountRpc::getAuthUrl(const QString& authToken, const QString& authProvider) {
  return post<QString>(JsonRpcRequest::reading("getAuthUrl", authToken, authProvider));
}
