#pragma once

#include <QDateTime>

#include "async/Future.h"
#include "platform/base/Signal.h"
#include "quorbi/model/JsonRpcRequest.h"
#include "quorbi/model/JsonRpcResponse.h"

class HttpResult;

/// Sends remote calls to one address and reads the replies. Every failure is the error of the
/// call's future, as `JsonRpcError` describes it; nothing is sent twice. The game's services derive
/// from `QuorbiRpc`, which adds the player's login.
class JsonRpc : public Object {
 public:
  /// The full address of the service; set once, at the start.
  QString endPoint;

  /// The whole response; its `result` holds a `ReplyOf<Shape>`.
  template <class Shape = void>
  Future<JsonRpcResponse> post(const Ref<JsonRpcRequest>& request) {
    return exchange(request->toUrlRequest(endPoint), readReply<Shape>);
  }

  /// The server's date at this moment, as its replies tell it. Plain calls tell it in development
  /// builds alone.
  static Signal<const QDateTime&>& sigServerDate();
  static void setDevelopment(bool development) { isDevelopment_ = development; }

 protected:
  virtual Future<JsonRpcResponse> exchange(const HttpRequest& request, ReplyParser parser);

  static void syncServerDate(double startTime, double endTime, const HttpResult& result);
  /// What `read` gives back, or the error that it throws or finds.
  static Result<JsonRpcResponse> outcomeOf(const std::function<JsonRpcResponse()>& read);

 private:
  static inline bool isDevelopment_ = false;
};
