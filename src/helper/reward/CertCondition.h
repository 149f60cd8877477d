#pragma once

#include "model/Item.h"
#include "platform/base/Value.h"

/// Reads the condition of a certificate. What the table lacks, or has in another form, is 0 or
/// empty.
class CertCondition {
 public:
  explicit CertCondition(Value fields) : fields_(std::move(fields)) {}

  template <class... Types>
  bool is(Types... types) const {
    Value type = fields_["type"];
    return type.isText() && ((type.toText() == types) || ...);
  }

  int number(const char* key) const { return numberOf(fields_[key]); }

  std::vector<int> numbers(const char* key) const {
    std::vector<int> numbers;
    if (Value list = fields_[key]; list.isList()) {
      for (const Value& entry : list.toList()) numbers.push_back(numberOf(entry));
    }
    return numbers;
  }

  /// Of a map from item to count.
  std::vector<Ref<Item>> items(const char* key) const {
    std::vector<Ref<Item>> items;
    if (Value map = fields_[key]; map.isMap()) {
      for (const auto& [id, num] : map.toMap())
        items.push_back(Item::create(id.toInt(), numberOf(num)));
    }
    return items;
  }

 private:
  static int numberOf(const Value& value) { return value.isNumber() ? value.toInt() : 0; }

  Value fields_;
};
