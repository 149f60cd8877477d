#pragma once

#include "quorbi/model/JsonRpcRequest.h"

/// A call for something that lies below a service's address, such as a table of the master data.
class RestMethod : public JsonRpcRequest {
 public:
  /// The HTTP method is "get" or "post". The action is a path, and may bring a query of its own.
  RestMethod(const QString& httpMethod, QString action, QByteArray data = {},
             HttpHeaders query = {}, QString contentType = "application/octet-stream")
      : JsonRpcRequest(httpMethod),
        action_(std::move(action)),
        data_(std::move(data)),
        query_(std::move(query)),
        contentType_(std::move(contentType)) {
    onlyReads = httpMethod == "get";
  }

  HttpRequest toUrlRequest(const QString& endPoint) const override;
  QString toString() const override;

 private:
  QString action_;
  QByteArray data_;
  HttpHeaders query_;
  QString contentType_;
};
