/*
 * Packs a room photo into one block of bytes and posts it. `upload` has `pack` build the body,
 * sends it and, when the answer comes, applies the changes and stores the photo's new key. If
 * packing fails, nothing is sent and the error comes back in the future.
 */
#include "service/RoomPhotoService.h"

#include <QDataStream>
#include <QJsonDocument>
#include <QJsonObject>

#include "async/Futures.h"
#include "model/contest/RoomPhoto.h"
#include "platform/display/Pixels.h"
#include "quorbi/model/RestMethod.h"

namespace {

QByteArray photoAsJson(const RoomPhoto& photo) {
  QJsonObject record = Json::fields(photo).toObject();
  // Comments would use up room in a record that has to stay within 65535 bytes.
  record["comments"] = QJsonValue::Null;
  return QJsonDocument(record).toJson(QJsonDocument::Compact);
}

}  // namespace

RoomPhotoService::Changes RoomPhotoService::upload(const Ref<RoomPhoto>& photo,
                                                   const Pixels& picture) {
  Result<QByteArray> body = pack(*photo, picture);
  if (!body) return Futures::error<Ref<ChangeValues>>(body.error());
  // `pack` must have run by now, as it sets the thumbnail that is passed along.
  return once<Ref<ChangeValues>>(make<RestMethod>("post", "", *body), photo->thumbnail)
      .apply([photo](const Ref<ChangeValues>& changes) {
        applyChanges(changes);
        if (changes->additional.isText()) photo->keyString = changes->additional.toText();
      });
}

Result<QByteArray> RoomPhotoService::pack(RoomPhoto& photo, const Pixels& picture) {
  struct Thumbnail {
    int divisor, quality;
  };
  constexpr Thumbnail Tries[] = {{4, 50}, {4, 25}, {8, 25}, {16, 25}};
  const Error unfit(Error::Kind::Data, "写真を送信できませんでした。");
  if (picture.isFreed()) return unfit;
  for (auto [divisor, quality] : Tries) {
    // Rounding up keeps a side from becoming 0: by 16, 1 pixel gives (1 + 15) / 16 = 1.
    Ref<Pixels> small = picture.scaled((picture.width() + divisor - 1) / divisor,
                                       (picture.height() + divisor - 1) / divisor);
    photo.thumbnail = QString::fromLatin1(small->toJpeg(quality).toBase64());
    QByteArray record = photoAsJson(photo);
    if (record.size() > std::numeric_limits<quint16>::max()) continue;

    QByteArray full = picture.toJpeg(80), body;
    QDataStream out(&body, QIODevice::WriteOnly);
    out << static_cast<quint16>(record.size());
    // `writeRawData` adds no length of its own, hence the explicit ones.
    out.writeRawData(record.constData(), static_cast<int>(record.size()));
    out << static_cast<qint32>(full.size());
    out.writeRawData(full.constData(), static_cast<int>(full.size()));
    return body;
  }
  return unfit;
}
