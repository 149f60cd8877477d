/*
 * Cuts a reply into the raw bytes of its members, then reads just those that are needed. `Members`
 * does the cutting in its constructor, where the helpers share one cursor that moves through the
 * text; what doesn't fit the structure throws `WrongType`. The result goes to the caller's parser
 * unless the reply holds an error.
 */
#include "quorbi/model/JsonRpcResponse.h"

#include <cctype>

#include "platform/secret/Masking.h"
#include "quorbi/model/JsonRpcError.h"

namespace {

/// Splits the text of a JSON object into its members, without reading them: most of a reply is its
/// result, which is read but once, as the type that it has.
class Members {
 public:
  // `{"id":7,"result":[1,2]}` gives `id` as "7" and `result` as "[1,2]". The cuts are copies, so
  // the text may go once this is done. Of a name that comes twice, the last value stays.
  explicit Members(const QByteArray& text) : at_(text.begin()), end_(text.end()) {
    expect('{');
    while (next() != '}') {
      if (!members_.empty()) expect(',');
      QByteArray name = string();
      expect(':');
      members_[name] = value();
    }
    expect('}');
    if (next() != 0) fail();
  }

  bool has(const char* name) const { return members_.count(name) != 0; }
  // A missing member reads as JSON null: a missing id becomes 0, and a missing result reaches the
  // parser as "null".
  QByteArray operator[](const char* name) const {
    auto found = members_.find(name);
    return found == members_.end() ? QByteArray("null") : found->second;
  }
  QString version() const { return QString::fromUtf8((*this)["jsonrpc"]).remove('"'); }

 private:
  [[noreturn]] static void fail() { throw WrongType("not a JSON-RPC response"); }

  /// The next character that isn't blank; 0 at the end.
  char next() {
    while (at_ != end_ && std::isspace(static_cast<unsigned char>(*at_))) ++at_;
    return at_ == end_ ? '\0' : *at_;
  }
  void expect(char character) {
    if (next() != character) fail();
    ++at_;
  }
  QByteArray string() {
    expect('"');
    const char* from = at_;
    for (; at_ != end_ && *at_ != '"'; ++at_) {
      // A backslash takes the next character with it, so that an escaped quote doesn't end the
      // string.
      if (*at_ == '\\' && ++at_ == end_) fail();
    }
    if (at_ == end_) fail();
    return QByteArray(from, at_++ - from);
  }
  QByteArray value() {
    next();
    const char* from = at_;
    // In `[1,{"a":2}],"id":7` the depth goes 1, 2, 1, 0, so only the comma after the last bracket
    // ends the value. That comma or closing bracket is left for the constructor to check.
    for (int depth = 0; at_ != end_; ++at_) {
      char character = *at_;
      bool closes = character == '}' || character == ']';
      if (depth == 0 && (closes || character == ',')) {
        return QByteArray(from, at_ - from).trimmed();
      }
      if (closes) --depth;
      if (character == '{' || character == '[') ++depth;
      if (character == '"') {
        string();
        // `string()` stops behind the closing quote and the loop steps on once more, which would
        // skip a character.
        --at_;
      }
    }
    fail();
  }

  const char* at_;
  const char* end_;
  std::map<QByteArray, QByteArray> members_;
};

}  // namespace

JsonRpcResponse JsonRpcResponse::parse(const QByteArray& text, ReplyParser parser) {
  const Members members(text);
  JsonRpcResponse response{.jsonrpc = members.version(),
                           .id = members["id"].toInt(),
                           .json = members["result"],
                           .result = {},
                           .error = {}};
  if (members.has("error")) {
    response.error = JsonRpcError::parse(members["error"]);
  } else {
    response.result = parser({.bytes = response.json, .isJson = true});
  }
  return response;
}

std::optional<Error> JsonRpcResponse::refusalIn(const QByteArray& text) {
  if (!text.trimmed().startsWith('{')) return {};
  const Members members(text);
  // Other documents may have an `error` member too; the version tells a refusal from them.
  if (!members.has("error") || members.version() != "2.0") return {};
  return JsonRpcError::parse(members["error"]);
}

QString JsonRpcResponse::toString() const {
  auto value = Json::parse<Value>(json);
  return QStringLiteral("JsonRpcResponse{jsonrpc=%1,result=%2,id=%3,error=%4}")
      .arg(jsonrpc, value ? masked(*value).toString() : QString(), QString::number(id),
           error ? JsonRpcError::toString(*error) : "null");
}
