#pragma once

#include "platform/base/Error.h"
#include "platform/base/Signal.h"
#include "platform/net/HttpRequest.h"

struct HttpReply;

/// Makes one HTTP call at a time and keeps its reply. Most code uses the loading functions of
/// `Futures` instead, which stand on this.
///
/// A call that is under way keeps its loader alive, and `Work` tokens with it, until the last
/// listener has heard of the end. It has no time limit of its own as long as anything moves; it
/// fails after the silence that the request puts up with. Nothing is ever sent twice.
class UrlLoader : public Object {
 public:
  /// Starts the call, after `close`. The outcome never comes during this call.
  void load(const HttpRequest& request);
  /// Ends the call under way without a word to anyone.
  void close();
  bool isLoading() const { return call_ != 0; }

  /// A whole reply is there, whatever its status.
  Signal<> sigComplete;
  /// No reply, or a broken one.
  Signal<const Error&> sigError;
  /// How many bytes have come, and how many there will be; 0 when that isn't known.
  Signal<double, double> sigProgress;

  const QByteArray& bytes() const { return bytes_; }
  QString text() const { return QString::fromUtf8(bytes_); }
  int status() const { return status_; }
  const HttpHeaders& headers() const { return headers_; }
  /// Where the reply came from in the end.
  const QString& url() const { return url_; }

  void dispose() override;

 private:
  void finish(HttpReply reply);

  std::uint64_t call_ = 0;
  int status_ = 0;
  HttpHeaders headers_;
  QString url_;
  QByteArray bytes_;
};
