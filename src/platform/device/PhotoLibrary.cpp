/*
 * Saves pictures as files in the system's pictures or documents folder. Both ways of adding choose
 * a path and hand save() a function that yields the bytes; a background thread calls it and writes
 * the file, and `done` then hears the path or the problem.
 */
#include "platform/device/PhotoLibrary.h"

#include <QBuffer>
#include <QDir>
#include <QSaveFile>
#include <QStandardPaths>

#include "platform/device/Device.h"
#include "platform/display/Pixels.h"
#include "platform/time/Background.h"
#include "platform/time/Clock.h"

namespace {

PhotoLibrary::Saved write(const QString& path, const QByteArray& bytes) {
  // Bytes are empty when packing failed, and no file is made then.
  if (bytes.isEmpty()) return {path, "the picture is empty"};
  QDir().mkpath(QFileInfo(path).path());
  QSaveFile file(path);
  // QSaveFile writes to a temporary file and renames it on commit, so a failed write leaves no
  // half picture under the final name.
  if (file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.commit()) {
    return {path, {}};
  }
  return {path, file.errorString()};
}

/// Packing a picture takes longer than a frame, so it happens on another thread.
void save(Object* owner, const QString& path, std::function<QByteArray()> pack,
          std::function<void(PhotoLibrary::Saved)> done) {
  Background::run([path, pack = std::move(pack)] { return write(path, pack()); },
                  [tie = Tie(owner, Tie::Holding), done = std::move(done)](const auto& saved) {
                    // `done` is dropped if the owner is gone by then; otherwise `holder` keeps
                    // hold of it during the call.
                    if (Ref<Object> holder{tie.owner()}) done(saved);
                  });
}

QString stamp(const QDateTime& date) {
  return date.toString("yyyyMMddHHmmsszzz");
}

}  // namespace

bool PhotoLibrary::isSupported() {
  // Refused still counts as supported; requestPermission is what tells it from Granted.
  return Device::get().photos != Device::Photos::None;
}

void PhotoLibrary::requestPermission(Object* owner, std::function<void(bool granted)> answer) {
  Clock::next(owner, [answer = std::move(answer)] {
    answer(Device::get().photos == Device::Photos::Granted);
  });
}

void PhotoLibrary::add(Object* owner, const Ref<Pixels>& picture, std::function<void(Saved)> done) {
  QDir folder(QStandardPaths::writableLocation(QStandardPaths::PicturesLocation));
  QDateTime date = Clock::date();
  // Reads `date` anew at each call, so the loop below moves on to the next free name by adding a
  // millisecond.
  auto path = [&] { return folder.filePath("pomul-" + stamp(date) + ".png"); };
  while (QFile::exists(path())) date = date.addMSecs(1);
  save(
      owner, path(),
      [image = *picture->image()] {
        // Runs on the background thread, on the image captured before, and so doesn't touch
        // `picture`.
        QByteArray bytes;
        QBuffer buffer(&bytes);
        buffer.open(QIODevice::WriteOnly);
        image.save(&buffer, "PNG");
        return bytes;
      },
      std::move(done));
}

void PhotoLibrary::addToDocuments(Object* owner, const Ref<Pixels>& picture,
                                  std::function<void(Saved)> done) {
  QDir folder(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation));
  // The JPEG is packed in the capture, on the calling thread; only the writing is left to the
  // other.
  save(
      owner, folder.filePath(stamp(Clock::date()) + ".jpg"),
      [bytes = picture->toJpeg()] { return bytes; }, std::move(done));
}
