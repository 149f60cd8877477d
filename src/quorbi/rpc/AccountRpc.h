#pragma once

#include "quorbi/model/AppTokens.h"
#include "quorbi/model/AuthProvider.h"
#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's account service: makes accounts, gives out and renews their tokens, and signs in.
/// `Quorbi` has the operations that the game's screens use.
class AccountRpc : public QuorbiRpc {
 public:
  QString name() const override { return "account"; }

  /// The tokens of a new account.
  Future<Ref<AppTokens>> publishTokens(const QString& appId);
  /// New tokens make the old ones worthless. So all who ask with the same token share one request
  /// as long as it is under way.
  Future<Ref<AppTokens>> refreshAppTokens(const QString& refreshToken);
  Future<Ref<AppTokens>> getAppTokens(const QString& authToken);

  /// Gets new tokens in place of those that the device holds, and stores them. Whoever asks while
  /// that is under way waits for the same ones, whatever was wrong with his.
  Future<> renewTokens(bool haveExpired);
  /// Completes as soon as no renewal is under way.
  Future<> afterRenewal();

  /// These two may be refused without harm to the tokens that the device holds: for an account that
  /// isn't linked to anything, they are the only key.
  Future<> signInWithApple(const QString& authToken, const QString& idToken, bool isNew);
  Future<> loginWithMailPasswordCredentials(const QString& authToken, const QString& email,
                                            const QString& password);

  Future<std::vector<AuthProvider>> listAuthProviders(const QString& authToken);
  /// An address of the platform's web site that signs the player in, once.
  Future<QString> publishOnetimeLoginUrl();
  Future<> disconnect(const QString& provider);

  Future<> sendAuthMail(const QString& authToken, const QString& displayName, const QString& email,
                        const QString& password);
  Future<QString> getAuthUrl(const QString& authToken, const QString& authProvider);

 protected:
  bool mayComeAgain(const JsonRpcRequest& request) const override {
    return request.method() == "disconnect";
  }
  bool isSecret(const JsonRpcRequest&) const override { return true; }

 private:
  Future<Ref<AppTokens>> renew(const Ref<JsonRpcRequest>& request, const QString& token);

  std::map<QString, Future<Ref<AppTokens>>> renewals_;  // under way, by the token that asks
  Future<> renewal_;
};
