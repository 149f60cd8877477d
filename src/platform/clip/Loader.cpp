#include "platform/clip/Loader.h"

#include <QCoreApplication>
#include <QThreadPool>
#include <unordered_map>

#include "platform/art/Art.h"
#include "platform/base/Guard.h"
#include "platform/clip/Clip.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/files/Assets.h"
#include "platform/time/Clock.h"
#include "platform/time/PendingWork.h"

namespace {

/// Clips are drawings in XML; all pictures begin with something else.
bool isClip(const QByteArray& bytes) {
  QByteArray start = bytes.left(64);
  if (start.startsWith("\xEF\xBB\xBF")) start.remove(0, 3);
  return start.trimmed().startsWith('<');
}

/// Reads a packaged file; its name may lack the ending, and the art folder.
QByteArray readPackaged(const QString& name) {
  for (const char* folder : {"", "art/"}) {
    for (const char* ending : {"", ".svg", ".png", ".jpg"}) {
      QString file = folder + name + ending;
      if (QByteArray bytes; Assets::has(file) && !(bytes = Assets::read(file)).isEmpty()) {
        return bytes;
      }
    }
  }
  return {};
}

/// Pictures being decoded on other threads. Those know only the number.
struct Decoding {
  Ref<Loader> loader;
  PendingWork work{PendingWork::Outside};
};
std::unordered_map<int, Decoding>& decodings() {
  static auto* all = new std::unordered_map<int, Decoding>;
  return *all;
}

}  // namespace

Loader::Fetcher& Loader::fetcher() {
  static Fetcher fetch;
  return fetch;
}

void Loader::begin() {
  unload();
  state_ = State::Loading;
}

/// Never inside the call that began it, and only while that load is still wanted.
void Loader::later(std::function<void()> call) {
  Clock::next(this, [this, load = load_, call = std::move(call)] {
    if (load == load_) call();
  });
}

void Loader::load(const QString& address) {
  begin();
  const QString package = "app:/";
  if (address.startsWith(package)) {
    QByteArray bytes = readPackaged(address.mid(package.size()));
    if (!bytes.isEmpty()) return loadBytes(bytes);
    later([=, this] { report(Error(Error::Kind::File, "there is no " + address)); });
  } else if (fetcher()) {
    fetcher()(this, address);
  } else {
    later([this] { report(Error(Error::Kind::Network, "there is no network")); });
  }
}

void Loader::loadBytes(const QByteArray& bytes) {
  begin();
  bytes_ = bytes;
  if (isClip(bytes)) {
    later([this] { readClip(); });
  } else {
    decode();
  }
}

void Loader::fail(const Error& error) {
  begin();
  later([=, this] { report(error); });
}

void Loader::readClip() {
  QString problem;
  art_ = Art::parse(bytes_, &problem);
  if (!art_) return report(Error(Error::Kind::Data, "a broken clip: " + problem));
  showClip();
}

void Loader::showClip() {
  finish(art_->build());
}

void Loader::decode() {
  static int last = 0;
  int number = ++last, load = load_;
  decodings()[number].loader = Ref<Loader>(this);
  QThreadPool::globalInstance()->start([number, load, bytes = bytes_] {
    QImage image = Pixels::decode(bytes);
    auto deliver = [number, load, image] {
      auto entry = decodings().extract(number);
      Loader& loader = *entry.mapped().loader;
      if (load == loader.load_) Guard::run("reply", [&] { loader.showPicture(image); });
    };
    QMetaObject::invokeMethod(QCoreApplication::instance(), deliver, Qt::QueuedConnection);
  });
}

void Loader::showPicture(const QImage& image) {
  if (image.isNull()) return report(Error(Error::Kind::Data, "a broken picture"));
  finish(make<Bitmap>(make<Pixels>(image)));
}

void Loader::finish(Ref<Node> content) {
  content_ = addChild(std::move(content));
  state_ = State::Complete;
  sigComplete.dispatch();
}

void Loader::report(const Error& error) {
  state_ = State::Failed;
  sigError.dispatch(error);
}

void Loader::unload() {
  ++load_;
  state_ = State::Empty;
  bytes_.clear();
  art_.reset();
  Ref<Node> content = std::exchange(content_, nullptr);
  if (auto clip = content.as<Clip>()) clip->stopAll();
  if (content && content->parent() == this) removeChild(content);
}

Ref<Loader> Loader::copy() const {
  auto result = make<Loader>();
  if (!art_) {
    result->loadBytes(bytes_);
    return result;
  }
  // What has been read once needn't be read again.
  result->begin();
  result->bytes_ = bytes_;
  result->art_ = art_;
  result->later([loader = result.get()] { loader->showClip(); });
  return result;
}
