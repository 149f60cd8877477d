#pragma once

#include "async/Future.h"
#include "platform/base/Value.h"

/// Calls procedures of a server for a `Model`: JSON-RPC 2.0, one POST a call.
class RemotingConnection : public Object {
 public:
  void connect(const QString& url) { url_ = url; }
  /// Fails when the call doesn't get through, the reply is no result, or the server reports a
  /// fault.
  virtual Future<Value> call(const QString& procedure, const ValueList& arguments);

 private:
  QString url_;
  int lastId_ = 0;
};
