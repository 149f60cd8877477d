#include "async/OutsidePicture.h"

#include <QImage>

#include "platform/net/Network.h"
#include "platform/net/Servers.h"
#include "platform/net/UrlLoader.h"
#include "platform/time/Background.h"
#include "platform/time/Clock.h"

Future<Ref<Pixels>> OutsidePicture::load(const QString& url, const PictureLimits& limits,
                                         std::function<void(const QByteArray&)> keep) {
  Completer<Ref<Pixels>> result;
  auto held = make<UrlLoader>();
  UrlLoader* loader = held.get();
  Clock::Timer timer = Clock::after(loader, limits.seconds, [=] {
    loader->close();
    result.completeError(Error(Error::Kind::Timeout, "request timeout"));
  });
  auto fail = [=](const Error& error) {
    Clock::stop(timer);
    result.completeError(error);
  };
  loader->sigError.add(loader, fail);
  loader->sigComplete.add(loader, [=] {
    int status = loader->status();
    if (status >= 400) return fail(Error(Error::Kind::Http, "there is no picture", status));
    Clock::stop(timer);
    QByteArray bytes = loader->bytes();
    decode(bytes, limits)
        .then(
            loader,
            [=](const Ref<Pixels>& pixels) {
              if (keep) keep(bytes);
              result.complete(pixels);
            },
            fail);
  });
  // Servers still name pictures so that are there by HTTPS as well.
  bool isOldName = url.startsWith("http://") && !Servers::isOnThisMachine(url);
  loader->load({.url = isOldName ? "https" + url.mid(4) : url,
                .maxReplyBytes = limits.bytes,
                .silence = Network::FileSilence});
  return result.future();
}

Future<Ref<Pixels>> OutsidePicture::decode(const QByteArray& bytes, const PictureLimits& limits) {
  Completer<Ref<Pixels>> result;
  bool isFit =
      bytes.size() <= limits.bytes && (!limits.jpegOnly || bytes.startsWith("\xFF\xD8\xFF"));
  Background::run(
      [=] { return isFit ? Pixels::decode(bytes, limits.pixels) : QImage(); },
      [result](const QImage& image) {
        if (!image.isNull()) return result.complete(make<Pixels>(image));
        result.completeError(Error(Error::Kind::Data, "it isn't a picture, or is too large"));
      });
  return result.future();
}
