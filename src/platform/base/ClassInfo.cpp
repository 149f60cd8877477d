/*
 * Makes objects from a class value and derives readable class names from type information.
 */
#include "platform/base/ClassInfo.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

Ref<Object> ClassInfo::create() const {
  if (!construct_) {
    throw std::logic_error(name().toStdString() + " can't be made without arguments");
  }
  return construct_();
}

QString ClassInfo::plainName(const std::type_info& type) {
  std::unique_ptr<char, decltype(&std::free)> text(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  QString name = text ? QString::fromUtf8(text.get()) : QString::fromUtf8(type.name());
  // Looks for the scope only before the template arguments: "a::B<c::D>" gives "B<c::D>", not
  // "D>".
  int arguments = name.indexOf('<');
  int scope = name.lastIndexOf("::", arguments < 0 ? -1 : arguments);
  return scope < 0 ? name : name.mid(scope + 2);
}
