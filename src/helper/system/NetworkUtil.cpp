#include "helper/system/NetworkUtil.h"

#include "async/Futures.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"
#include "zel/util/RandomUtil.h"

Future<int> NetworkUtil::checkNetworkSpeed(double timeoutSeconds) {
  Completer<int> took;
  auto probe = make<Object>();
  auto giveUp = [took] { took.complete(-1); };
  // Another address each time, so that nothing on the way answers for the server.
  QString address = Servers::contentBucket() + "/check.txt?" +
                    QString::number(RandomUtil::generateInt(0, INT_MAX));
  Futures::loadString(address)
      .then(
          probe.get(),
          [took, start = Clock::now()](const QString& body) {
            took.complete(body == "test" ? qRound(Clock::now() - start) : -1);
          },
          giveUp)
      .setTimeout(timeoutSeconds, probe.get(), giveUp);
  return took.future();
}
