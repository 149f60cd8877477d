#pragma once

#include <typeinfo>

#include "platform/base/Object.h"

/// A class as a value: scenes and room modes are requested, looked up and named by it.
class ClassInfo {
 public:
  using Test = bool (*)(const Object&);
  using Construct = Ref<Object> (*)();

  ClassInfo(const std::type_info& type, Test test, Construct construct)
      : type_(type), test_(test), construct_(construct) {}

  /// The class's name without namespaces.
  QString name() const { return plainName(type_); }
  /// Whether the object is of this class or of one derived from it.
  bool isInstance(const Object& object) const { return test_(object); }
  template <class T>
  bool isInstance(const Ref<T>& object) const {
    return object && isInstance(*object);
  }
  /// A new object made without arguments. Throws for classes that need some.
  Ref<Object> create() const;

  static QString plainName(const std::type_info& type);

  friend bool operator==(const ClassInfo& a, const ClassInfo& b) { return a.type_ == b.type_; }

 private:
  const std::type_info& type_;
  Test test_;
  Construct construct_;
};

template <class T>
const ClassInfo& classOf();

/// Makes an object: constructs it, then runs its `setUp`.
template <class T, class... Args>
Ref<T> make(Args&&... args) {
  T* raw = new T(std::forward<Args>(args)...);
  Ref<T> object(raw);
  static_cast<Object*>(raw)->finishMaking(classOf<T>());
  return object;
}

template <class T>
const ClassInfo& classOf() {
  static const ClassInfo info(
      typeid(T), [](const Object& object) { return dynamic_cast<const T*>(&object) != nullptr; },
      []() -> ClassInfo::Construct {
        if constexpr (std::is_default_constructible_v<T> && std::is_base_of_v<Object, T>) {
          return []() -> Ref<Object> { return make<T>(); };
        } else {
          return nullptr;
        }
      }());
  return info;
}
