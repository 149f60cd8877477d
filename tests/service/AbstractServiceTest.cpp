#include <QDirIterator>
#include <QRegularExpression>

#include "model/itemInfo/ItemSeriesHolder.h"
#include "platform/files/Assets.h"
#include "quorbi/model/Errors.h"
#include "service/UserDataService.h"
#include "support/LinkTest.h"
#include "support/World.h"

namespace {

/// A service as the game has many, with each kind of call.
struct JobService : AbstractService {
  QString name() const override { return "userData"; }

  Future<WithChanges<Work>> start() {
    // The work is set before the changes are applied, and the counter rises after both. A refusal
    // with WORKING carries the current job, which replaces what the player had.
    return call<WithChanges<Work>>("start")
        .apply([this](const Work& work, const Ref<ChangeValues>& changes) {
          player().work = work;
          applyChanges(changes);
          ++*started;
        })
        .onRefusal<Work>({Errors::WORKING}, [](const Work& work) { player().work = work; });
  }
  void forgetPlayer() override { ++forgotten; }
  Future<JsonRpcResponse> exchange(const HttpRequest& request, ReplyParser parser) override {
    // The request is sent while the capture is built, so just its answer is held back until the
    // gate opens.
    return gate.chain(this, [reply = AbstractService::exchange(request, parser)] { return reply; });
  }

  Future<> gate = Futures::success();  // answers wait for it
  // Belongs to the player and starts at 0 again for the next, whereas the plain count below lasts
  // as long as the service.
  PerPlayer<int> started;
  int forgotten = 0;
};

struct AbstractServiceTest : LinkTest {
  Ref<JobService> jobs = make<JobService>();

  // The services must exist before the job service is wired to them, and quorbi must be set before
  // signUp, which uses it at once.
  AbstractServiceTest() {
    Services::init(setting);
    quorbi = Quorbi::current();
    Services::instance()->wire(jobs.get());
    jobs->setServices(Services::instance().get());
    signUp();
  }
  // Disconnecting first makes the next connection a new player, whose record getSelf then fetches.
  // A second call therefore changes the player.
  void signUp() {
    quorbi->disconnect();
    wait(quorbi->connect());
    wait($userData().getSelf());
  }
  static UserData& player() { return *UserData::viewer(); }

  const QString started = "[{'workInfoId':2},{'tolmi':[0,77,77]}]";
};

TEST_F(AbstractServiceTest, WaitsToTheEndForWhatChangesSomething) {
  answer("start", started);
  answer("get", "5");
  jobs->gate = Futures::delayed(30);
  bool hasStarted = false, hasGivenUpReading = false;
  // Both calls allow 20 while their answers are held for 30. The call that changes something
  // ignores its limit and succeeds, since giving up would leave its result unknown. The one that
  // just reads gives up.
  jobs->start().within(20).then(jobs.get(), [&] { hasStarted = true; });
  jobs->ask<int>("get").within(20).onError(jobs.get(), [&] { hasGivenUpReading = true; });
  driver.run(31);
  EXPECT_TRUE(hasStarted && hasGivenUpReading);
  EXPECT_EQ(player().work.workInfoId, 2);
  EXPECT_EQ(player().tolmi, 77);
  EXPECT_EQ(*jobs->started, 1);
}

TEST_F(AbstractServiceTest, TakesTheRecordThatARefusalCarries) {
  const QJsonObject work{{"workInfoId", 3}};
  // Only WORKING with a proper record yields job 3. Missing data, text instead of a record or
  // another code leads to the default job.
  const std::tuple<int, QJsonValue, int> cases[] = {
      {Errors::WORKING, work, 3},
      {Errors::WORKING, QJsonValue(), Work().workInfoId},
      {Errors::WORKING, "no record", Work().workInfoId},
      {Errors::GENERAL, work, Work().workInfoId},
  };
  for (const auto& [code, data, job] : cases) {
    // 9 is expected in no row, so a job left untouched would be noticed.
    player().work.workInfoId = 9;
    standIn.trouble(refusal(code, data), "start");
    // -5 would remain if the handler never ran. The player must be up to date by the time the
    // caller hears of the refusal.
    int seenByCaller = -5;
    auto call = jobs->start();
    call.onError(jobs.get(), [&] { seenByCaller = player().work.workInfoId; });
    EXPECT_EQ(codeOf(call), code);
    EXPECT_EQ(seenByCaller, job);
  }
}

TEST_F(AbstractServiceTest, AnAnswerOfAnotherShapeChangesNothing) {
  player().wishItemIds = {1001};
  player().wishItemNum = {1};
  answer("getSelf", "null");  // it would be asked how things stand
  const QJsonValue before = Json::write(UserData::viewer());
  auto refuses = [&](const QString& method, const QStringList& results, auto call) {
    // Three shapes that fit none of these methods are tried besides the particular ones.
    for (const QString& result : results + QStringList{"'text'", "5", "{}"}) {
      answer(method, result);
      EXPECT_EQ(codeOf(call()), JsonRpcError::INTERNAL_ERROR) << method << " " << result;
      EXPECT_EQ(Json::write(UserData::viewer()), before) << method << " " << result;
    }
  };
  // In some rows the first part is good and a later one is not. The good part must not be applied
  // either, so the whole answer has to be checked before the player is touched.
  refuses("start", {"null", "[]", "[{'workInfoId':2}]", "[{'workInfoId':2},null]", "[null,{}]"},
          [&] { return jobs->start(); });
  refuses("getUserItems", {"null", "[]", "[{},[1]]", "[{'1':'x'},[],[]]", "[{},[{}],[]]"},
          [] { return $userData().syncUserItems(UserData::viewer()); });
  refuses("getSelf", {"null", "[]"}, [] { return $userData().getSelf(); });
  refuses("getFriends", {"[1]", "[{}]"}, [] { return $userData().getFriends(); });
}

TEST_F(AbstractServiceTest, NothingOfOnePlayerStaysForTheNext) {
  answer("start", started);
  wait(jobs->start());
  ItemSeriesHolder::instance().setUp();
  wait($userData().getSelf());
  EXPECT_EQ(*jobs->started, 1) << "it is the same player";
  EXPECT_EQ(jobs->forgotten, 0);

  // This call is still under way when the player changes. It ends as cancelled and must not give
  // its job or its count to the new player.
  auto late = jobs->start();
  signUp();
  EXPECT_EQ(wait(late).error().kind, Error::Kind::Cancelled);
  EXPECT_FALSE(player().isWorking());
  EXPECT_EQ(*jobs->started, 0);
  EXPECT_EQ(jobs->forgotten, 1);
  EXPECT_FALSE(ItemSeriesHolder::instance().isReady());
}

TEST(ServiceState, BelongsToThePlayerOrSaysOtherwise) {
  // Matches a line indented by two spaces that declares a variable with a trailing underscore.
  // Lines with a bracket before the name are passed over, which leaves out functions.
  static const QRegularExpression member(R"(^  [A-Za-z][^(\n]* (\w+_)( = [^\n]*|\{\})?;[^\n]*$)",
                                         QRegularExpression::MultilineOption);
  QDirIterator headers(Assets::path("art") + "/../../src/service", {"*Service.h"}, QDir::Files,
                       QDirIterator::Subdirectories);
  int members = 0;
  while (headers.hasNext()) {
    QFile file(headers.next());
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    const QString text = file.readAll();
    // A service that overrides forgetPlayer clears its state itself, so its members need no mark.
    if (text.contains("forgetPlayer() override")) continue;
    for (auto at = member.globalMatch(text); at.hasNext(); ++members) {
      QString line = at.next().captured();
      EXPECT_TRUE(line.contains("PerPlayer") || line.contains("for all players"))
          << headers.fileName() << ":" << line
          << "\nwould outlive a change of player. Make it a PerPlayer, "
          << "override forgetPlayer, or end the line with \"// for all players\".";
    }
  }
  // The pattern must have matched something, or the loop would have proved nothing.
  EXPECT_GT(members, 0);
}

TEST(Statics, SayHowLongTheyLast) {
  // The first branch finds static variables at any indentation unless const follows, the second
  // finds variables that start at the left margin. The words excluded there keep declarations and
  // statements from being taken for variables.
  static const QRegularExpression variable(
      R"(^( *(static inline|static) (?!const)(std::function<.*> |[^(;{]*?)[^(;{]*?[=;{]|)"
      R"((?!const|using|class|struct|enum|template|return|extern|friend|typedef))"
      R"((std::function<.*>|[A-Za-z][\w:<>,* ]*) \w+( = |;|\{[^}]*\};)).*$)",
      QRegularExpression::MultilineOption);
  // A variable passes if its line names one of these wrappers, whose type tells how long the value
  // lasts, or if it is an inline const.
  static const QRegularExpression lasts(
      R"((PerRun|PerPlayer\w*|PerProgram|RecentAnswer|DeviceRecord|Signal|WeakRef)<|inline const\b)");
  int variables = 0;
  for (const char* folder : {"scenes", "ui", "task", "helper", "util", "script"}) {
    QDirIterator files(Assets::path("art") + "/../../src/" + folder, {"*.h", "*.cpp"}, QDir::Files,
                       QDirIterator::Subdirectories);
    while (files.hasNext()) {
      QFile file(files.next());
      if (file.fileName().contains("/development/")) continue;
      ASSERT_TRUE(file.open(QIODevice::ReadOnly));
      const QString text = file.readAll();
      for (auto at = variable.globalMatch(text); at.hasNext(); ++variables) {
        QString line = at.next().captured();
        EXPECT_TRUE(line.contains(lasts))
            << file.fileName() << ":" << line
            << "\nwould stay when the game starts anew. Make it a member of its "
            << "screen, a PerRun, a PerPlayer or a PerProgram.";
      }
    }
  }
  EXPECT_GT(variables, 0);
}

}  // namespace
