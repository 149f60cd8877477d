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

namespace {

constexpr int Tries = 5;
/// While nothing moves on the line, the tries go out after 4, 12, 28 and 60 seconds.
constexpr int secondsToNext(int triesBefore) {
  return 4 << triesBefore;
}

Error accountLeft() {
  return Error(Error::Kind::Cancelled, QStringLiteral("アカウントが切り替わりました。"));
}

}  // namespace

Ref<FutureCore> QuorbiRpc::start(const Ref<Call>& call) {
  if (!call->request->onlyReads) call->outcome->bind();
  call->accountNumber = quorbi->accountNumber();
  if (const Ref<Person>& user = quorbi->config()->user) call->personId = user->id;
  onStart(*call->request);
  auto* outcome = call->outcome.get();
  send(call).onProgress(outcome, [outcome](double ratio) { outcome->setProgress(ratio); });
  return call->outcome;
}

Future<JsonRpcResponse> QuorbiRpc::send(const Ref<Call>& call) {
  Ref<AppTokens> tokens = quorbi->config()->appTokens;
  if (call->withAuth && !quorbi->isConnected()) {
    auto refused = Futures::error<JsonRpcResponse>(
        JsonRpcError::make(ErrorCode::UNAUTHORIZED, QStringLiteral("ログインしていません。")));
    return refused.onError(this, [=, this](const Error& error) { fail(*call, error); });
  }
  bool isSecret = this->isSecret(*call->request);
  double startTime = Clock::now();
  auto trace = [=, id = call->request->id()](const char* arrow, const QString& text) {
    qDebug().noquote().nospace() << "[" << id << "] " << arrow << " " << text;
  };
  auto traceReply = [=](const QString& text) {
    trace("<==", QStringLiteral("%1 (%2ms)").arg(text).arg(std::lround(Clock::now() - startTime)));
  };
  if (DEBUG_MODE) {
    trace("==>", isSecret ? call->request->toMaskedString() : call->request->toString());
  }

  HttpRequest request = call->request->toUrlRequest(endPoint);
  if (call->withAuth) request.headers.emplace_back("Authorization", "OAuth " + tokens->accessToken);
  if (!call->request->onlyReads) {
    request.headers.emplace_back("Idempotency-Key", call->request->key);
    const int wait = secondsToNext(call->tries++);
    constexpr int LastSilence = 8;  // ends all of them
    request.silence = secondsToNext(Tries - 1) + LastSilence - wait;
    if (call->tries < Tries && mayComeAgain(*call->request)) {
      constexpr int SlowUpload = 16 << 10;  // bytes a second
      sendAgain(call, wait + double(request.body.size()) / SlowUpload);
    }
  }
  for (const auto& header : call->request->requestHeaders()) request.headers.push_back(header);
  ++call->triesUnderWay;
  return exchange(request, call->parser)
      .then(
          this,
          [=, this](const JsonRpcResponse& response) {
            if (DEBUG_MODE) traceReply(isSecret ? "JsonRpcResponse{***}" : response.toString());
            --call->triesUnderWay;
            if (hasLeftAccountOf(*call)) return fail(*call, accountLeft());
            if (!end(*call)) return;
            onSuccess(*call->request);
            call->outcome->complete(response.result);
          },
          [=, this](const Error& error) {
            if (DEBUG_MODE) {
              traceReply(isSecret ? error.toString() : JsonRpcError::toString(error));
            }
            --call->triesUnderWay;
            if (call->hasEnded) return;
            if (hasLeftAccountOf(*call)) return fail(*call, accountLeft());
            recover(call, tokens, error);
          });
}

void QuorbiRpc::recover(const Ref<Call>& call, const Ref<AppTokens>& used, const Error& error) {
  if (JsonRpcError::isAnswerLost(error)) {
    if (call->triesUnderWay > 0) return;  // the answer may still come
    if (!Clock::isRunning(call->nextTry)) return fail(*call, error);
    return sendAgain(call, 1);  // so that a lift without a net is bridged
  }
  Clock::stop(call->nextTry);
  const Ref<AppTokens> held = quorbi->config()->appTokens;
  const Ref<Person> user = quorbi->config()->user;
  bool canRenew = held && call->request->renewsTokens;
  // Others have renewed the tokens while this call was on its way.
  bool hasNewer = call->withAuth && held != used;
  if (call->retryCount-- > 0 && call->accountNumber == quorbi->accountNumber()) {
    switch (error.code) {
      case ErrorCode::INVALID_REFRESH_TOKEN:
      case ErrorCode::UNAUTHORIZED:
        // A late refusal says nothing about tokens that have come since.
        if (held && held == used && call->request->dropsTokens) dropTokens();
        break;
      case ErrorCode::INVALID_ACCESS_TOKEN:
      case ErrorCode::EXPIRED_ACCESS_TOKEN:
        if (!canRenew) break;
        call->tries = 0;
        if (hasNewer) return sendAgain(call);
        quorbi->account->renewTokens(error.code == ErrorCode::EXPIRED_ACCESS_TOKEN)
            .then(
                this, [=, this] { sendAgain(call); },
                [=, this](const Error& refusal) { fail(*call, refusal); });
        return;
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
  fail(*call, error);
}

void QuorbiRpc::sendAgain(const Ref<Call>& call, double seconds) {
  Clock::stop(call->nextTry);
  call->nextTry = Clock::after(this, seconds, [=, this] {
    // The player may have signed out meanwhile, or in as somebody else.
    bool isHere = quorbi->config()->appTokens && call->accountNumber == quorbi->accountNumber();
    isHere ? void(send(call)) : fail(*call, accountLeft());
  });
}

bool QuorbiRpc::end(Call& call) {
  Clock::stop(call.nextTry);
  return !std::exchange(call.hasEnded, true);
}

void QuorbiRpc::fail(Call& call, const Error& error) {
  if (!end(call)) return;
  onFailure(*call.request, error,
            [outcome = call.outcome](const Error& told) { outcome->fail(told); });
}

bool QuorbiRpc::hasLeftAccountOf(const Call& call) const {
  if (!call.withAuth || call.accountNumber == quorbi->accountNumber()) return false;
  // A sign-in may also lead to the account that was there before.
  const Ref<Person>& user = quorbi->config()->user;
  return !user || user->id != call.personId;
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
