/*
 * Carries a call from its start to its outcome. A deed first waits for its turn, then the call is
 * signed and sent, and a failure leads to new tokens, another sending or the end. The Call is
 * copied from step to step, but its outcome and end are shared, so all copies settle the same
 * ones. After each wait the account is compared again, so a signed call made for one player brings
 * nothing to another.
 */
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

Error accountLeft() {
  return Error(Error::Kind::Cancelled, QStringLiteral("アカウントが切り替わりました。"));
}

}  // namespace

Ref<FutureCore> QuorbiRpc::start(Call call) {
  // When the turn isn't pending, go runs before this returns, so the outcome, the account and the
  // person must be filled in by then.
  call.outcome = make<FutureCore>();
  if (!call.request->onlyReads) call.outcome->bind();
  call.accountNumber = quorbi->accountNumber();
  if (const Ref<Person>& user = quorbi->config()->user) call.personId = user->id;
  onStart(*call.request);
  const bool isDeed = this->isDeed(*call.request);
  AnyFuture turn;
  if (isDeed) {
    turn = quorbi->line.queue(call.end.future(), call.accountNumber, call.request->keepsOrder);
  }
  auto go = [=, this]() mutable {
    if (hasLeftAccountOf(call)) return fail(call, accountLeft());
    if (isDeed) call.tries = quorbi->line.firstTry();
    // What isn't sent again may stay silent for a minute, and the next one needn't wait for that.
    if (isDeed && !mayComeAgain(*call.request)) {
      Clock::after(this, Line::silence(0), [this, end = call.end] {
        // This only lets the next deed go. The outcome stays open until the answer or the failure
        // comes.
        if (quorbi->line.isGood()) end.complete();
      });
    }
    send(call);
  };
  auto goWithoutIt = [=, this](const Error& error) mutable {
    if (quorbi->line.isDown() && !hasLeftAccountOf(call)) return fail(call, error);
    // What has only waited for room finds out at once whether the server is back.
    call.request->keepsOrder ? void(quorbi->line.pauseAfterFailure().then(this, go)) : go();
  };
  turn.isPending() ? void(turn.then(this, go, goWithoutIt)) : go();
  return call.outcome;
}

void QuorbiRpc::send(const Call& call) {
  // Kept as they are at sending, so that recover can tell whether others have replaced them
  // meanwhile.
  Ref<AppTokens> tokens = quorbi->config()->appTokens;
  if (call.withAuth && !quorbi->isConnected()) {
    // This goes to fail and not to recover, since nothing was sent that new tokens could help.
    auto refused = Futures::error<JsonRpcResponse>(
        JsonRpcError::make(ErrorCode::UNAUTHORIZED, QStringLiteral("ログインしていません。")));
    return void(refused.onError(this, [=, this](const Error& error) { fail(call, error); }));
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
  if (!call.request->onlyReads) {
    // The key belongs to the request and stays the same at each sending, so the server can know a
    // repetition by it.
    request.headers.emplace_back("Idempotency-Key", call.request->key);
    if (mayComeAgain(*call.request)) request.silence = Line::silence(call.tries);
  }
  for (const auto& header : call.request->requestHeaders()) request.headers.push_back(header);
  exchange(request, call.parser)
      .onProgress(call.outcome.get(), &FutureCore::setProgress)
      .then(
          this,
          [=, this](const JsonRpcResponse& response) {
            if (DEBUG_MODE) traceReply(isSecret ? "JsonRpcResponse{***}" : response.toString());
            // Noted before the account is checked: an answer shows that the server is there,
            // whoever it was for.
            quorbi->line.noteAnswer();
            if (hasLeftAccountOf(call)) return fail(call, accountLeft());
            onSuccess(*call.request);
            call.outcome->complete(response.result);
            call.end.complete();
          },
          [=, this](const Error& error) {
            if (DEBUG_MODE) {
              traceReply(isSecret ? error.toString() : JsonRpcError::toString(error));
            }
            if (hasLeftAccountOf(call)) return fail(call, accountLeft());
            recover(call, tokens, error);
          });
}

// Lost answers and refusals are counted apart: the former raise tries, which Line judges, the
// latter use up retryCount. With retryCount 2, two refusals for expired tokens each lead to
// another sending, and a third finds 0 and fails. The call is taken by value, so the changed
// counts travel with the copy that is sent again.
void QuorbiRpc::recover(Call call, const Ref<AppTokens>& used, const Error& error) {
  if (JsonRpcError::isAnswerLost(error)) {
    if (!isDeed(*call.request)) return fail(call, error);
    if (!mayComeAgain(*call.request) || quorbi->line.areEnough(++call.tries)) {
      quorbi->line.noteGivenUp();
      return fail(call, error);
    }
    // The end isn't settled during the pause, so what waits for it goes on waiting.
    return void(Clock::after(this, Line::pause(call.tries), [=, this] { sendAgain(call, error); }));
  }
  quorbi->line.noteAnswer();
  const Ref<AppTokens> held = quorbi->config()->appTokens;
  const Ref<Person> user = quorbi->config()->user;
  bool canRenew = held && call.request->renewsTokens;
  // Others have renewed the tokens while this call was on its way.
  bool hasNewer = call.withAuth && held != used;
  // This is stricter than hasLeftAccountOf: after a new sign-in, even of the same person, a late
  // refusal neither renews tokens nor unlinks anything.
  if (call.retryCount-- > 0 && call.accountNumber == quorbi->accountNumber()) {
    switch (error.code) {
      case ErrorCode::INVALID_REFRESH_TOKEN:
      case ErrorCode::UNAUTHORIZED:
        // A late refusal says nothing about tokens that have come since.
        if (held && held == used && call.request->dropsTokens) dropTokens();
        break;
      case ErrorCode::INVALID_ACCESS_TOKEN:
      case ErrorCode::EXPIRED_ACCESS_TOKEN:
        if (!canRenew) break;
        // Newer tokens are there already, so the call goes out with them and saves a renewal.
        if (hasNewer) return sendAgain(call, error);
        quorbi->account->renewTokens(error.code == ErrorCode::EXPIRED_ACCESS_TOKEN)
            .then(
                this, [=, this] { sendAgain(call, error); },
                [=, this](const Error& refusal) { fail(call, refusal); });
        // The renewal's own steps finish the call. Going on to the fail below would end it before
        // it's sent again.
        return;
      case ErrorCode::INVALID_MIXI_AUTH:
        // The id is cleared by reference in the stored user. The caller still gets the error, as
        // the call isn't repeated.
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
  fail(call, error);
}

void QuorbiRpc::sendAgain(const Call& call, const Error& error) {
  // The player may have signed out meanwhile, or in as somebody else.
  if (!quorbi->config()->appTokens || call.accountNumber != quorbi->accountNumber()) {
    // If the same person has signed in again, the account wasn't left, so the caller gets the
    // original error and not the cancellation.
    return fail(call, hasLeftAccountOf(call) ? accountLeft() : error);
  }
  send(call);
}

void QuorbiRpc::fail(const Call& call, const Error& error) {
  // First, since a caller who tries again as soon as he's told would fail with this one.
  call.end.completeError(error);
  // The outcome is captured by itself, so a service may keep this function and tell the caller
  // later.
  onFailure(*call.request, error,
            [outcome = call.outcome](const Error& told) { outcome->fail(told); });
}

// Suppose a signed call was made under number 3 for person "a". Number 4 with "a" doesn't count as
// leaving, but number 4 with "b" or with nobody does.
bool QuorbiRpc::hasLeftAccountOf(const Call& call) const {
  if (!call.withAuth || call.accountNumber == quorbi->accountNumber()) return false;
  // A sign-in may also lead to the account that was there before.
  const Ref<Person>& user = quorbi->config()->user;
  return !user || user->id != call.personId;
}

void QuorbiRpc::dropTokens() {
  // Tokens are removed and saved before the signal, so its listeners find the device already
  // without them.
  quorbi->config()->loseTokens();
  quorbi->config()->save();
  quorbi->sigInvalidLogin.dispatch();
}

void QuorbiRpc::unlink(QString& socialId) {
  socialId.clear();
  quorbi->config()->save();
}
