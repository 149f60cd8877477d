/*
 * Fetches a strip from the comic service and remembers its `view_date`, which the bonus and share
 * calls send to say which strip they mean. A failed fetch leaves the earlier value in force.
 */
#include "service/FourkomaService.h"

#include "async/Futures.h"
#include "platform/net/Servers.h"

Future<Ref<Fourkoma>> FourkomaService::getFourkoma(const QDateTime& date) {
  QString url = Servers::comicService() + "/app/get_fourkoma";
  // The day is taken in the device's time zone, whatever zone the date came in.
  if (date.isValid()) url += "?date=" + date.toLocalTime().toString("yyyyMMdd");
  return Futures::loadByteArray(url).chain(this, [this](const QByteArray& text) {
    Result<Ref<Fourkoma>> strip = Json::parse<Ref<Fourkoma>>(text);
    if (!strip) return Futures::error<Ref<Fourkoma>>(strip.error());
    // JSON `null` parses without an error, so it becomes one here, before `view_date` is read.
    if (!*strip) return Futures::error<Ref<Fourkoma>>({Error::Kind::Data, "the answer is empty"});
    *currentViewDate_ = (*strip)->view_date;
    return Futures::success(*strip);
  });
}

FourkomaService::Changes FourkomaService::getBonus() {
  return changeOnce("getBonus", currentViewDate());
}

FourkomaService::Changes FourkomaService::getShareBonus() {
  return changeOnce("getShareBonus", currentViewDate());
}

FourkomaService::Changes FourkomaService::share(const QString& provider, const QString& message,
                                                const QString& imageUrl) {
  return changeOnce("share", currentViewDate(), provider, orEmpty(message), imageUrl);
}
