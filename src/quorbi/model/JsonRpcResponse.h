#pragma once

#include <optional>

#include "platform/base/Error.h"
#include "quorbi/model/ReplyParser.h"

/// One reply to a remote call.
struct JsonRpcResponse {
  QString jsonrpc = "2.0";
  int id = 0;
  QByteArray json;  // the result as it came
  std::any result;  // and what the parser made of it
  std::optional<Error> error;

  /// Throws when the text isn't a JSON-RPC response, or when the parser throws.
  static JsonRpcResponse parse(const QByteArray& text, ReplyParser parser);
  /// The refusal in a text that may also be any other JSON document.
  static std::optional<Error> refusalIn(const QByteArray& text);

  QString toString() const;
};
