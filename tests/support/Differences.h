/*
 * Compares two JSON values and lists where they part, one line for each place, so that a test can
 * show what changed between two runs. Arrays and objects are walked down together, each step
 * adding to the path, and values that vary by chance are let pass when both sides have one.
 */
#pragma once

#include <gtest/gtest.h>

#include <QDateTime>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QRegularExpression>
#include <set>

/// What differs from one time to the next, though the same has happened.
inline bool isByChance(const QJsonValue& value) {
  static const QRegularExpression name("^\\w{24,}(\\.jpg)?$");
  const QString text = value.toString();
  return value.toInteger() > 1e12 || QDateTime::fromString(text, Qt::ISODate).isValid() ||
         name.match(text).hasMatch();
}

/// As lines of ".place [one,other]".
inline QStringList differences(const QJsonValue& one, const QJsonValue& other,
                               const QString& at = {}) {
  // It takes both sides: two numbers such as 1700000000000 and 1700000005000 count as the same,
  // but a date against an empty text is reported.
  if (one == other || (isByChance(one) && isByChance(other))) return {};
  QStringList found;
  if (one.isArray() && other.isArray()) {
    const qsizetype size = std::max(one.toArray().size(), other.toArray().size());
    // A list of numbers may end before its last zeros.
    auto entry = [](const QJsonValue& list, int i) {
      return i < list.toArray().size() ? list[i] : 0;
    };
    for (int i = 0; i < size; ++i) {
      found += differences(entry(one, i), entry(other, i), at + "." + QString::number(i));
    }
    return found;
  }
  if (one.isObject() && other.isObject()) {
    // The keys of both sides, since one that a single side has is a difference too.
    const QStringList keys = one.toObject().keys() + other.toObject().keys();
    for (const QString& key : std::set(keys.begin(), keys.end())) {
      found += differences(one[key], other[key], at + "." + key);
    }
    return found;
  }
  return {at + " " + QJsonDocument(QJsonArray{one, other}).toJson(QJsonDocument::Compact)};
}

#define EXPECT_SAME(one, other) \
  EXPECT_EQ(differences(one, other).join('\n').left(900).toStdString(), "")
