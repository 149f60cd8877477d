#pragma once

#include <QString>

#include "platform/base/Value.h"

/// What went wrong in the outside world: the network, a file, data. Errors of this kind are never
/// thrown; they arrive as the error of a future or of a loader.
struct Error {
  enum class Kind : std::uint8_t {
    General,
    Timeout,    // a wait was given up
    Cancelled,  // the object that a step belonged to was disposed of first
    Network,    // no answer, or a broken one
    Http,       // an answer with a status from 400 on; `code` is the status
    Server,     // the server refused the call; `code` and `data` are its own
    File,
    Data,  // something that arrived can't be read
  };

  Kind kind = Kind::General;
  int code = 0;
  QString message;
  Value data;  // what else the one who failed hands on

  Error() = default;
  explicit Error(QString message) : message(std::move(message)) {}
  Error(Kind kind, QString message, int code = 0, Value data = {})
      : kind(kind), code(code), message(std::move(message)), data(std::move(data)) {}

  /// The text form that can be shown: the message, and the code when there is one.
  QString toString() const {
    return code == 0 ? message : message + " (" + QString::number(code) + ")";
  }
};
