#include "helper/system/NetworkUtil.h"

#include "async/Futures.h"
#include "platform/base/App.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"
#include "zel/util/RandomUtil.h"

Future<int> NetworkUtil::checkNetworkSpeed(double timeoutSeconds) {
  // Another address each time, so that nothing on the way answers for the server.
  QString address = Servers::contentBucket() + "/check.txt?" +
                    QString::number(RandomUtil::generateInt(0, INT_MAX));
  return Futures::loadString(address)
      .within(timeoutSeconds)
      .chain(app(),
             [start = Clock::now()](const QString& body) {
               return body == "test" ? qRound(Clock::now() - start) : -1;
             })
      .recover(app(), [] { return -1; });
}
