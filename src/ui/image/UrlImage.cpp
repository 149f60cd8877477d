/*
 * Shows the picture of an address by way of the cache "url_image". Kept bytes are decoded first;
 * when there are none, or they can't be decoded, the picture is fetched and its bytes are put
 * there under the address.
 */
#include "ui/image/UrlImage.h"

#include "async/OutsidePicture.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "service/CacheService.h"
#include "zel/loader/Cache.h"

void UrlImage::setUp() {
  FramedImage::setUp();
  replace(url_);
}

void UrlImage::replace(const QString& url) {
  url_ = url;
  if (url.isEmpty()) return clear();
  Ref<Cache> cache = $cache().getOrCreateCache("url_image");
  auto fetch = [=] {
    return OutsidePicture::load(url, {}, [=](const QByteArray& bytes) { cache->put(url, bytes); });
  };
  auto kept = cache->get(url);
  auto coming = kept ? OutsidePicture::decode(*kept).recover(this, fetch) : fetch();
  show(coming.chain(this,
                    [](const Ref<Pixels>& pixels) -> Ref<Node> { return make<Bitmap>(pixels); }));
}
