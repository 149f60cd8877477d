#pragma once

#include "platform/base/Error.h"

/// The error of every remote call: an `Error` of kind `Server` with the server's own code, message
/// and data. `ErrorCode` and `Errors` name the codes. Two are made on this side, for calls that
/// brought no usable answer.
class JsonRpcError {
 public:
  JsonRpcError() = delete;

  enum : int { REQUEST_TIMEOUT = 408, INTERNAL_ERROR = -32603 };

  static Error make(int code, const QString& message, Value data = {});
  /// From the JSON text in a reply. What can't be read of it is left empty.
  static Error parse(const QByteArray& text);
  /// No complete reply came.
  static Error requestTimeout(const Error& cause);
  /// The reply had a bad status or made no sense.
  static Error internalError(Value cause);

  /// Nobody knows whether the call was carried out.
  static bool isAnswerLost(const Error& error) {
    return error.code == REQUEST_TIMEOUT || error.code == INTERNAL_ERROR;
  }

  /// What to show of it. The messages of codes from 0 on are written for the player; of others, and
  /// in development, all is shown.
  static QString toString(const Error& error);
};
