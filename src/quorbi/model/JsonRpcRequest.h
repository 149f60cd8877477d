#pragma once

#include <QJsonArray>
#include <QUuid>

#include "platform/base/ClassInfo.h"
#include "platform/base/Record.h"
#include "platform/net/HttpRequest.h"

/// One remote call: the method's name and its arguments, which may be anything that records may
/// hold, records too. An empty `std::optional` or `Ref`, and a `QString` that is none (`isNull`),
/// go out as null. A call that is sent again keeps its id.
class JsonRpcRequest : public Object {
 public:
  template <class... Args>
  explicit JsonRpcRequest(QString method, const Args&... args)
      : method_(std::move(method)), params_{parameter(args)...} {}

  /// A call that changes nothing, so that whoever waits for it may give up at any time.
  template <class... Args>
  static Ref<JsonRpcRequest> reading(const QString& method, const Args&... args) {
    auto request = make<JsonRpcRequest>(method, args...);
    request->onlyReads = true;
    return request;
  }

  int id() const { return id_; }
  const QString& method() const { return method_; }
  const QJsonArray& params() const { return params_; }

  /// Adds or replaces a header of this request alone.
  JsonRpcRequest* addRequestHeader(const QString& name, const QString& value);
  const HttpHeaders& requestHeaders() const { return requestHeaders_; }

  QByteArray asJson() const;
  virtual HttpRequest toUrlRequest(const QString& endPoint) const;
  QString toString() const override;
  /// The text form without the arguments, for those that hold secrets.
  QString toMaskedString() const;

  /// Goes out with every call, next to the version that players see.
  static void setInternalVersion(int version) { internalVersion_ = version; }

  bool onlyReads = false;
  bool keepsOrder = true;  // among the calls that may come again
  /// By this a server knows a call again: it's carried out once, and then answered as before. Ids
  /// begin anew with each start of the game.
  QString key = QUuid::createUuid().toString(QUuid::WithoutBraces);
  // What a refusal of this call may do to the tokens that the device holds.
  bool dropsTokens = true;
  bool renewsTokens = true;

 private:
  template <class T>
  static QJsonValue parameter(const T& value) {
    if constexpr (std::is_same_v<T, std::nullptr_t>) {
      return QJsonValue::Null;
    } else if constexpr (std::is_convertible_v<const T&, QJsonValue> && !std::is_arithmetic_v<T> &&
                         !std::is_same_v<T, QString>) {
      return value;
    } else {
      return Json::write(value);
    }
  }
  QString describe(const QString& params) const;

  static inline int nextId_ = 0;
  static inline int internalVersion_ = 149;

  int id_ = nextId_++;
  QString method_;
  QJsonArray params_;
  HttpHeaders requestHeaders_;
};
