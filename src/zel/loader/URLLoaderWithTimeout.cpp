/*
 * Starts a timer along with a request and stops it when the call completes, fails, is replaced or
 * is disposed of. If the timer is first, the call is closed and then reported as an error.
 */
#include "zel/loader/URLLoaderWithTimeout.h"

void URLLoaderWithTimeout::setUp() {
  UrlLoader::setUp();
  sigComplete.add(this, &URLLoaderWithTimeout::cancelObserveTimeout);
  sigError.add(this, &URLLoaderWithTimeout::cancelObserveTimeout);
}

void URLLoaderWithTimeout::loadWithTimeout(const HttpRequest& request, double timeout) {
  cancelObserveTimeout();
  timer_ = Clock::after(this, timeout, &URLLoaderWithTimeout::giveUp);
  load(request);
}

void URLLoaderWithTimeout::cancelObserveTimeout() {
  // Zeroed at once, so that stopping twice does no harm to a later timer.
  Clock::stop(std::exchange(timer_, 0));
}

void URLLoaderWithTimeout::giveUp() {
  close();
  sigError.dispatch(Error(Error::Kind::Timeout, "request timeout"));
}

void URLLoaderWithTimeout::dispose() {
  cancelObserveTimeout();
  UrlLoader::dispose();
}
