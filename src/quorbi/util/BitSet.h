#pragma once

#include <QByteArray>
#include <QJsonValue>

#include "platform/base/Record.h"

/// Many flags by number, as the server sends them: Base64 of bytes, the lowest bit first. It grows
/// as needed; what lies beyond its end is off.
class BitSet {
 public:
  BitSet() = default;
  explicit BitSet(QByteArray data) : data_(std::move(data)) {}
  static BitSet fromBase64(const QString& text);
  FIELDS(data_)

  bool readJson(const QJsonValue& json);
  QJsonValue toJson() const { return toBase64(); }

  bool get(int index) const;
  /// Gives back what it was. Throws for a negative number.
  bool set(int index, bool value = true);
  /// Drops the bytes at the end in which all are off.
  void compact();

  QString toBase64() const { return QString::fromLatin1(data_.toBase64()); }
  const QByteArray& data() const { return data_; }
  int length() const { return static_cast<int>(data_.size()) * 8; }

 private:
  QByteArray data_;
};
