#pragma once

#include "platform/net/UrlLoader.h"

/// The outcome of one HTTP request that got a whole reply, a welcome one or not.
class HttpResult : public Object {
 public:
  explicit HttpResult(Ref<UrlLoader> urlLoader) : urlLoader_(std::move(urlLoader)) {}

  /// Holds the body, of failed requests too.
  const Ref<UrlLoader>& urlLoader() const { return urlLoader_; }
  const HttpHeaders& responseHeaders() const { return urlLoader_->headers(); }
  const QString& responseURL() const { return urlLoader_->url(); }
  int status() const { return urlLoader_->status(); }
  /// Null when the reply doesn't say.
  QString contentType() const;

  QString toString() const override;

 private:
  Ref<UrlLoader> urlLoader_;
};
