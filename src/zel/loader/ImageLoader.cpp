#include "zel/loader/ImageLoader.h"

#include <QCryptographicHash>

#include "async/OutsidePicture.h"
#include "platform/files/Files.h"

namespace {

File cacheFile(const QString& url) {
  QByteArray name = QCryptographicHash::hash(url.toUtf8(), QCryptographicHash::Sha256).toHex();
  return Files::caches("image_" + QString::fromLatin1(name));
}

void fetchAndKeep(const QString& url, const Completer<Ref<Bitmap>>& result) {
  // When it can't be kept, the picture is fetched again next time.
  auto keep = [url](const QByteArray& bytes) { cacheFile(url).write(bytes); };
  OutsidePicture::load(url, {.seconds = ImageLoader::requestTimeOut}, keep)
      .then(
          make<Object>().get(),
          [=](const Ref<Pixels>& pixels) { result.complete(make<Bitmap>(pixels)); },
          [=](const Error& error) {
            if (error.kind == Error::Kind::Data) return result.completeError(error);
            result.completeError(Error(error.kind, "image fetch failed   target:" + url));
          });
}

}  // namespace

Future<Ref<Bitmap>> ImageLoader::getImage(const QString& url) {
  Completer<Ref<Bitmap>> result;
  if (Result<QByteArray> kept = cacheFile(url).read()) {
    OutsidePicture::decode(*kept).then(
        make<Object>().get(),
        [=](const Ref<Pixels>& pixels) { result.complete(make<Bitmap>(pixels)); },
        [=] { fetchAndKeep(url, result); });
  } else {
    fetchAndKeep(url, result);
  }
  return result.future();
}

bool ImageLoader::hasImage(const QString& url) {
  return cacheFile(url).exists();
}

void ImageLoader::removeCache(const QString& url) {
  cacheFile(url).remove();
}
