#pragma once

#include "platform/net/UrlLoader.h"
#include "platform/time/Clock.h"

/// An HTTP call that is given up after a while: `sigError` then tells "request timeout", and
/// nothing that still comes is reported.
class URLLoaderWithTimeout : public UrlLoader {
 public:
  void loadWithTimeout(const HttpRequest& request, double timeout = 30);  // seconds
  /// Goes on without a limit.
  void cancelObserveTimeout();

  void dispose() override;

 protected:
  void setUp() override;

 private:
  void giveUp();

  Clock::Timer timer_ = 0;
};
