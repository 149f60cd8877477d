/*
 * Packs the changes into a big-endian byte stream (amounts, script name, items, flags, checksum,
 * optional character) and returns it as Base64 in lines of 76 characters.
 */
#include "model/player/UpdateValues.h"

#include <QDataStream>
#include <QIODevice>

QString UpdateValues::toText() const {
  // No names are written, so the order is part of the format.
  const qint32 values[] = {hungry,
                           fatigue,
                           clean,
                           exp,
                           level,
                           tolmi,
                           kmoney,
                           friendPoint,
                           strokePower,
                           maxStrokePower,
                           strokeBonusTolmi,
                           strokeBonusRate,
                           maxFriendNum,
                           personalityChangePoint,
                           lastNoticeId,
                           mile};
  QByteArray bytes;
  QDataStream out(&bytes, QIODevice::WriteOnly);  // big-endian
  qint32 sum = 0;
  // Only what goes through here enters the XOR checksum; counts, script name and character stay
  // out.
  auto write = [&](qint32 value) {
    out << value;
    sum ^= value;
  };

  out << qint32(std::size(values) + 1);  // one more than there are
  for (qint32 value : values) write(value);
  QByteArray name = script.toUtf8();
  out << quint16(name.size());
  out.writeRawData(name.data(), quint16(name.size()));
  out << qint32(items.size());
  for (auto [id, num] : items) {
    write(id);
    write(num);
  }
  out << qint32(flags.size());
  for (int flag : flags) write(flag);
  // The bool tells whether a character's number follows.
  out << sum << bool(personalityInfo);
  if (personalityInfo) out << qint32(personalityInfo->id);

  constexpr int LineLength = 76;
  QString text = QString::fromLatin1(bytes.toBase64());
  // The step is 77 because the inserted break takes a place itself: breaks land at 76, 153 and so
  // on.
  for (qsizetype end = LineLength; end <= text.size(); end += LineLength + 1)
    text.insert(end, '\n');
  return text;
}
