#pragma once

#include "platform/time/Clock.h"
#include "service/AbstractService.h"

/// What jobs, outings and the atelier have in common: the player is at one at a time, and it ends
/// at a date. The service waits for that date, asks the server how things stand then, and tells the
/// game. It starts waiting whenever the player's record has been loaded, so what ended while the
/// game was off is told during that load. An end may be told more than once.
class ActivityService : public AbstractService {
 public:
  void setServices(Services* services) override;

 protected:
  /// Tells of an end that has come, or waits for it.
  void checkEnd();
  /// Only waits: of an end that has come, nobody is told, since he knows.
  void awaitEnd();

  /// Refusals with these codes say how things stand; that replaces the field of the player's
  /// record. When one comes without it, the server is asked.
  template <class T, class Record>
  Future<T> resyncing(const RemoteCall<T>& remote, Record UserData::* field,
                      std::vector<int> codes) {
    return remote.template onRefusal<std::optional<Record>>(
        std::move(codes), [this, field](const std::optional<Record>& record) {
          if (!record) return refetch();
          player().*field = *record;
          *known_ = {};  // he didn't know, or he wouldn't have tried
          checkEnd();
        });
  }
  /// The usual `fetch`.
  template <class Record>
  Future<> fetchInto(Record UserData::* field, const QString& method) {
    return upToDate([=, this] { return ask<Record>(method); })
        .apply([field](const Record& record) { player().*field = record; })
        .withoutValue();
  }

  /// Tells the statistics of the K-money that these changes have cost, if any.
  static void logSpending(const ChangeValues& changes, const QString& reason);

  /// Nothing while the player isn't at it.
  virtual std::optional<QDateTime> endDate() const = 0;
  /// Brings the player's record up to date on this activity.
  virtual Future<> fetch() = 0;
  virtual void tellEnd() = 0;

  void forgetPlayer() override { Clock::stop(timer_); }
  QString standing(const QString& /*method*/) const override {
    return endDate().value_or(QDateTime()).toString(Qt::ISODate);
  }

 private:
  void refetch();

  Clock::Timer timer_ = 0;
  PerPlayerAndRun<std::optional<QDateTime>> known_;  // the end that has come, of which he knows
};
