#pragma once

#include <optional>

#include "platform/base/Error.h"

/// What came of a call into the outside world that answers at once, such as reading a file: a value
/// or an error. Using the value of a failed call throws.
template <class T = void>
class Result {
 public:
  Result(T value) : value_(std::move(value)) {}
  Result(Error error) : error_(std::move(error)) {}

  explicit operator bool() const { return value_.has_value(); }
  T& operator*() { return value(); }
  const T& operator*() const { return value(); }
  T* operator->() { return &value(); }
  const T* operator->() const { return &value(); }
  const Error& error() const { return error_; }

 private:
  T& value() { return const_cast<T&>(std::as_const(*this).value()); }
  const T& value() const {
    if (!value_) throw std::runtime_error(error_.toString().toStdString());
    return *value_;
  }

  std::optional<T> value_;
  Error error_;
};

template <>
class Result<void> {
 public:
  Result() = default;
  Result(Error error) : error_(std::move(error)) {}

  explicit operator bool() const { return !error_; }
  const Error& error() const { return *error_; }

 private:
  std::optional<Error> error_;
};
