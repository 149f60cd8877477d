/*
 * Keeps a log file of separate records for developers, and reads such files back. setDevelopers()
 * has to come before initialize(), which decides from the player's id whether to log and names the
 * file. log() and breakline() write to it only while that switch is on and a file name is set. A
 * record is two bytes of length, high byte first, then UTF-8 text; record() and readLog() must
 * agree on this.
 */
#include "util/LocalLogUtil.h"

#include <QtEndian>

#include "model/AppVersion.h"
#include "model/DebugConfig.h"
#include "platform/time/Clock.h"
#include "ui/toast/Toast.h"
#include "zel/core/Console.h"

namespace {

constexpr int LongestRecord = 65'535;  // bytes

PerProgram<QStringList> releaseDevelopers, developmentDevelopers;
PerProgram<QString> fileName;  // empty until a boot has made one

/// Its length, then the text. One that is too long ends earlier, between two characters.
QByteArray record(const QString& text) {
  QByteArray bytes = text.toUtf8();
  if (bytes.size() > LongestRecord) {
    // Bytes of the form 10xxxxxx continue a character. If a three-byte character starts at 65,534,
    // byte 65,535 continues it, so the end moves back to 65,534 and the character is dropped
    // whole.
    qsizetype end = LongestRecord;
    while ((bytes[end] & 0xC0) == 0x80) --end;
    bytes.truncate(end);
  }
  char length[2];
  qToBigEndian(static_cast<quint16>(bytes.size()), length);
  return QByteArray(length, 2) + bytes;
}

Result<> write(const QByteArray& records) {
  return (LocalLogUtil::logRootDirectory() / fileName).append(records);
}

}  // namespace

void LocalLogUtil::setDevelopers(const QStringList& inRelease, const QStringList& inDevelopment) {
  releaseDevelopers = inRelease;
  developmentDevelopers = inDevelopment;
}

bool LocalLogUtil::isDeveloper(const QString& userId) {
  return (AppVersion::isRelease() ? releaseDevelopers : developmentDevelopers).contains(userId);
}

void LocalLogUtil::initialize(const QString& userId) {
  DebugConfig::enableDebugConsole = isDeveloper(userId);
  if (!DebugConfig::enableDebugConsole) return;
  QDateTime now = Clock::date().toLocalTime();
  QString before = std::exchange(fileName, now.toString("yyyyMMddHHmm") + ".txt");
  if (!write(record("boot " + now.toString("yyyy/M/d H:mm") + "\n") +
             record(QString(23, '=') + "\n"))) {
    // Without its first records the new file isn't used; the name from before comes back, empty if
    // there was none.
    fileName = before;
    return;
  }
  Toast::show("開発ログ記録モードで起動しました", 8);
}

void LocalLogUtil::log(const QString& text) {
  QString line = Clock::date().toLocalTime().toString("H:mm") + "> " + text;
  if (DebugConfig::enableDebugConsole && !fileName.isEmpty()) write(record(line + "\n"));
  if (DebugConfig::isDevelopment) Console::log(line);
}

void LocalLogUtil::breakline() {
  if (DebugConfig::enableDebugConsole && !fileName.isEmpty()) write(record("\n"));
}

Result<QStringList> LocalLogUtil::readLog(const File& file) {
  auto read = file.read();
  if (!read) return read.error();
  QStringList texts;
  for (QByteArrayView rest = *read; rest.size() >= 2;) {
    qsizetype length = qFromBigEndian<quint16>(rest.data());
    // A last record that was cut short is left out: a length of 5 needs 7 bytes in all.
    if (rest.size() < 2 + length) break;
    texts << QString::fromUtf8(rest.sliced(2, length));
    rest = rest.sliced(2 + length);
  }
  return texts;
}
