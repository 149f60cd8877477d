/*
 * Looks for a picture in the device's cache folder first and fetches it when the file is missing
 * or can't be decoded. The file is named by the SHA-256 of the address, which gives 64 plain hex
 * digits whatever the address holds.
 */
#include "zel/loader/ImageLoader.h"

#include <QCryptographicHash>

#include "async/OutsidePicture.h"
#include "platform/base/App.h"
#include "platform/files/Files.h"

namespace {

File cacheFile(const QString& url) {
  QByteArray name = QCryptographicHash::hash(url.toUtf8(), QCryptographicHash::Sha256).toHex();
  return Files::caches("image_" + QString::fromLatin1(name));
}

Future<Ref<Pixels>> fetchAndKeep(const QString& url) {
  // When it can't be kept, the picture is fetched again next time.
  auto keep = [url](const QByteArray& bytes) { cacheFile(url).save(bytes); };
  return OutsidePicture::load(url, {.seconds = ImageLoader::requestTimeOut}, keep)
      .recover(app(), [url](const Error& error) -> Result<Ref<Pixels>> {
        // An error about the data passes as it is; others keep their kind but get a text that
        // names the address.
        if (error.kind == Error::Kind::Data) return error;
        return Error(error.kind, "image fetch failed   target:" + url);
      });
}

}  // namespace

Future<Ref<Bitmap>> ImageLoader::getImage(const QString& url) {
  auto fetch = [url] { return fetchAndKeep(url); };
  Result<QByteArray> kept = cacheFile(url).read();
  auto picture = kept ? OutsidePicture::decode(*kept).recover(app(), fetch) : fetch();
  return picture.convert(app(), [](const Ref<Pixels>& pixels) { return make<Bitmap>(pixels); });
}

bool ImageLoader::hasImage(const QString& url) {
  // Tells only that a file exists, not that it can be decoded.
  return cacheFile(url).exists();
}

void ImageLoader::removeCache(const QString& url) {
  cacheFile(url).remove();
}
