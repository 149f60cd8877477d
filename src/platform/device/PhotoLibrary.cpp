#include "platform/device/PhotoLibrary.h"

#include <QBuffer>
#include <QCoreApplication>
#include <QDir>
#include <QSaveFile>
#include <QStandardPaths>
#include <QThreadPool>

#include "platform/base/Guard.h"
#include "platform/device/Device.h"
#include "platform/display/Pixels.h"
#include "platform/time/Clock.h"
#include "platform/time/PendingWork.h"

namespace {

/// Belongs to the main thread, and so does its end.
struct Job {
  PendingWork work{PendingWork::Outside};
  Tie owner;
  std::function<void(PhotoLibrary::Saved)> done;

  void finish(const PhotoLibrary::Saved& saved) {
    Ref<Object> holder(owner.owner());
    if (holder) Guard::run("photo library", [&] { done(saved); });
    delete this;
  }
};

PhotoLibrary::Saved write(const QString& path, const QByteArray& bytes) {
  if (bytes.isEmpty()) return {path, "the picture is empty"};
  QDir().mkpath(QFileInfo(path).path());
  QSaveFile file(path);
  if (file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.commit()) {
    return {path, {}};
  }
  return {path, file.errorString()};
}

/// Packing a picture takes longer than a frame, so it happens on another thread.
void save(Object* owner, const QString& path, std::function<QByteArray()> pack,
          std::function<void(PhotoLibrary::Saved)> done) {
  auto* job = new Job{.owner = Tie(owner, Tie::Holding), .done = std::move(done)};
  QThreadPool::globalInstance()->start([job, path, pack = std::move(pack)] {
    auto saved = write(path, pack());
    QMetaObject::invokeMethod(
        QCoreApplication::instance(), [job, saved] { job->finish(saved); }, Qt::QueuedConnection);
  });
}

QString stamp(const QDateTime& date) {
  return date.toString("yyyyMMddHHmmsszzz");
}

}  // namespace

bool PhotoLibrary::isSupported() {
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
  auto path = [&] { return folder.filePath("pomul-" + stamp(date) + ".png"); };
  while (QFile::exists(path())) date = date.addMSecs(1);
  save(
      owner, path(),
      [image = *picture->image()] {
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
  save(
      owner, folder.filePath(stamp(Clock::date()) + ".jpg"),
      [bytes = picture->toJpeg()] { return bytes; }, std::move(done));
}
