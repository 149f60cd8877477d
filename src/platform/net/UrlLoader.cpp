/*
 * Hands a request to Network and turns its end into one of two signals; call_ holds the number of
 * the call under way, 0 for none.
 */
#include "platform/net/UrlLoader.h"

#include "platform/base/Guard.h"
#include "platform/net/Network.h"

void UrlLoader::load(const HttpRequest& request) {
  close();
  Ref<UrlLoader> self(this);
  call_ = Network::start(
      request, {.onProgress = [self](double loaded,
                                     double total) { self->sigProgress.dispatch(loaded, total); },
                .onEnd = [self](HttpReply reply) { self->finish(std::move(reply)); }});
}

void UrlLoader::close() {
  if (call_) Network::stop(std::exchange(call_, 0));
}

// call_ and the reply's fields are set before any listener hears of it, so a listener can read the
// reply or call load again at once.
void UrlLoader::finish(HttpReply reply) {
  call_ = 0;
  status_ = reply.status;
  headers_ = std::move(reply.headers);
  url_ = std::move(reply.url);
  bytes_ = std::move(reply.body);
  if (reply.failure.isEmpty()) {
    sigComplete.dispatch();
  } else {
    auto kind = reply.isSilence ? Error::Kind::Timeout : Error::Kind::Network;
    sigError.dispatch(Error(kind, reply.failure));
  }
}

void UrlLoader::dispose() {
  close();
  Object::dispose();
}
