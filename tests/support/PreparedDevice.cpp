/*
 * Carries a prepared player's `device.json` over into the `ClientStatus` and `ClientConfig`
 * singletons and saves both; a player without such a file leaves them untouched.
 */
#include "support/PreparedDevice.h"

#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include "model/ClientConfig.h"
#include "model/player/ClientStatus.h"
#include "platform/files/Assets.h"
#include "platform/time/Clock.h"

void prepareDevice(const QString& player) {
  QFile file(Assets::path("art") + "/../../standin/data/players/" + player + "/device.json");
  if (!file.open(QIODevice::ReadOnly)) return;  // he has never played
  const QJsonDocument device = QJsonDocument::fromJson(file.readAll());
  if (device.isNull()) throw std::runtime_error(file.fileName().toStdString() + " is no JSON");

  ClientStatus& status = ClientStatus::instance();
  for (const QJsonValue& flag : device["flags"].toArray()) status.setFlag(flag.toInt());
  // Comes before the fields are read, so that a date given in the file's `status` takes the place
  // of today's.
  status.lastShowInfoDate = Clock::date();
  Json::readFields(device["status"].toObject(), status);
  status.save();
  Json::readFields(device["config"].toObject(), ClientConfig::instance());
  ClientConfig::instance().save();
}
