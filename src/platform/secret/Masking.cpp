/*
 * Copies a value, going down through lists and maps, and puts "***" in place of map fields whose
 * keys suggest a secret.
 */
#include "platform/secret/Masking.h"

#include <algorithm>

namespace {

bool holdsSecret(const QString& key, const Value& value) {
  // The codes of errors are numbers, and are what a log is read for.
  if (key == "code" || key == "codes") return !value.isNumber();
  static const QString words[] = {"token",     "password",     "receipt", "secret",
                                  "signature", "purchaseCode", "giftCode"};
  // Part of a key is enough, in any case: "accessToken" holds "token".
  return std::ranges::any_of(
      words, [&](const QString& word) { return key.contains(word, Qt::CaseInsensitive); });
}

}  // namespace

Value masked(const Value& value) {
  if (value.isList()) {
    ValueList list;
    for (const Value& element : value.toList()) list.push_back(masked(element));
    return list;
  }
  if (!value.isMap()) return value;
  ValueMap map;
  for (const auto& [key, field] : value.toMap()) {
    // A match hides a whole list or map under that key, without looking inside.
    map[key] = field && holdsSecret(key, field) ? Value("***") : masked(field);
  }
  return map;
}
