#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// The base of services whose calls are plain requests for what lies below their address
/// (`RestMethod`). Answers of the type "application/json" reach the parser whole; of all others it
/// gets the bytes.
class QuorbiRestAPI : public QuorbiRpc {
 public:
  bool isResource() const override { return true; }

 protected:
  Future<JsonRpcResponse> exchange(const HttpRequest& request, ReplyParser parser) override;
};
