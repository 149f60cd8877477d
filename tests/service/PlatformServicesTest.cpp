/*
 * Covers profile pictures, the system log, push notifications and the reading and writing of
 * dates. The fixture starts the services anew and wires ping to the current Quorbi; systemLog()
 * then reads back through ping what the logger has sent. Phone takes the place of the device's
 * push service, so a test can choose the player's answer and count how often he was asked. The
 * date test needs none of this and stands apart from the fixture.
 */
#include <QJsonArray>

#include "platform/device/PushService.h"
#include "quorbi/ProfileImages.h"
#include "quorbi/QuorbiLogger.h"
#include "quorbi/rpc/PushNotificationsRpc.h"
#include "quorbi/util/ISO8601Util.h"
#include "service/Services.h"
#include "support/LinkTest.h"
#include "support/World.h"
#include "zel/core/Console.h"
#include "zel/core/GlobalErrorUtil.h"

namespace {

struct PlatformServicesTest : LinkTest {
  PlatformServicesTest() {
    Services::init(setting);
    quorbi = Quorbi::current();
    quorbi->wire(ping.get());
  }
  std::vector<QJsonObject> systemLog() {
    // Log calls aren't waited for by whoever makes them, so those under way must finish before the
    // log is read.
    driver.settle();
    std::vector<QJsonObject> log;
    for (const QJsonValue& record : wait(ping->call<QJsonValue>("systemLog"))->toArray()) {
      log.push_back(record.toObject());
    }
    return log;
  }
};

TEST_F(PlatformServicesTest, PlayersShowTheirPictures) {
  QString me = (*wait(quorbi->connect()))->id;
  std::vector<QString> urls = PeopleRpc::getProfileImageUrls();
  ASSERT_EQ(urls.size(), 150);
  // The "initial" pictures fill indexes 0 to 99, and at index 100 the "select" ones begin,
  // numbered from 0000 again.
  EXPECT_TRUE(urls[99].endsWith("/profile_images/initial/44x44/0099.png"));
  EXPECT_TRUE(urls[100].endsWith("/profile_images/select/44x44/0000.png"));

  auto first = wait(ProfileImages::load(urls[7]));
  ASSERT_TRUE(first);
  EXPECT_EQ((*first)->width(), (*first)->height());
  EXPECT_GE((*first)->width(), 44);

  QStringList heard;
  quorbi->people->sigProfileImage.add(
      quorbi.get(), [&](const QString& id, const QString& url) { heard << id << url; });
  // An update that the server refuses must not be announced to listeners.
  standIn.fail(500, "updateProfileImage");
  EXPECT_FALSE(wait(quorbi->people->updateProfileImage(urls[7])));
  EXPECT_TRUE(heard.isEmpty());
  standIn.behave();
  // Listeners hear of the new picture before the caller's own continuation runs, so the caller may
  // rely on their being up to date.
  wait(quorbi->people->updateProfileImage(urls[7]).then(quorbi.get(), [&] { heard << "caller"; }));
  EXPECT_EQ(heard, (QStringList{me, urls[7], "caller"}));
  auto known = wait(quorbi->people->getProfileImages({me, "nobody"}));
  // An unknown id is still present in the answer, with an empty address.
  EXPECT_EQ(*known, (std::map<QString, QString>{{me, urls[7]}, {"nobody", ""}}));
  EXPECT_TRUE(wait(ProfileImages::getProfileImage(me)));
}

TEST_F(PlatformServicesTest, PicturesOfAccountsElsewhereComeFirst) {
  wait(quorbi->connect());
  auto& user = *quorbi->config()->user;
  // Two pictures are known, but one is offered only when the account's id is set as well: with
  // twitterId alone the list starts with t.png, and m.png joins once mixiId is there, making 150 +
  // 2 = 152.
  user.socialImages = {{"twitter", "t.png"}, {"mixi", "m.png"}};
  user.twitterId = "t";
  EXPECT_EQ(PeopleRpc::getProfileImageUrls()[0], "t.png");
  // The address names both sources, the linked one first. Once mixi alone is linked the order
  // turns round, and a source given by the caller stands by itself.
  EXPECT_TRUE(ProfileImages::getIconUrl("p1").endsWith("profileImage/p1/twitter,mixi?v=1"));
  user.mixiId = "m";
  EXPECT_EQ(PeopleRpc::getProfileImageUrls()[0], "m.png");
  EXPECT_EQ(PeopleRpc::getProfileImageUrls().size(), 152);
  user.twitterId.clear();
  EXPECT_TRUE(ProfileImages::getIconUrl("p1").endsWith("profileImage/p1/mixi,twitter?v=1"));
  EXPECT_TRUE(ProfileImages::getIconUrl("p1", "mixi").endsWith("profileImage/p1/mixi?v=1"));
}

TEST_F(PlatformServicesTest, APictureIsFetchedOnce) {
  QString url = PeopleRpc::getProfileImageUrls()[0];
  QString name = "/cdn/profile_images/initial/44x44/0000.png";
  // Both loads begin before either is waited for, so they share one request and receive the same
  // object.
  auto one = ProfileImages::load(url), other = ProfileImages::load(url);
  EXPECT_EQ(*wait(one), *wait(other));
  EXPECT_EQ(standIn.seen(name), 1);
  EXPECT_TRUE(ProfileImages::isCached(url));
  // A later load is served from the cache without a request, but as a new object.
  EXPECT_NE(*wait(ProfileImages::load(url)), *wait(one)) << "each has pixels of its own";
  EXPECT_EQ(standIn.seen(name), 1);
  // Passing true fetches the picture again although it is cached, which brings the count to 2.
  EXPECT_TRUE(wait(ProfileImages::load(url, true)));
  EXPECT_EQ(standIn.seen(name), 2);

  // One that failed stays so.
  standIn.talkNonsense("0001");
  EXPECT_FALSE(wait(ProfileImages::load(PeopleRpc::getProfileImageUrls()[1])));
  standIn.behave();
  EXPECT_FALSE(wait(ProfileImages::load(PeopleRpc::getProfileImageUrls()[1])));
  // behave() has cleared the count, so 0 means that the second load failed without asking the
  // server. The name is copied first because replace() changes the string in place.
  EXPECT_EQ(standIn.seen(QString(name).replace("0000", "0001")), 0);
}

TEST_F(PlatformServicesTest, TheSystemLogHearsOfErrors) {
  QStringList local;
  Console::setRecorder([&](const QString& line) { local << line; });
  // These two are logged before connecting, so their records carry no person. The error comes
  // after it and carries the player's id.
  quorbi->logger->info("tag", 5);
  quorbi->logger->warn("tag");
  QString me = (*wait(quorbi->connect()))->id;
  // Has to come before the report below, which it passes on to the log.
  GlobalErrorUtil::handle();
  Guard::report("frame", std::make_exception_ptr(std::runtime_error("accessToken=abc broke")));
  quorbi->logger->debug("objects", make<Object>());

  std::vector<QJsonObject> log = systemLog();
  ASSERT_EQ(log.size(), 4);
  // Calls that are under way together arrive in any order.
  std::ranges::sort(log, {}, [](const QJsonObject& entry) {
    // Each level occurs once among the four records, so its place in this list gives a definite
    // order.
    return QStringList{"INFO", "WARN", "ERROR", "DEBUG"}.indexOf(entry["level"].toString());
  });
  QJsonObject first = log[0];
  EXPECT_EQ(first["application"], "Tamvelo");
  EXPECT_EQ(first["level"], "INFO");
  EXPECT_EQ(first["person"], QJsonValue::Null);
  // A bare value is wrapped in an object under "data", while a call without data leaves null.
  EXPECT_EQ(first["data"], (QJsonObject{{"data", 5}}));
  // The date is in milliseconds, and a minute's difference is allowed.
  EXPECT_NEAR(first["date"].toDouble(), Clock::epochMs(), 60'000);
  EXPECT_EQ(log[1]["data"], QJsonValue::Null);
  EXPECT_EQ(log[2]["level"], "ERROR");
  EXPECT_EQ(log[2]["person"], me);
  EXPECT_EQ(log[2]["tag"], "");
  // The token's value is masked before it leaves the device; the rest of the message stays
  // readable.
  EXPECT_EQ(log[2]["data"].toObject()["message"], "accessToken=*** broke");
  EXPECT_EQ(local.size(), 4);
  EXPECT_EQ(local.mid(0, 2), (QStringList{"5", "null"}));
}

/// A phone's own service, with a player who decides.
struct Phone : PushService {
  // known is what status() reports now; decision is what the player will answer when asked, and
  // becomes known at that moment.
  Status known = Status::NotDetermined, decision = Status::Authorised;
  int asked = 0, started = 0;

  void start(const Setup&) override { ++started; }
  Status status() const override { return known; }
  void requestAuthorisation(std::function<void(Status)> onAnswer) override {
    ++asked;
    // The answer comes on a later turn of the clock and not within the call, as a player's would.
    // The assignment stores the decision and passes it on in one step.
    Clock::next(this, [=, this] { onAnswer(known = decision); });
  }
  void registerDevice(std::function<void(const QString&)> onToken,
                      std::function<void(const QString&)>) override {
    // The brackets and the space let the test see how the token is tidied. The failure callback
    // goes unused, so registering succeeds here.
    Clock::next(this, [=] { onToken("<12 ab>"); });
  }
};

TEST_F(PlatformServicesTest, AServerFindsThePhoneByItsToken) {
  auto& push = *quorbi->pushNotifications;
  // With no push service set, the call fails and carries false as its data.
  EXPECT_EQ(wait(push.getPushToken()).error().data, Value(false));

  auto phone = make<Phone>();
  PushService::set(phone);
  PushNotificationsRpc::initAne();
  // A second call must not start the service again.
  PushNotificationsRpc::initAne();
  EXPECT_EQ(phone->started, 1);

  Device::set({.system = "iPhone OS 15"});
  phone->decision = PushService::Status::Denied;
  EXPECT_FALSE(wait(push.getPushToken()));
  // The status is Denied by now, so this fails without a new question and asked stays at 1.
  EXPECT_FALSE(wait(push.getPushToken()));
  EXPECT_EQ(phone->asked, 1) << "he has decided";
  phone->known = PushService::Status::NotDetermined;
  phone->decision = PushService::Status::Authorised;
  // On an iPhone the prefix is "fcm:i:" and the angle brackets are removed, so "<12 ab>" becomes
  // "12 ab".
  EXPECT_EQ(*wait(push.getPushToken()), "fcm:i:12 ab");

  Device::set({.system = "Linux 4.9"});
  phone->known = PushService::Status::NotDetermined;
  EXPECT_EQ(*wait(push.getPushToken()), "fcm:a:<12 ab>");
  // The second question was the iPhone's. On the Linux system the token comes without asking,
  // though the status was NotDetermined, and keeps its brackets behind "fcm:a:".
  EXPECT_EQ(phone->asked, 2);

  QDateTime soon = Clock::date().addDays(1);
  // The six calls are made in this order before the first is waited for. The third moves the
  // notification a day on, so the fourth cancels it at the new date.
  for (const Future<>& sent :
       {push.scheduleNotification(soon, "ごはん"),
        push.clearAndScheduleNotification(soon, "おふろ"),
        push.rescheduleNotification(soon, soon.addDays(1), "おふろ", {{"mode", "bath"}}),
        push.unscheduleNotification(soon.addDays(1)), push.subscribeGroup("news"),
        push.unsubscribeGroup("news")}) {
    EXPECT_TRUE(wait(sent));
  }
  // Takes the phone out again, so that a test run later doesn't find it.
  PushService::set(nullptr);
}

TEST(ISO8601Util, ReadsAndWritesDates) {
  // Both the extended and the basic form are read, fractions of a second are dropped, and a date
  // alone means midnight UTC. Empty or unreadable text gives an invalid date, whose msec() is -1
  // in Qt.
  for (auto [text, expected] :
       {std::pair("2018-02-14T15:30:05Z", "20180214T153005Z"),
        std::pair("20180214T153005Z", "20180214T153005Z"),
        std::pair("2018-02-14T15:30:05.250Z", "20180214T153005Z"),
        std::pair("2018-02-14", "20180214T000000Z"), std::pair("", ""), std::pair("soon", "")}) {
    QDateTime date = ISO8601Util::parseDateTimeString(text);
    EXPECT_EQ(date.isValid() ? ISO8601Util::formatBasicDateTime(date) : "", expected) << text;
    EXPECT_EQ(date.time().msec(), date.isValid() ? 0 : -1);
  }
  // The time is nine hours ahead of UTC, so 16:08:09 has to be written as 07:08:09Z.
  QDateTime local(QDate(2021, 3, 5), QTime(16, 8, 9), Qt::OffsetFromUTC, 9 * 3600);
  EXPECT_EQ(ISO8601Util::formatExtendedDateTime(local), "2021-03-05T07:08:09Z");
}

}  // namespace
