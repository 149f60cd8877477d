#include "zel/loader/ImageLoader.h"

#include <QCryptographicHash>

#include "async/Futures.h"
#include "platform/files/Files.h"
#include "zel/loader/URLLoaderWithTimeout.h"

namespace {

File cacheFile(const QString& url) {
  QByteArray name = QCryptographicHash::hash(url.toUtf8(), QCryptographicHash::Sha256).toHex();
  return Files::caches("image_" + QString::fromLatin1(name));
}

Future<QByteArray> fetch(const QString& url) {
  Completer<QByteArray> done;
  auto loader = make<URLLoaderWithTimeout>();
  QString message = "image fetch failed   target:" + loader->toString();
  auto fail = [=] { done.completeError(Error(Error::Kind::Network, message)); };
  loader->sigComplete.add(loader.get(), [=, loader = loader.get()] {
    if (loader->status() >= 400) return fail();
    done.complete(loader->bytes());
  });
  loader->sigError.add(loader.get(), fail);
  loader->loadWithTimeout({.url = url}, ImageLoader::requestTimeOut);
  return done.future();
}

Future<Ref<Bitmap>> decode(const QByteArray& bytes) {
  return Futures::loaderLoadBytes(bytes).chain(make<Object>().get(), [](const Ref<Node>& content) {
    auto picture = content.as<Bitmap>();
    return picture ? Futures::success(picture)
                   : Futures::error<Ref<Bitmap>>(Error(Error::Kind::Data, "not a still picture"));
  });
}

Future<Ref<Bitmap>> fetchAndKeep(const QString& url) {
  return fetch(url).chain(make<Object>().get(), [url](const QByteArray& bytes) {
    return decode(bytes).chain(make<Object>().get(), [=](const Ref<Bitmap>& picture) {
      cacheFile(url).write(bytes);  // without it, the picture is fetched again next time
      return picture;
    });
  });
}

}  // namespace

Future<Ref<Bitmap>> ImageLoader::getImage(const QString& url) {
  Result<QByteArray> kept = cacheFile(url).read();
  if (!kept) return fetchAndKeep(url);
  return decode(*kept).recover(make<Object>().get(), [url] { return fetchAndKeep(url); });
}

bool ImageLoader::hasImage(const QString& url) {
  return cacheFile(url).exists();
}

void ImageLoader::removeCache(const QString& url) {
  cacheFile(url).remove();
}
