/*
 * Builds a call's HTTP request from its path, query, body and content type, leaving out the path,
 * query or type that is empty.
 */
#include "quorbi/model/RestMethod.h"

HttpRequest RestMethod::toUrlRequest(const QString& endPoint) const {
  HttpRequest request{.url = endPoint, .method = method(), .headers = {}, .body = data_};
  if (!action_.isEmpty()) request.url += "/" + action_;
  // `query_` is for an action without a query of its own, since this begins one with "?".
  if (!query_.empty()) request.url += "?" + HttpRequest::query(query_);
  if (!contentType_.isEmpty()) request.headers.emplace_back("content-type", contentType_);
  return request;
}

QString RestMethod::toString() const {
  return JsonRpcRequest::toString() +
         QStringLiteral("{action=%1,data=%2,contentType=%3}")
             .arg(action_, data_.isNull() ? "null" : QString::number(data_.size()) + " bytes",
                  contentType_);
}
