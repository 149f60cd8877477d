/*
 * Tests calls to the server from their text up to their effect on the login. The first tests turn
 * requests, replies and errors into text and back without a connection. Those of CallTest start
 * connected, tell standIn which call to disturb and how, and then compare the code of the outcome
 * (0 is success) with the number of requests that standIn has seen. standIn.behave() ends earlier
 * troubles and starts those counts anew, so it comes before a new case.
 */
#include <gtest/gtest.h>

#include "platform/time/Clock.h"
#include "quorbi/model/RestMethod.h"
#include "support/LinkTest.h"

namespace {

TEST(JsonRpcRequest, HasItsArgumentsInOrder) {
  EXPECT_EQ(make<JsonRpcRequest>("first")->id(), 0);
  // This temporary takes a number too: the first request has id 0, so the one below has id 2. Both
  // numbers hold only if nothing in the process has made a request before this test.
  RestMethod("get", "");
  AuthProvider record{.name = "mixi"};
  auto request = make<JsonRpcRequest>("buy", 12, "apple", true, nullptr, record, QString(),
                                      QString(""), std::optional<int>(), std::optional(3));
  QJsonObject body = QJsonDocument::fromJson(request->asJson()).object();
  // A null pointer, a null QString and an empty optional go out as null and keep their place,
  // while a QString that is empty but not null stays "".
  QJsonArray params{
      12, "apple",          true, QJsonValue::Null, Json::write(record), QJsonValue::Null,
      "", QJsonValue::Null, 3};
  EXPECT_EQ(body,
            (QJsonObject{{"jsonrpc", "2.0"}, {"id", 2}, {"method", "buy"}, {"params", params}}));
}

TEST(JsonRpcResponse, GivesResultsTheirType) {
  using List = std::vector<Ref<Person>>;
  // The pointer is there only for its type, from which T is deduced; its value isn't used.
  auto read = []<class T>(const char* text, T*) {
    return std::any_cast<ReplyOf<T>>(JsonRpcResponse::parse(text, readReply<T>).result);
  };
  // A null among the people is dropped, so three entries give two, and "b" moves from index 2 to
  // index 1.
  auto list = read(R"({"result": [{"id": "a"}, null, {"id": "b"}]})", (List*)nullptr);
  ASSERT_EQ(list.size(), 2u);
  EXPECT_EQ(list[1]->id, "b");
  EXPECT_FALSE(read(R"({"result": null})", (OrNull<Ref<Person>>*)nullptr));
  using Pair = std::tuple<int, OrNull<QString>>;
  // A tuple may be longer or shorter than the array: a missing element becomes null if its type
  // allows that, and a surplus one, like {} below, is ignored.
  EXPECT_EQ(read(R"({"result": [1]})", (Pair*)nullptr), std::tuple(1, QString()));
  EXPECT_EQ(read(R"({"result": [1, "a", {}]})", (Pair*)nullptr), std::tuple(1, QString("a")));
  EXPECT_EQ(read(R"({"result": 5, "id": 3})", (int*)nullptr), 5);

  // The first "result" belongs to "x" and doesn't count. Braces, the escaped quote and the escaped
  // backslash are plain characters within a string and must not end it or the object.
  EXPECT_EQ(read(R"( {"x": {"result": "}]\\"}, "result" : "a\"},{\\" } )", (QString*)nullptr),
            "a\"},{\\");

  // An "error" member makes the reply a failure by being there, even when it is null and a result
  // stands beside it.
  auto failed = JsonRpcResponse::parse(R"({"result": 1, "error": null})", readReply<int>);
  EXPECT_TRUE(failed.error);
  // Among these are a text cut in the middle of an escape, one with something after its end, and a
  // string where a Person belongs. Each has to throw rather than give a half-read result.
  for (const char* text : {"", "5", "[]", "{\"result\": ", R"({"result": "a\)",
                           R"({"result": null} x)", R"({"result": "x"})"}) {
    EXPECT_ANY_THROW(JsonRpcResponse::parse(text, readReply<Ref<Person>>)) << text;
  }
}

TEST(JsonRpcError, ShowsPlayersTheMessageAlone) {
  EXPECT_EQ(JsonRpcError::toString(JsonRpcError::make(10001, "たりません")), "たりません");
  EXPECT_EQ(JsonRpcError::toString(JsonRpcError::make(-32603, "Internal error", "why")),
            "JsonRpcError{code=-32603,data=why,message=Internal error}");
}

struct CallTest : LinkTest {
  CallTest() { wait(quorbi->connect()); }
};

TEST_F(CallTest, SendsItsHeaders) {
  auto headersOf = [&](bool withAuth) {
    auto request = make<JsonRpcRequest>("headers");
    // The second value replaces the first under the same name, so the server sees "1" and not
    // both.
    request->addRequestHeader("X-LIGHT-DATA", "0")->addRequestHeader("X-LIGHT-DATA", "1");
    return wait(ping->postWithAuth<QJsonValue>(request, withAuth))->toObject();
  };
  QJsonObject headers = headersOf(true);
  EXPECT_EQ(headers["authorization"], "OAuth " + quorbi->config()->appTokens->accessToken);
  EXPECT_EQ(headers["content-type"], "application/json-rpc");
  EXPECT_EQ(headers["x-app-ver"], QString(GAME_VERSION) + ":149");
  EXPECT_EQ(headers["x-light-data"], "1");
  EXPECT_FALSE(headersOf(false).contains("authorization"));
}

TEST_F(CallTest, AsksForThingsBelowAnAddress) {
  auto rest = make<PingRest>();
  quorbi->wire(rest.get());
  // Unescaped, the & would split the value in two, and the echo would no longer equal what was
  // sent.
  auto get = make<RestMethod>("get", "echo", QByteArray(), HttpHeaders{{"名", "a&b"}});
  using Map = std::map<QString, QString>;
  EXPECT_EQ(*wait(rest->post<Map>(get)), (Map{{"名", "a&b"}}));
  EXPECT_EQ(wait(rest->post<QJsonValue>(get))->toObject()["名"], "a&b");
  // The length is given because the data begins with a zero byte, at which a plain C string would
  // already end.
  auto post = make<RestMethod>("post", "echo", QByteArray("\0x", 2));
  EXPECT_EQ(*wait(rest->post<QByteArray>(post)), QByteArray("\0x", 2));

  standIn.trouble(refusal(10005), "ping GET");
  EXPECT_EQ(codeOf(rest->post<Map>(get)), 10005);
  standIn.fail(500);
  EXPECT_EQ(codeOf(rest->post<Map>(get)), -32603);
  // A server that can't be reached ends this call with -32603, whereas connect() ends with 408 in
  // the same situation.
  standIn.stop();
  EXPECT_EQ(codeOf(rest->post<Map>(get)), -32603);
}

/// Whatever the server does, a call ends with its record, and the device keeps its login.
TEST_F(CallTest, SurvivesEveryTrouble) {
  // The trouble is what standIn does to the call, and the code is how connect() has to end. An
  // empty trouble stands for a reply that comes late but whole, hence its code 0.
  struct Case {
    const char* name;
    QJsonObject trouble;
    int code;
  };
  const Case cases[] = {
      {"slow", {}, 0},
      {"no reply", {{"cut", "all"}}, 408},
      {"closes in mid-reply", {{"cut", 20}}, 408},
      {"not even HTTP", {{"nonsense", "wire"}}, 408},
      {"status 500", {{"status", 500}}, -32603},
      {"status 401", {{"status", 401}}, -32603},
      {"a web page",
       {{"body", "<!doctype html><html><body>Welcome to our Wi-Fi</body></html>"}},
       -32603},
      {"half a text", {{"body", R"({"jsonrpc":"2.0","id":1,"result":{"id":"p1","authTo)"}}, -32603},
      {"no text", {{"body", ""}}, -32603},
      {"wrong types", {{"twist", true}}, -32603},
      {"null", {{"body", R"({"jsonrpc":"2.0","id":1,"result":null})"}}, -32603},
      {"another result", {{"body", R"({"jsonrpc":"2.0","id":1,"result":["x", 5]})"}}, -32603},
  };
  auto cause = [&](const Case& one, const QString& what) {
    standIn.behave();
    standIn.trouble(one.trouble, what);
    if (one.trouble.isEmpty()) standIn.slow(3, what);
  };
  QString id = quorbi->config()->user->id;
  QString authToken = quorbi->config()->appTokens->authToken;
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    cause(one, "people getSelf");
    EXPECT_EQ(codeOf(quorbi->connect(true)), one.code);
    // One whose connection ends is asked again at once, and not for ever.
    EXPECT_LE(standIn.seen("people getSelf"), one.code == 408 ? 4 : 1);

    // The same while the tokens are being renewed. The server has done so by then.
    driver.skip(4000);
    cause(one, "account refreshAppTokens");
    bool hasOtherWay = QString(one.name) == "null";  // no refusal: the auth token brings new ones
    EXPECT_EQ(codeOf(quorbi->connect(true)), hasOtherWay ? 0 : one.code);

    standIn.behave();
    // A new start reads what was saved during the trouble. It must lead to the id and the auth
    // token from before the loop, not to a new account.
    startGame();
    auto self = wait(quorbi->connect(true));
    ASSERT_TRUE(self) << self.error().toString().toStdString();
    EXPECT_EQ((*self)->id, id);
    EXPECT_EQ(quorbi->config()->appTokens->authToken, authToken);
  }
  standIn.stop();
  EXPECT_EQ(codeOf(quorbi->connect(true)), 408);
  standIn.start();
  EXPECT_EQ(codeOf(quorbi->connect(true)), 0);
}

TEST_F(CallTest, RenewsTokensOnceForAllCalls) {
  standIn.changeRules({{"tokenLifeSeconds", 1}});
  for (int round = 1; round <= 3; ++round) {
    driver.run(4000);
    standIn.behave();
    std::vector<AnyFuture> calls;
    for (int i = 0; i < 5; ++i) calls.push_back(ping->call("records", 1));
    // Each of the five calls goes out, is refused for its old token and goes out again after the
    // one renewal they share, which makes 5 * 2 = 10 requests.
    EXPECT_EQ(wait(Futures::parallel(calls))->size(), 5);
    EXPECT_EQ(standIn.seen("account refreshAppTokens"), 1) << round;
    EXPECT_EQ(standIn.seen("ping records"), 10);
  }
  QString accessToken = quorbi->config()->appTokens->accessToken;
  // The new game knows just what was saved, so the same access token shows that the renewed tokens
  // were written down.
  startGame();
  EXPECT_EQ(quorbi->config()->appTokens->accessToken, accessToken);
  EXPECT_FALSE(quorbi->config()->appTokens->authToken.isEmpty());
}

TEST_F(CallTest, SharesOneRenewalWhateverWasWrong) {
  // Two different codes ask for new tokens at the same time. Because of "times", each refusal
  // happens once, and the repeated call gets through.
  for (auto [code, call] : {std::pair(1101, "ping records"), std::pair(1102, "ping count")}) {
    QJsonObject once = refusal(code);
    once["times"] = 1;
    standIn.trouble(once, call);
  }
  // The delay keeps the first renewal under way while the second refusal comes in, so the second
  // call has to join it. Either kind of renewal will do, which is why the two counts are added.
  standIn.slow(2, "account");
  EXPECT_TRUE(wait(
      Futures::parallel(std::vector<AnyFuture>{ping->call("records", 1), ping->call("count")})));
  EXPECT_EQ(standIn.seen("account getAppTokens") + standIn.seen("account refreshAppTokens"), 1);
}

TEST_F(CallTest, KnowsWhatARefusalMeans) {
  // How often the call goes out until it ends with the code, and whether the login outlives that.
  // The 3 is the first attempt and two repeats; the codes with 1 aren't repeated.
  struct Case {
    int code, sends;
    bool keepsTokens;
  };
  quorbi->config()->user->twitterId = "t";
  int told = 0;
  quorbi->sigInvalidLogin.add(quorbi.get(), [&] { ++told; });
  // 1100 has to come last: it takes the tokens away, and a call after it would end with 401
  // without reaching the server.
  for (Case one : {Case{1102, 3, true}, Case{1101, 3, true}, Case{1103, 1, true},
                   Case{10001, 1, true}, Case{1007, 1, true}, Case{1100, 1, false}}) {
    SCOPED_TRACE(one.code);
    standIn.behave();
    standIn.trouble(refusal(one.code), "ping records");
    EXPECT_EQ(codeOf(ping->call("records", 1)), one.code);
    EXPECT_EQ(standIn.seen("ping records"), one.sends);
    EXPECT_EQ(quorbi->isConnected(), one.keepsTokens);
    EXPECT_EQ(told, one.keepsTokens ? 0 : 1);
  }
  EXPECT_FALSE(quorbi->config()->user->twitterLogin());

  // Without tokens nothing goes out.
  EXPECT_EQ(codeOf(ping->call("records", 1)), 401);
  // This is still the one request of the last case, as behave() hasn't been called since.
  EXPECT_EQ(standIn.seen("ping records"), 1);
}

/// The access token is no longer known, and the server has nothing good to say about new ones.
TEST_F(CallTest, EndsWhenNewTokensAreRefusedToo) {
  for (int code : {1101, 1102}) {
    standIn.behave();
    // The renewal is refused with the very code that asks for a renewal. Were it treated like a
    // common call, it would start the next one and so on, so one refreshAppTokens is the limit.
    for (const char* call : {"ping records", "getAppTokens", "refreshAppTokens"}) {
      standIn.trouble(refusal(code), call);
    }
    EXPECT_EQ(codeOf(ping->call("records", 1)), code);
    EXPECT_EQ(standIn.seen("account refreshAppTokens"), 1);
  }
}

TEST_F(CallTest, TracesCallsWithoutSecrets) {
  // A message handler is a plain function pointer, so the lambda can't capture anything and the
  // log has to be static.
  static QString log;
  auto before = qInstallMessageHandler(
      [](QtMsgType, const QMessageLogContext&, const QString& text) { log += text + "\n"; });
  QuorbiRpc::DEBUG_MODE = true;
  quorbi->disconnect();
  wait(quorbi->connect());
  wait(quorbi->loginWithMailPassword("pomu@example.test", "my-password"));
  QString url = *wait(quorbi->getUrlWithLogin());
  // The secrets lie at different depths, with a harmless "melon" beside one of them. That it is
  // logged 3 times shows that the record itself is traced and just its secret parts are left out.
  QJsonObject record{{"tokenMap", QJsonObject{{"phone", "my-secret"}}},
                     {"gifts", QJsonArray{QJsonObject{{"code", "my-secret"}, {"name", "melon"}}}}};
  wait(ping->call("ping", record));
  standIn.trouble(refusal(10001, record), "ping ping");
  wait(ping->call("ping"));
  QuorbiRpc::DEBUG_MODE = false;
  qInstallMessageHandler(before);

  EXPECT_TRUE(log.contains("method=getSelf"));
  EXPECT_TRUE(log.contains("method=loginWithMailPasswordCredentials"));
  EXPECT_EQ(log.count("melon"), 3);
  const AppTokens& tokens = *quorbi->config()->appTokens;
  for (const QString& secret : {tokens.authToken, tokens.accessToken, tokens.refreshToken,
                                QString("my-password"), QString("my-secret"), url}) {
    EXPECT_FALSE(log.contains(secret)) << secret.toStdString();
  }
}

TEST_F(CallTest, ChecksTheServersDate) {
  QDateTime now = Clock::date();
  int told = 0;
  quorbi->sigInvalidDate.add(quorbi.get(), [&](const QDateTime&, const QDateTime&) { ++told; });
  // One millisecond beyond 180'000 is reported and leaves the offset at 0. Exactly 180'000, here
  // behind, is taken over as the offset without a report. The exact numbers need a Clock that
  // stands still between these lines.
  JsonRpc::sigServerDate().dispatch(now.addMSecs(180'001));
  EXPECT_EQ(told, 1);
  EXPECT_EQ(quorbi->dateOffsetMillis(), 0);
  JsonRpc::sigServerDate().dispatch(now.addMSecs(-180'000));
  EXPECT_EQ(told, 1);
  EXPECT_EQ(quorbi->dateOffsetMillis(), -180'000);
}

}  // namespace
