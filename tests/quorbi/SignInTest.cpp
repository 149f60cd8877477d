/*
 * Tests how a player gets an account, links it, moves it to another device and loses it. The
 * fixture plays the browser: a call such as connectTwitter() opens a page, useBrowser() fills it
 * in with the game inactive, and driver.setActive(true) brings the player back, upon which the
 * call finds out what he has done. Thus a test starts the call first, then uses the browser, and
 * waits for the outcome last. startGame() begins a new game on the files of the one before, which
 * shows what has been saved.
 */
#include <gtest/gtest.h>

#include <QUrl>

#include "async/HttpResult.h"
#include "platform/device/AppleSignIn.h"
#include "platform/net/Servers.h"
#include "support/LinkTest.h"

namespace {

/// Its calls stay under way until the test lets them go on.
struct SlowRpc : PingRpc {
  explicit SlowRpc(Future<> gate) : gate(std::move(gate)) {}
  Future<JsonRpcResponse> exchange(const HttpRequest& request, ReplyParser parser) override {
    return gate.chain(this, [reply = PingRpc::exchange(request, parser)] { return reply; });
  }
  Future<> gate;
};

struct SignInTest : LinkTest {
  /// What the player does on the page that the game has opened, before he comes back.
  void useBrowser(const HttpHeaders& fields) {
    // The page used last is remembered, so this waits for a new address. A failed ASSERT leaves
    // only this function, and the test goes on.
    ASSERT_TRUE(driver.until([&] { return Device::lastAddress() != page; }));
    page = Device::lastAddress();
    // The game stays inactive afterwards; the caller has to make it active when the player is to
    // come back.
    driver.setActive(false);
    auto reply = wait(Futures::urlRequest2(HttpRequest::form(page, fields)));
    ASSERT_TRUE(reply) << reply.error().toString().toStdString();
  }
  QString page;
};

TEST_F(SignInTest, MakesOneAccountForTheDevice) {
  // The second call begins before the first is answered. Both must share one publishTokens, or the
  // device would end up with two accounts.
  auto first = quorbi->connect(), second = quorbi->connect();
  QString id = (*wait(first))->id;
  EXPECT_EQ((*wait(second))->id, id);
  EXPECT_EQ(standIn.seen("account publishTokens"), 1);
  driver.settle();
  EXPECT_EQ(quorbi->application()->optional["enabledInsentive"], "true");

  standIn.behave();
  // From here on no reply comes, so the account and the settings for the ads have to come from
  // what the first game saved.
  standIn.hang();
  std::map<QString, QString> ads;
  setting.configureAds = [&](const auto& settings) { ads = settings; };
  startGame();
  EXPECT_EQ((*wait(quorbi->connect()))->id, id);
  EXPECT_EQ(ads["enabledInsentive"], "true");
}

TEST_F(SignInTest, LinksAnAccountInTheBrowser) {
  int blocked = 0;
  setting.blockTerminationOnce = [&] { ++blocked; };
  startGame();
  auto linked = quorbi->connectTwitter();
  useBrowser({{"id", "pomu"}});
  driver.setActive(true);
  auto person = wait(linked);
  ASSERT_TRUE(person);
  EXPECT_EQ((*person)->twitterName, "pomu");
  EXPECT_EQ(blocked, 1);

  // It is linked already.
  EXPECT_TRUE(wait(quorbi->connectTwitter()));
  // The address is the one from before, so no second page was opened.
  EXPECT_EQ(Device::lastAddress(), page);
  EXPECT_FALSE((*wait(quorbi->disconnectTwitter()))->twitterLogin());
}

TEST_F(SignInTest, OneReturnIsTheAnswerToTheLastVisitAlone) {
  int answers = 0;
  auto count = [&] { ++answers; };
  // Success and failure are both counted, so 0 at the end means that the first visit gets no
  // answer at all once the second has begun.
  quorbi->connectTwitter().then(quorbi.get(), count, count);
  ASSERT_TRUE(driver.until([] { return !Device::lastAddress().isEmpty(); }));
  auto last = quorbi->connectTwitter();
  driver.settle();
  useBrowser({{"id", "pomu"}});
  driver.setActive(true);
  EXPECT_TRUE(wait(last));
  EXPECT_EQ(answers, 0);
}

TEST_F(SignInTest, TellsWhenAPlayerComesBackWithoutHavingLinked) {
  auto registered = quorbi->registerMailPassword();
  ASSERT_TRUE(driver.until([] { return !Device::lastAddress().isEmpty(); }));
  driver.setActive(false);
  driver.setActive(true);
  auto outcome = wait(registered);
  EXPECT_EQ(outcome.error().code, 401);
  EXPECT_EQ(outcome.error().message,
            QStringLiteral("くおるびユーザー登録後に確認メールのURLをクリックしてください"));

  // Then he finishes, and needn't go there again.
  useBrowser({{"id", "pomu@example.test"}, {"password", "ひみつ"}});
  driver.setActive(true);
  EXPECT_TRUE(wait(quorbi->registerMailPassword()));
}

TEST_F(SignInTest, OpensNoPageForWhoHasGivenUpWaiting) {
  wait(quorbi->connect());
  for (const char* call : {"listAuthProviders", "getSelf"}) {
    standIn.behave();
    // Either of the two calls made before the page opens may be the late one. The wait fails
    // first, and driver.run(20) then gives the reply time to arrive, which must not open a page
    // any more.
    standIn.slow(40, call);
    EXPECT_FALSE(wait(quorbi->registerMailPassword())) << call;
    driver.run(20);
    EXPECT_EQ(Device::lastAddress(), "") << call;
  }
}

TEST_F(SignInTest, OpensNoOtherAddresses) {
  setting.blockTerminationOnce = [] { ADD_FAILURE() << "the player hasn't left"; };
  startGame();
  wait(quorbi->connect());
  for (const char* url : {"http://evil.test/?authToken=1", "file:///etc/passwd", "--help", ""}) {
    QString list =
        QStringLiteral(R"({"jsonrpc":"2.0","id":1,"result":[{"name":"email","url":"%1"}]})")
            .arg(url);
    // The list has "email" as its one entry, so registerMailPassword() meets the odd address and
    // connectFacebook() finds none. Both have to end with the same message.
    standIn.trouble({{"body", list}}, "listAuthProviders");
    for (auto visit : {quorbi->registerMailPassword(), quorbi->connectFacebook()}) {  // not listed
      EXPECT_EQ(wait(visit).error().message, "ページを開けませんでした") << url;
    }
  }
  EXPECT_EQ(Device::lastAddress(), "");
}

TEST_F(SignInTest, MovesAnAccountToAnotherDevice) {
  auto registered = quorbi->registerMailPassword();
  useBrowser({{"id", "pomu@example.test"}, {"password", "ひみつ"}});
  driver.setActive(true);
  QString id = (*wait(registered))->id;

  quorbi->disconnect();
  // After disconnect() the device starts with a new account, so getting the old id back later is
  // the work of the login alone.
  EXPECT_NE((*wait(quorbi->connect()))->id, id);
  // A wrong password leaves the present account alone.
  QString authToken = quorbi->config()->appTokens->authToken;
  EXPECT_EQ(codeOf(quorbi->loginWithMailPassword("pomu@example.test", "?")), 401);
  EXPECT_EQ(quorbi->config()->appTokens->authToken, authToken);
  EXPECT_EQ((*wait(quorbi->loginWithMailPassword("pomu@example.test", "ひみつ")))->id, id);

  quorbi->disconnect();
  EXPECT_EQ((*wait(quorbi->loginWithMailPassword("pomu@example.test", "ひみつ")))->id, id);

  // The server lets him in, and the answer is lost.
  quorbi->disconnect();
  EXPECT_NE((*wait(quorbi->connect()))->id, id);
  standIn.drop("loginWithMailPasswordCredentials");
  EXPECT_FALSE(wait(quorbi->loginWithMailPassword("pomu@example.test", "ひみつ")));
  standIn.behave();
  // Another attempt that is refused must not make the game forget the login whose answer was lost;
  // connect() then arrives at that account.
  EXPECT_EQ(codeOf(quorbi->loginWithMailPassword("pomu@example.test", "?")), 401);
  EXPECT_EQ((*wait(quorbi->connect()))->id, id);
}

TEST_F(SignInTest, SendsNoCallOfOneAccountInTheNameOfAnother) {
  auto registered = quorbi->registerMailPassword();
  useBrowser({{"id", "pomu@example.test"}, {"password", "ひみつ"}});
  driver.setActive(true);
  QString id = (*wait(registered))->id;
  quorbi->disconnect();
  wait(quorbi->connect());

  standIn.behave();
  Completer<> reply;
  auto slow = make<SlowRpc>(reply.future());
  quorbi->wire(slow.get());
  standIn.trouble(refusal(ErrorCode::INVALID_ACCESS_TOKEN), "ping count");
  // Both calls were sent for the present account and wait at the gate while the login below
  // changes it. Repeated with new tokens, the refused one would act on the wrong account; the
  // count of 1 shows that it isn't sent again.
  auto refused = slow->call("count"), answered = slow->call("records", 1);
  EXPECT_EQ((*wait(quorbi->loginWithMailPassword("pomu@example.test", "ひみつ")))->id, id);
  reply.complete();
  EXPECT_EQ(wait(refused).error().kind, Error::Kind::Cancelled);
  EXPECT_EQ(wait(answered).error().kind, Error::Kind::Cancelled);
  EXPECT_EQ(standIn.seen("ping count"), 1);
}

TEST_F(SignInTest, MakesNoAccountWhileTheLoginIsOutOfReach) {
  Servers::set(qEnvironmentVariable("POMUL_SERVER"));  // its own would say who played last
  startGame();
  QString id = (*wait(quorbi->connect()))->id;
  File keyFile = Files::documents("secret/key");
  QByteArray key = *keyFile.read();
  // With this in place of the key, the login exists but can't be read. Calls have to fail rather
  // than put a new account over it.
  ASSERT_TRUE(keyFile.write("in the system's secret store"));
  standIn.behave();
  startGame();
  EXPECT_FALSE(wait(quorbi->connect()));
  EXPECT_FALSE(wait(quorbi->loginWithMailPassword("pomu@example.test", "ひみつ")));

  ASSERT_TRUE(keyFile.write(key));
  // The same running game finds the account again as soon as the key is back, without a new start.
  EXPECT_EQ((*wait(quorbi->connect()))->id, id);
  EXPECT_EQ(standIn.seen("account publishTokens"), 0);

  // It can be deleted, though.
  ASSERT_TRUE(keyFile.write("in the system's secret store"));
  startGame();
  // By disconnecting, the player gives up the login that can't be read, and only then may a new
  // account be made.
  quorbi->disconnect();
  EXPECT_NE((*wait(quorbi->connect()))->id, id);
}

TEST_F(SignInTest, SignsInWithApple) {
  auto refused = wait(quorbi->connectApple(true));
  EXPECT_EQ(refused.error().message, QStringLiteral("ログイン出来ませんでした"));
  EXPECT_EQ(refused.error().data, Value("Unsupported"));
  AppleSignIn::set([](auto onToken, auto) { onToken("apple-id"); });
  // With the same token, false ends with 401 as long as no account belongs to it, while true links
  // it.
  EXPECT_EQ(codeOf(quorbi->connectApple(false)), 401);
  EXPECT_TRUE((*wait(quorbi->connectApple(true)))->appleLogin());
}

TEST_F(SignInTest, OpensPagesSignedIn) {
  EXPECT_FALSE(wait(quorbi->getUrlWithLogin()));
  // Nobody is logged in yet, so a path of the platform's own site opens as a plain address without
  // a login.
  EXPECT_EQ(*wait(quorbi->navigateToUrlWithLogin("/r/Tamvelo")), Quorbi::webUrl() + "r/Tamvelo");
  EXPECT_FALSE(wait(quorbi->navigateToUrlWithLogin("https://evil.test/")));
  wait(quorbi->connect());
  // Puts some time after the page opened above; a visit right behind another gets an address but
  // opens nothing, as the third one here shows.
  driver.run(1);
  QString url = *wait(quorbi->navigateToUrlWithLogin(quorbi->inquiryUrl()));
  EXPECT_TRUE(url.endsWith("?continue=" + QUrl::toPercentEncoding(quorbi->inquiryUrl())));
  EXPECT_NE(*wait(quorbi->navigateToUrlWithLogin(quorbi->inquiryUrl())), url);
  EXPECT_EQ(Device::lastAddress(), url) << "a quick finger gets one page";
  EXPECT_TRUE(wait(Futures::loadString(url)));
  EXPECT_FALSE(wait(Futures::loadString(url)));  // only once

  // Whom the platform can't sign in gets to its help all the same.
  standIn.fail(503);
  EXPECT_EQ(*wait(quorbi->navigateToUrlWithLogin(quorbi->inquiryUrl())), quorbi->inquiryUrl());
  EXPECT_FALSE(wait(quorbi->navigateToUrlWithLogin("https://evil.test/")));
}

/// The account has been deleted on the server.
TEST_F(SignInTest, StartsAnewOnceWhenTheAccountIsGone) {
  QString id = (*wait(quorbi->connect()))->id;
  standIn.behave();
  QJsonObject gone = refusal(-32603, "No entity: Person");
  // Only the first getSelf is refused, so the call made for the new account gets through.
  gone["times"] = 1;
  standIn.trouble(gone, "getSelf");
  EXPECT_NE((*wait(quorbi->connect(true)))->id, id);
  EXPECT_EQ(standIn.seen("account publishTokens"), 1);

  standIn.behave();
  // This time the refusal stays. One new account is tried, and then the error is handed on instead
  // of making account after account.
  standIn.trouble(refusal(-32603, "No entity: Person"), "getSelf");
  EXPECT_EQ(codeOf(quorbi->connect(true)), -32603);
  EXPECT_EQ(standIn.seen("account publishTokens"), 1);
}

TEST_F(SignInTest, TriesALostAccountOnceMore) {
  QString id = (*wait(quorbi->connect()))->id;
  // The server refuses the login itself, which disconnects the game. The new start that follows
  // has to ask about the lost account once more before it gives it up.
  auto lose = [&] {
    standIn.behave();
    standIn.trouble(refusal(401), "getSelf");
    EXPECT_EQ(codeOf(quorbi->connect(true)), 401);
    EXPECT_FALSE(quorbi->isConnected());
    standIn.behave();
    startGame();
  };
  lose();
  EXPECT_EQ((*wait(quorbi->connect()))->id, id);
  EXPECT_TRUE(alerts.isEmpty());

  // The network's troubles don't count as the server's word.
  lose();
  // A failure with status 500 leaves the old login in place, so the next connect() can still find
  // the account.
  standIn.fail(500, "getAppTokens");
  EXPECT_EQ(codeOf(quorbi->connect()), -32603);
  standIn.behave();
  EXPECT_EQ((*wait(quorbi->connect()))->id, id);

  lose();
  // Now the server refuses the old login a second time. That settles it: a new account is made,
  // and the alert ends with the id of the lost one.
  standIn.trouble(refusal(401), "getAppTokens");
  EXPECT_NE((*wait(quorbi->connect()))->id, id);
  ASSERT_EQ(alerts.size(), 1);
  EXPECT_TRUE(alerts[0].endsWith(id));
}

}  // namespace
