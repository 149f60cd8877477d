#pragma once

#include <QDateTime>
#include <QJsonArray>
#include <QJsonObject>
#include <QProcess>
#include <QTemporaryDir>
#include <QUrl>
#include <random>

struct HttpRequest;

/// A game server for one test, with a port and a state file of its own. From its making on, the
/// game speaks to it, and it ends with the test. Make it after the `Driver`.
///
/// The server's time is the game's: when the driver lets an hour pass, an hour passes there too.
class StandIn {
 public:
  StandIn();
  ~StandIn();

  /// The address by which the game knows something on the server, such as "/cdn/icon/apple.svg".
  static QString url(const QString& path) { return "http://127.0.0.1" + path; }

  // Trouble, for the calls whose name has `what` in it ("shop buy", "/cdn/icon") or for all. What
  // was asked for last comes first.
  /// The call is carried out at once, and its reply takes so long on the game's clock. That costs
  /// no real time, unlike the next one. After a minute, or ten seconds for a file, the connection
  /// gives up; where a call may be sent again, sooner.
  void slow(double seconds, const QString& what = {});
  /// The same, but each reply takes another time, up to that, so that later ones overtake it.
  void slowUnevenly(double mostSeconds, const QString& what = {});
  void delay(double seconds, const QString& what = {});
  void fail(int status, const QString& what = {});
  /// No reply ever, or none until `release`. The driver lets time pass without such calls.
  void hang(const QString& what = {});
  void hold(const QString& what = {});
  /// Ends all trouble, and the driver waits for the held replies.
  void release();
  /// The reply breaks off after so many bytes.
  void cut(int bytes, const QString& what = {});
  /// The call is carried out, but the connection ends without a reply: so many times, or always.
  void drop(const QString& what = {}, int times = 0);
  void talkNonsense(const QString& what = {});
  /// Any other rule that `standin/frame/trouble.js` knows.
  void trouble(QJsonObject rule, const QString& what = {});
  void behave();

  /// Other rules for this run, such as {{"tokenLifeSeconds", 1}}.
  void changeRules(const QJsonObject& rules);

  /// How many calls of that name have come since the last trouble was made.
  int seen(const QString& name) const;
  /// The same for all calls together, without files.
  int seenCalls() const;
  /// The calls of the game that the server has carried out more than once.
  QStringList doneTwice() const;

  /// All that it remembers, and a way back there.
  QJsonObject state() const { return control("GET", {}, "state"); }
  void setState(const QJsonObject& state);

  /// Ends the server as a power cut would not: what it remembers is kept.
  void stop();
  void start();

  /// Moves the server's date, which the game's own clock doesn't show.
  void setDate(const QDateTime& date);

  /// From now on every reply takes a moment of the game's time, and replies come in the order of
  /// their calls, so that every run goes the same way.
  void replyInOrder();

  /// Past the game's own client, which is what is being tested. Waits for the answer.
  QJsonObject ask(const QByteArray& method, const QByteArray& path, const QByteArray& body,
                  const QByteArray& token = {}) const;

 private:
  QJsonObject control(const QByteArray& method, const QByteArray& body,
                      const QByteArray& what = "trouble") const;
  double latenessOf(const HttpRequest& request);
  void answer();

  QTemporaryDir folder_;
  mutable QProcess process_;
  QUrl address_;  // where it really is
  QJsonArray rules_;
  struct Slowness {
    QString what;
    double seconds;
    bool isUneven;
  };
  std::vector<Slowness> slow_;
  std::mt19937 dice_;  // the same in every run
  double usualLateness_ = 0;
  double dateAtStart_;  // of the game's clock, in ms since 1970
};
