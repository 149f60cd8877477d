/*
 * Picks photo numbers from a range text on the server and gathers the photos in a cache, from
 * where they are decoded one by one on demand. loadedImageUrl holds the paths that are ready, and
 * nextImageIndx walks round it. loadImages() has to run first: until it lists a path,
 * getNextImage() fails.
 */
#include "scenes/anniv10th/Anniv10thRoomImageLoader.h"

#include <QRegularExpression>

#include "async/Futures.h"
#include "async/OutsidePicture.h"
#include "platform/base/App.h"
#include "service/CacheService.h"
#include "zel/loader/ResourceUrl.h"
#include "zel/util/RandomUtil.h"

namespace {

PerProgram<QStringList> loadedImageUrl;
PerProgram<qsizetype> nextImageIndx = 0;

Ref<Cache> photoCache() {
  return $cache().getOrCreateCache("10th_room");
}

/// Never fails.
Future<> fetchPhoto(const QString& path) {
  Completer<> over;
  ResourceUrl::loadByteArray(path).then(
      app(),
      [=](const QByteArray& bytes) {
        // The bytes go into the cache before the path is listed, since getNextImage() looks there
        // for what the list names.
        photoCache()->put(path, bytes);
        loadedImageUrl << path;
        over.complete();
      },
      [=] { over.complete(); });
  return over.future();
}

}  // namespace

std::optional<std::vector<int>> Anniv10thRoomImageLoader::chooseNumbers(const QString& range) {
  auto match = QRegularExpression(R"(\A(\d{1,9})-(\d{1,9})\z)").match(range);
  if (!match.hasMatch()) return std::nullopt;
  // Nine digits at most keep both numbers within an int. For "10-14" first is 10 and count is 4,
  // so the places 0 to 3 stand for 10 to 13. An end not above the start gives an empty list.
  int first = match.captured(1).toInt(), count = match.captured(2).toInt() - first;
  // The first steps of a shuffle, which remembers only the places that it has changed.
  std::map<int, int> moved;
  auto at = [&](int place) { return moved.contains(place) ? moved[place] : first + place; };
  std::vector<int> numbers;
  for (int last = count - 1; last >= 0 && std::ssize(numbers) < MOST; --last) {
    int place = RandomUtil::generateInt(0, last);
    numbers.push_back(at(place));
    // The drawn place takes over the last one's number, and the last one falls out of reach. If
    // place 1 of 10 to 13 is drawn, 11 goes out, 13 moves there, and the next draw is from 0 to 2.
    moved[place] = at(last);
  }
  return numbers;
}

Future<> Anniv10thRoomImageLoader::loadImages() {
  loadedImageUrl.clear();
  return ResourceUrl::loadString("/event/10th/10th_room.txt").chain(app(), [](const QString& text) {
    auto numbers = chooseNumbers(text);
    if (!numbers) return Futures::error(Error("Invalid range format in 10th_room.txt"));
    std::vector<AnyFuture> fetches;
    for (int number : *numbers) {
      QString path = "/event/10th/img/" + QString::number(number) + ".jpg";
      if (photoCache()->get(path)) {
        loadedImageUrl << path;
      } else {
        fetches.push_back(fetchPhoto(path));
      }
    }
    return Futures::parallel(std::move(fetches)).chain(app(), [] { return Futures::success(); });
  });
}

int Anniv10thRoomImageLoader::avaiableImageNums() {
  return static_cast<int>(loadedImageUrl.size());
}

Future<Ref<Pixels>> Anniv10thRoomImageLoader::getNextImage() {
  if (loadedImageUrl.isEmpty()) return Futures::error<Ref<Pixels>>(Error("there is no photo"));
  // The index may have run one past the end, or the list may have shrunk since.
  nextImageIndx %= loadedImageUrl.size();
  QString path = loadedImageUrl[nextImageIndx++];
  Completer<Ref<Pixels>> photo;
  OutsidePicture::decode(photoCache()->get(path).value_or(QByteArray()))
      .then(
          app(), [photo](const Ref<Pixels>& pixels) { photo.complete(pixels); },
          [photo, path] {
            // The next one moves up into its place.
            nextImageIndx = std::max<qsizetype>(loadedImageUrl.indexOf(path), 0);
            loadedImageUrl.removeAll(path);
            photoCache()->remove(path);
            photo.wrap(getNextImage());
          });
  return photo.future();
}
