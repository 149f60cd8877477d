/*
 * Sends an entry to the platform's system log and records its data in the console. The data is
 * masked once, before either of them gets it.
 */
#include "quorbi/QuorbiLogger.h"

#include <QJsonArray>
#include <QJsonDocument>

#include "platform/secret/Masking.h"
#include "platform/time/Clock.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/Person.h"
#include "quorbi/model/QuorbiConfig.h"
#include "quorbi/rpc/SystemLogRpc.h"
#include "zel/core/Console.h"

namespace {

/// Errors are reported from here; this must not add one.
QJsonValue toJson(const Value& data) {
  try {
    return data ? data.toJson() : QJsonValue::Null;
  } catch (const WrongType&) {
    // Data that has no JSON form is reported as its text instead of throwing.
    return data.toString();
  }
}

}  // namespace

void QuorbiLogger::log(SystemLogLevel level, const QString& tag, const Value& data) {
  const Ref<Person>& user = quorbi_->config()->user;
  QJsonValue json = toJson(masked(data));
  quorbi_->systemLog->log(Clock::date(), quorbi_->setting().id, level,
                          user ? QJsonValue(user->id) : QJsonValue::Null, tag, json);
  // Qt writes lone values only inside a list.
  QByteArray text = QJsonDocument(QJsonArray{json}).toJson(QJsonDocument::Compact);
  // Cuts off the list's brackets: the value 5 is written as "[5]" and recorded as "5".
  Console::record(QString::fromUtf8(text.mid(1, text.size() - 2)));
}
