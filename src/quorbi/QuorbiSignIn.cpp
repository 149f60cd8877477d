// Signing in, and linking the account to others.
#include <QUrl>

#include "async/Futures.h"
#include "platform/device/AppleSignIn.h"
#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/ErrorCode.h"
#include "quorbi/model/JsonRpcError.h"
#include "quorbi/model/QuorbiConfig.h"
#include "quorbi/rpc/AccountRpc.h"
#include "quorbi/rpc/PeopleRpc.h"
#include "zel/util/Notice.h"

namespace {

// A provider that isn't named here counts as not linked.
bool isLinked(const Person& person, const QString& provider) {
  if (provider == "twitter") return person.twitterLogin();
  if (provider == "mixi") return person.mixiLogin();
  if (provider == "facebook") return person.facebookLogin();
  if (provider == "apple") return person.appleLogin();
  return provider == "email" && person.emailLogin();
}

Error linkFailed(const QString& provider) {
  return JsonRpcError::make(
      ErrorCode::UNAUTHORIZED,
      provider == "email"
          ? QStringLiteral("くおるびユーザー登録後に確認メールのURLをクリックしてください")
          : provider + QStringLiteral("ログインに失敗しました"));
}

/// There may be no browser, or no such page. What it would have been opened for hasn't begun.
Error pageNotOpened() {
  return JsonRpcError::make(ErrorCode::UNAUTHORIZED, QStringLiteral("ページを開けませんでした"));
}

// A missing account is recognized by this text in the error's data. `connectKnown` gives up the
// stored tokens on the strength of it, so other errors must not match.
bool isGone(const Error& error) {
  return error.data.isText() && error.data.toText().contains("No entity");
}

/// Whether a later try may bring another answer.
bool mayPass(const Error& error) {
  // Negative codes and timeouts count as passing, unless the server has said that the account is
  // gone. `recoverAccount` keeps the old login for such errors, and the sign-ins leave the account
  // in doubt.
  return (error.code < 0 || error.code == JsonRpcError::REQUEST_TIMEOUT) && !isGone(error);
}

QString withContinuation(const QString& url, const QString& continueUrl) {
  if (continueUrl.isEmpty()) return url;
  // The continuation is encoded whole, so that its own query stays part of it: "/a?b=1" becomes
  // "?continue=%2Fa%3Fb%3D1".
  return url + "?continue=" + QUrl::toPercentEncoding(continueUrl);
}

void tellAccountLost(const Ref<Person>& lost) {
  auto message =
      QStringLiteral("前回のアカウントにログインできなかったため、新しいアカウントではじめます。");
  if (lost) {
    message += QStringLiteral(
                   "前回の続きから遊びたい場合は、以下の情報をお問合せください。\nくおるびID:") +
               lost->id;
  }
  Notice::alert(QStringLiteral("お知らせ"), message);
}

}  // namespace

Future<Ref<Person>> Quorbi::readSelf() {
  // The account's number is noted when the call is sent. If it was 3 then and `disconnect` has
  // made it 4, the answer still goes to the caller but isn't stored.
  return people->getSelf().chain(this, [this, account = accountNumber_](const Ref<Person>& person) {
    // A late answer may be about an account that the device has left.
    if (account == accountNumber_) {
      config_->user = person;
      config_->save();
    }
    return person;
  });
}

Future<Ref<AppTokens>> Quorbi::withTokens() {
  if (config_->appTokens) return Futures::success(config_->appTokens);
  return openAccount().chain(this, [this] { return config_->appTokens; });
}

Future<Ref<Person>> Quorbi::connect(bool forceRefresh) {
  // While the account is in doubt, a stored person may be the wrong one, so the tokens are fetched
  // again first. Without tokens there is nothing to reread, and `connectKnown` opens an account.
  if (!isAccountInDoubt_ || !config_->appTokens) return connectKnown(forceRefresh);
  // Without new tokens, those at hand tell for whom the device plays.
  return rereadTokens().recover(this, [this] { return connectKnown(true); });
}

// Brings the stored person, or asks the server if there is none or a refresh is forced.
// `mayStartAnew` says whether an account that the server no longer knows may be replaced.
Future<Ref<Person>> Quorbi::connectKnown(bool forceRefresh, bool mayStartAnew) {
  if (!config_->appTokens) {
    return openAccount().chain(this, [=, this] { return connectKnown(false, mayStartAnew); });
  }
  if (!forceRefresh && config_->user) return Futures::success(config_->user);

  Completer<Ref<Person>> result;
  readSelf().then(
      this, [=](const Ref<Person>& person) { result.complete(person); },
      [=, this](const Error& error) {
        // An account that was made a moment ago can't be gone; one more would be gone as well.
        if (!isGone(error) || !mayStartAnew) return result.completeError(error);
        // Dropping the tokens sends the next call through `openAccount`. It runs with
        // `mayStartAnew` off, so a second "No entity" goes to the caller as an error instead of
        // making account after account.
        config_->appTokens = nullptr;
        config_->save();
        result.wrap(connectKnown(false, false));
      });
  return result.future();
}

Future<> Quorbi::openAccount() {
  // The stored login couldn't be read, which doesn't mean that there is none. It is read once
  // more, and if that fails too the call ends with an error, because a new account would take the
  // place of one that still exists.
  if (config_->isOutOfReach()) {
    config_->load();
    if (config_->isOutOfReach()) {
      return Futures::error<void>(
          Error(Error::Kind::File, QStringLiteral("ログイン情報を読み込めませんでした。")));
    }
    if (config_->appTokens) return Futures::success();
  }
  // Callers that arrive while an account is being opened share the same future; otherwise each
  // would make an account of its own.
  if (!opening_) {
    QString lost = config_->lostAuthToken();
    opening_ = lost.isEmpty() ? makeAccount() : recoverAccount(lost);
    // Runs after success and failure alike, so that a later call can try again.
    auto forget = [this] { opening_ = {}; };
    opening_.then(this, forget, forget);
  }
  return opening_;
}

Future<> Quorbi::makeAccount() {
  return account->publishTokens(setting_.id).chain(this, &Quorbi::startAccount);
}

// Raising the number first makes `readSelf` discard answers about the account before. The config
// is cleared before it takes the new tokens, so that nothing of the old account is saved beside
// them.
void Quorbi::startAccount(const Ref<AppTokens>& tokens) {
  ++accountNumber_;
  isAccountInDoubt_ = false;
  config_->clear();
  config_->setTokens(tokens);
  config_->save();
}

// Asks for new tokens with an old auth token. An error that may pass goes to the caller, and the
// old login isn't given up; an empty answer or a final refusal leads to `startAnew`.
Future<> Quorbi::recoverAccount(const QString& authToken) {
  Completer<> result;
  auto startAnew = [=, this] {
    // The server's files may be of another day or machine than the device's.
    QString last = QuorbiConfig::lastLogin();
    // If A was lost and B is the last login, A is tried first, then B. At B the two are equal, and
    // a new account is made.
    if (!last.isEmpty() && last != authToken) return void(result.wrap(recoverAccount(last)));
    // Taken before `makeAccount`, since `startAccount` clears the config and the player is to be
    // told the lost account's ID.
    Ref<Person> lost = config_->user;
    result.wrap(makeAccount().chain(this, [=] { tellAccountLost(lost); }));
  };
  account->getAppTokens(authToken).then(
      this,
      [=, this](const Ref<AppTokens>& tokens) {
        if (!tokens) return startAnew();
        // The reply may leave the auth token out. The one that has just worked is kept, as later
        // calls and `connectUrl` need it.
        if (tokens->authToken.isEmpty()) tokens->authToken = authToken;
        startAccount(tokens);
        result.complete();
      },
      [=](const Error& error) {
        if (mayPass(error)) return result.completeError(error);
        startAnew();
      });
  return result.future();
}

void Quorbi::disconnect() {
  ++accountNumber_;
  isAccountInDoubt_ = false;
  config_->clear();
  config_->save();
}

Future<Quorbi::AuthProviders> Quorbi::getAuthProviders(bool forceRefresh) {
  const Ref<AppTokens>& tokens = config_->appTokens;
  auto twitter = config_->authProviders.find("twitter");
  // The addresses hold the auth token that was good when they were listed.
  bool isCurrent = twitter != config_->authProviders.end() && tokens &&
                   !tokens->authToken.isEmpty() && twitter->second.url.contains(tokens->authToken);
  if (isCurrent && !forceRefresh) return Futures::success(config_->authProviders);

  // `connect` comes first because the list is asked for with an auth token, and because it settles
  // a doubt about whose tokens these are.
  return connect()
      .chain(this, [this] { return account->listAuthProviders(config_->appTokens->authToken); })
      .chain(this, [this](const std::vector<AuthProvider>& list) {
        config_->authProviders.clear();
        for (const AuthProvider& provider : list) config_->authProviders[provider.name] = provider;
        config_->save();
        return config_->authProviders;
      });
}

// The number goes up before anything is sent, so that a `readSelf` already under way can't store
// the person of before. At the end the doubt remains if the error may pass; success or a final
// refusal clears it.
Future<Ref<Person>> Quorbi::rereadTokens() {
  ++accountNumber_;
  // A renewal that began before the sign-in brings tokens of the account before.
  return account->afterRenewal()
      .chain(this, &Quorbi::takeTokensOfSignIn)
      .then(
          this, [this] { isAccountInDoubt_ = false; },
          [this](const Error& error) { isAccountInDoubt_ = mayPass(error); });
}

/// A refusal doesn't tell what became of an earlier attempt.
void Quorbi::noteDoubt(const Error& error) {
  // After a timeout, say, the server may have carried out the sign-in although no answer came. The
  // next `connect` then rereads the tokens.
  if (mayPass(error)) isAccountInDoubt_ = true;
}

Future<Ref<Person>> Quorbi::takeTokensOfSignIn() {
  if (!config_->appTokens) return connectKnown(true);
  return account->getAppTokens(config_->appTokens->authToken)
      .chain(this, [this](const Ref<AppTokens>& tokens) {
        // No tokens in the answer means that those at hand stay in use. New ones raise the number
        // again, because another `readSelf` may have begun with the old ones in the meantime.
        if (tokens) {
          ++accountNumber_;
          config_->setTokens(tokens);
          config_->save();
        }
        return connectKnown(true);
      });
}

// The page must be a strictly valid web address on one of the platform's two hosts; the device
// isn't asked to open anything else. A relative address has no host and is refused.
bool Quorbi::openInBrowser(const QString& url) {
  QUrl page(url, QUrl::StrictMode);
  bool isWebPage = page.scheme() == "https" || page.scheme() == "http";
  bool isOurs = page.host() == QUrl(appSpotUrl()).host() || page.host() == QUrl(webUrl()).host();
  return page.isValid() && isWebPage && isOurs && Device::openAddress(url);
}

Future<Ref<Person>> Quorbi::visitBrowser(const QString& url, const QString& provider) {
  // One return is one look: whoever waits for an earlier visit hears no more.
  visit_.abandon();
  Completer<Ref<Person>> result = visit_ = Completer<Ref<Person>>();
  auto look = [=, this] {
    // A later visit has replaced `visit_`, so this one no longer looks at the account.
    if (result.future().core() != visit_.future().core()) return;
    result.wrap(rereadTokens().chain(this, [=](const Ref<Person>& person) {
      if (provider.isEmpty() || isLinked(*person, provider)) return Futures::success(person);
      return Futures::error<Ref<Person>>(linkFailed(provider));
    }));
  };
  auto& stage = Stage::get();
  // The look waits for a leaving and then a return. The listener is added before the page opens,
  // because the game may be left during that very call.
  auto leaving =
      stage.sigLeave.addOnce(this, [=, this] { Stage::get().sigReturn.addOnce(this, look); });
  if (!openInBrowser(url)) {
    // Otherwise the next time the player left the game for some other reason would be taken for
    // this visit.
    stage.sigLeave.remove(leaving);
    return Futures::error<Ref<Person>>(pageNotOpened());
  }
  setting_.blockTerminationOnce();
  return result.future();
}

Future<Ref<Person>> Quorbi::connectProvider(const QString& provider, bool forceConnect) {
  // Reads the stored person, so it may run only after `connect` has succeeded.
  auto isDone = [=, this] { return isLinked(*config_->user, provider) && !forceConnect; };
  // He may have finished in the browser after he had last looked at the game. No page opens once
  // the busy screen has gone.
  return connect(/*forceRefresh=*/true)
      .chain(
          this,
          [=, this] { return isDone() ? Futures::success(AuthProviders()) : getAuthProviders(); })
      .within(30)
      .chain(this, [=, this](const AuthProviders& providers) {
        // Asked again because a finished link comes here with an empty list, which would otherwise
        // be reported as a page that couldn't be opened.
        if (isDone()) return Futures::success(config_->user);
        auto found = providers.find(provider);
        if (found == providers.end()) return Futures::error<Ref<Person>>(pageNotOpened());
        return visitBrowser(found->second.url, provider);
      });
}

Future<Ref<Person>> Quorbi::connectTwitter(bool forceConnect) {
  return connectProvider("twitter", forceConnect);
}
Future<Ref<Person>> Quorbi::connectMixi(bool forceConnect) {
  return connectProvider("mixi", forceConnect);
}
Future<Ref<Person>> Quorbi::connectFacebook(bool forceConnect) {
  return connectProvider("facebook", forceConnect);
}
Future<Ref<Person>> Quorbi::connectAppleWeb(bool forceConnect) {
  return connectProvider("apple", forceConnect);
}
Future<Ref<Person>> Quorbi::registerMailPassword() {
  return connectProvider("email", false);
}

Future<Ref<Person>> Quorbi::disconnectProvider(const QString& provider) {
  // The answer to the unlinking isn't used; the person is read anew, so that the stored one shows
  // the link as gone.
  return account->disconnect(provider).chain(this, &Quorbi::readSelf);
}

Future<Ref<Person>> Quorbi::disconnectTwitter() {
  return disconnectProvider("twitter");
}
Future<Ref<Person>> Quorbi::disconnectMixi() {
  return disconnectProvider("mixi");
}
Future<Ref<Person>> Quorbi::disconnectFacebook() {
  return disconnectProvider("facebook");
}
Future<Ref<Person>> Quorbi::disconnectApple() {
  return disconnectProvider("apple");
}
Future<Ref<Person>> Quorbi::disconnectEmail() {
  return disconnectProvider("email");
}

// The credentials are sent under the device's auth token, so an account is opened first if need
// be. After the sign-in the tokens may belong to another account, hence the reread.
Future<Ref<Person>> Quorbi::loginWithMailPassword(const QString& email, const QString& password) {
  return withTokens()
      .chain(this,
             [=, this](const Ref<AppTokens>& tokens) {
               // The doubt is tied to this call alone: a failure to open an account beforehand
               // says nothing about a sign-in.
               return account->loginWithMailPasswordCredentials(tokens->authToken, email, password)
                   .onError(this, &Quorbi::noteDoubt);
             })
      .chain(this, &Quorbi::rereadTokens);
}

Future<Ref<Person>> Quorbi::connectApple(bool isNew) {
  Completer<QString> identity;
  AppleSignIn::start(
      [=](const QString& token) { identity.complete(token); },
      [=](const QString& reason) {
        identity.completeError(JsonRpcError::make(
            JsonRpcError::INTERNAL_ERROR, QStringLiteral("ログイン出来ませんでした"), reason));
      });
  return identity.future()
      .chain(this,
             [=, this](const QString& token) {
               // Tokens are asked for after the device's sign-in has succeeded, so one that fails
               // there doesn't leave a new account behind.
               return withTokens().chain(this, [=, this](const Ref<AppTokens>& tokens) {
                 return account->signInWithApple(tokens->authToken, token, isNew)
                     .onError(this, &Quorbi::noteDoubt);
               });
             })
      .chain(this, &Quorbi::rereadTokens);
}

Future<Ref<Person>> Quorbi::webConnect(bool forceRefresh) {
  if (!config_->appTokens) {
    return openAccount().chain(this, [this] { return webConnect(); });
  }
  bool isMember = config_->user && config_->user->regist;
  if (isMember && !forceRefresh) return Futures::success(config_->user);
  // With no provider named, `visitBrowser` accepts whatever person it reads on return, member or
  // not.
  return visitBrowser(connectUrl(), {});
}

Future<QString> Quorbi::getUrlWithLogin(const QString& continueUrl) {
  if (!connected()) return Futures::error<QString>(Error());
  // The address signs the browser in, so it goes on to the platform's own site alone.
  QString next = QUrl(webUrl()).resolved(QUrl(continueUrl)).host();
  // An empty or relative continuation resolves to the web site's host and passes. A full address
  // on a foreign host is refused before a one-time login is requested.
  if (next != QUrl(webUrl()).host() && next != QUrl(appSpotUrl()).host()) {
    return Futures::error<QString>(pageNotOpened());
  }
  return account->publishOnetimeLoginUrl().chain(
      this, [=](const QString& url) { return withContinuation(url, continueUrl); });
}

Future<QString> Quorbi::navigateToUrlWithLogin(const QString& continueUrl) {
  auto open = [](const QString& url) {
    if (openInBrowser(url)) return Futures::success(url);
    return Futures::error<QString>(pageNotOpened());
  };
  // The site's address already ends in a slash, so "/g/x" loses its own. This unsigned address is
  // opened when nobody is signed in or no login address can be had, and `openInBrowser` still
  // checks its host.
  QString plain = continueUrl.startsWith('/') ? webUrl() + continueUrl.mid(1) : continueUrl;
  if (plain.isEmpty()) plain = webUrl();
  if (!connected()) return open(plain);
  // Whom the platform can't sign in may need its help all the more.
  return getUrlWithLogin(continueUrl).recover(this, [plain] { return plain; }).chain(this, open);
}
