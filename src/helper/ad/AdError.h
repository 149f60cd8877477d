#pragma once

#include <optional>

#include "platform/base/Error.h"

/// Why no ad could be played. It travels as the data of an `Error`.
class AdError : public Object {
 public:
  AdError(bool noFill, std::optional<Error> cause) : noFill(noFill), cause(std::move(cause)) {}

  const bool noFill;  // some unit that was tried had no ad
  const std::optional<Error> cause;

  static Error of(bool noFill, std::optional<Error> cause = {}) {
    auto error = make<AdError>(noFill, std::move(cause));
    return {Error::Kind::General, error->toString(), 0, error};
  }
  /// Null for errors of other kinds.
  static Ref<AdError> in(const Error& error) {
    return error.data.isObject() ? error.data.toObject<Object>().as<AdError>() : nullptr;
  }
  static bool isNoFill(const Error& error) {
    Ref<AdError> found = in(error);
    return found && found->noFill;
  }

  QString causeText() const { return cause ? cause->toString() : "null"; }
  QString toString() const override {
    return QString("AdError{_noFill=%1,_cause=%2}").arg(noFill ? "true" : "false", causeText());
  }
};
