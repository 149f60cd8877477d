#pragma once

#include <functional>

#include "platform/net/HttpRequest.h"

/// What came back: a whole reply, or the reason why there is none.
struct HttpReply {
  int status = 0;
  HttpHeaders headers;
  QString url;
  QByteArray body;
  QString failure;
  bool isSilence = false;  // it was given up, since nothing came any more
};

/// Carries out the HTTP calls of `UrlLoader`. All of it happens on a thread of its own, which
/// starts with the first call, so that neither encryption nor a hundred replies at once cost the
/// game a frame.
///
/// Certificates are checked, and plain HTTP reaches this machine alone. A redirect may change the
/// address ten times, never from HTTPS to plain HTTP, and doesn't take the sign-in data along.
class Network {
 public:
  using Call = std::uint64_t;  // 0 is no call
  struct Listener {
    std::function<void(double loaded, double total)> onProgress;
    std::function<void(HttpReply)> onEnd;
  };

  /// How many seconds of silence a file is worth. It may lie in two places, and the player waits
  /// for both.
  static constexpr int FileSilence = 10;

  Network() = delete;
  /// The listener is called on the main thread, and never during this call.
  static Call start(const HttpRequest& request, Listener listener);
  /// The listener hears no more.
  static void stop(Call call);

  static int callsUnderWay();
  /// That name or number is this machine itself.
  static bool isLoopback(const QString& host);

  /// For a game whose clock is moved by hand: how many of its seconds the reply to a call takes.
  static void setLateness(std::function<double(const HttpRequest&)> lateness);
};
