#include "ui/parameter/ItemParameter.h"

#include <algorithm>

namespace {

struct ParameterKind {
  QStringView key;
  unsigned color = 0x999999;
  int unlockLevel = 1;
};

constexpr ParameterKind ParameterKinds[] = {
    {u"シンプル", 0x4A72F9, 2},      {u"和風", 0x408D33, 3},       {u"クール", 0x8F44B5, 5},
    {u"キュート", 0xEC8F04, 6},      {u"デリシャス", 0xCC3333, 8}, {u"アンティーク", 0x999999, 9},
    {u"ナチュラル", 0x22BDA3, 10},   {u"アニマル", 0xF54E16, 11},  {u"インテリ", 0x7698A9, 13},
    {u"ブリリアント", 0xA5A91E, 12}, {u"お部屋ポイント"}};

ParameterKind parameterKind(QStringView key) {
  const auto* found = std::ranges::find(ParameterKinds, key, &ParameterKind::key);
  return found == std::end(ParameterKinds) ? ParameterKind{key} : *found;
}

}  // namespace

const std::vector<QString>& ItemParameter::getValidParameterKeys() {
  static const std::vector<QString> keys = [] {
    std::vector<QString> all;
    for (const ParameterKind& kind : ParameterKinds) all.push_back(kind.key.toString());
    return all;
  }();
  return keys;
}

unsigned ItemParameter::getColor(const QString& key) {
  return key == u"アート" ? 0xC172AA : parameterKind(key).color;
}

int ItemParameter::getUnlockLevel(const QString& key) {
  return parameterKind(key).unlockLevel;
}

QString ItemParameter::getUnlockParameterByLevel(int level) {
  const auto* found = std::ranges::find(ParameterKinds, level, &ParameterKind::unlockLevel);
  return level == 1 || found == std::end(ParameterKinds) ? QString() : found->key.toString();
}
