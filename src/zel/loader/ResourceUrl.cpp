/*
 * Turns paths into full addresses on the content servers and loads them, with the bucket as a
 * second chance while `cloudfront` is on. `connectLoaders` plugs this into clip loaders, and a
 * plain request into web views, so it has to run before they fetch anything this way.
 */
#include "zel/loader/ResourceUrl.h"

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "platform/base/App.h"
#include "platform/clip/Loader.h"
#include "platform/net/Network.h"
#include "platform/net/Servers.h"
#include "platform/web/WebView.h"

namespace {

template <class T>
Future<T> loadFromEither(const QString& path, Future<T> (*load)(const QString& url)) {
  // The switch is read at each call, so changing it affects later loads but not those under way.
  if (!ResourceUrl::cloudfront) return load(ResourceUrl::s3Url() + path);
  return load(ResourceUrl::cloundfrontUrl() + path).recover(app(), [=] {
    return load(ResourceUrl::s3Url() + path);
  });
}

// Answers either with the page and an empty error, or with the error's text and the rest empty.
void fetchPage(const QString& address, const WebView::Answer& answer) {
  Futures::urlRequest2(
      {.url = address, .maxReplyBytes = WebView::MaxReplyBytes, .silence = Network::FileSilence})
      .then(
          app(),
          [answer](const Ref<HttpResult>& result) {
            answer({.location = result->responseURL(),
                    .type = result->contentType(),
                    .body = result->urlLoader()->bytes(),
                    .error = {}});
          },
          [answer](const Error& error) {
            answer({.location = {}, .type = {}, .body = {}, .error = error.toString()});
          });
}

}  // namespace

QString ResourceUrl::cloundfrontUrl() {
  return Servers::content();
}

QString ResourceUrl::s3Url() {
  return Servers::contentBucket();
}

Future<QByteArray> ResourceUrl::loadByteArray(const QString& path) {
  return loadFromEither(path, &Futures::loadByteArray);
}

Future<QString> ResourceUrl::loadString(const QString& path) {
  return loadFromEither(path, &Futures::loadString);
}

void ResourceUrl::connectLoaders() {
  Loader::setFetcher([](const QString& address) {
    // "/icon/apple.svg" gets both tries; a full address is asked just once, where it points.
    return address.startsWith('/') ? loadByteArray(address) : Futures::loadByteArray(address);
  });
  WebView::setFetcher(fetchPage);
}
