#include "quorbi/rpc/QuorbiRpc.h"

#include <QDebug>

#include "async/Futures.h"
#include "platform/time/Clock.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/ErrorCode.h"
#include "quorbi/model/JsonRpcError.h"
#include "quorbi/model/Person.h"
#include "quorbi/model/QuorbiConfig.h"
#include "quorbi/rpc/AccountRpc.h"

Ref<FutureCore> QuorbiRpc::start(Call call) {
  call.outcome = make<FutureCore>();
  auto* outcome = call.outcome.get();
  send(call).onProgress(outcome, [outcome](double ratio) { outcome->setProgress(ratio); });
  return call.outcome;
}

Future<JsonRpcResponse> QuorbiRpc::send(const Call& call) {
  Ref<AppTokens> tokens = quorbi->config()->appTokens;
  if (call.withAuth && !quorbi->isConnected()) {
    auto refused = Futures::error<JsonRpcResponse>(
        JsonRpcError::make(ErrorCode::UNAUTHORIZED, QStringLiteral("ログインしていません。")));
    return refused.onError(this, [call](const Error& error) { call.outcome->fail(error); });
  }
  bool isSecret = this->isSecret(*call.request);
  double startTime = Clock::now();
  auto trace = [=, id = call.request->id()](const char* arrow, const QString& text) {
    qDebug().noquote().nospace() << "[" << id << "] " << arrow << " " << text;
  };
  auto traceReply = [=](const QString& text) {
    trace("<==", QStringLiteral("%1 (%2ms)").arg(text).arg(std::lround(Clock::now() - startTime)));
  };
  if (DEBUG_MODE) {
    trace("==>", isSecret ? call.request->toMaskedString() : call.request->toString());
  }

  HttpRequest request = call.request->toUrlRequest(endPoint);
  if (call.withAuth) request.headers.emplace_back("Authorization", "OAuth " + tokens->accessToken);
  for (const auto& header : call.request->requestHeaders()) request.headers.push_back(header);
  return exchange(request, call.parser)
      .then(
          this,
          [=](const JsonRpcResponse& response) {
            if (DEBUG_MODE) traceReply(isSecret ? "JsonRpcResponse{***}" : response.toString());
            call.outcome->complete(response.result);
          },
          [=, this](const Error& error) {
            if (DEBUG_MODE) {
              traceReply(isSecret ? error.toString() : JsonRpcError::toString(error));
            }
            recover(call, tokens, error);
          });
}

void QuorbiRpc::recover(const Call& call, const Ref<AppTokens>& used, const Error& error) {
  const Ref<AppTokens> held = quorbi->config()->appTokens;
  const Ref<Person> user = quorbi->config()->user;
  bool canRenew = held && call.request->renewsTokens;
  // Others have renewed the tokens while this call was on its way.
  bool hasNewer = call.withAuth && held != used;
  if (call.retryCount > 0) {
    switch (error.code) {
      case ErrorCode::INVALID_REFRESH_TOKEN:
      case ErrorCode::UNAUTHORIZED:
        // A late refusal says nothing about tokens that have come since.
        if (held && held == used && call.request->dropsTokens) dropTokens();
        break;
      case ErrorCode::INVALID_ACCESS_TOKEN:
        if (!canRenew) break;
        if (hasNewer) return sendAgain(call, held, nullptr, error);
        quorbi->account->getAppTokens(held->authToken)
            .then(
                this, [=, this](const Ref<AppTokens>& got) { sendAgain(call, held, got, error); },
                [=, this] { refresh(call, error); });
        return;
      case ErrorCode::EXPIRED_ACCESS_TOKEN:
        if (!canRenew) break;
        if (hasNewer) return sendAgain(call, held, nullptr, error);
        return refresh(call, error);
      case ErrorCode::INVALID_MIXI_AUTH:
        if (user) unlink(user->mixiId);
        break;
      case ErrorCode::INVALID_TWITTER_AUTH:
        if (user) unlink(user->twitterId);
        break;
      case ErrorCode::INVALID_FACEBOOK_AUTH:
        if (user) unlink(user->facebookId);
        break;
      default:
        break;
    }
  }
  call.outcome->fail(error);
}

void QuorbiRpc::refresh(const Call& call, const Error& error) {
  Ref<AppTokens> held = quorbi->config()->appTokens;
  if (!held) return call.outcome->fail(error);
  quorbi->account->refreshAppTokens(held->refreshToken)
      .then(
          this, [=, this](const Ref<AppTokens>& got) { sendAgain(call, held, got, error); },
          [=](const Error& refusal) { call.outcome->fail(refusal); });
}

void QuorbiRpc::sendAgain(Call call, const Ref<AppTokens>& old, const Ref<AppTokens>& tokens,
                          const Error& error) {
  QuorbiConfig& config = *quorbi->config();
  // The player may have signed out meanwhile.
  if (!config.appTokens) return call.outcome->fail(error);
  // Of several calls that waited for the same tokens, the first stores them.
  if (tokens && config.appTokens == old) {
    config.setTokens(tokens);
    config.save();
  }
  --call.retryCount;
  send(call);
}

void QuorbiRpc::dropTokens() {
  quorbi->config()->loseTokens();
  quorbi->config()->save();
  quorbi->sigInvalidLogin.dispatch();
}

void QuorbiRpc::unlink(QString& socialId) {
  socialId.clear();
  quorbi->config()->save();
}
