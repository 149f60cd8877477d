/*
 * Fills a container with a picture or clip from the package, from a fetcher or from bytes at hand.
 * The bytes decide the way: clips are parsed and built, pictures are decoded in the background,
 * and both end in finish() or report(). Each new load raises load_, and steps that were put off
 * compare the number they started with, so those of a replaced load do nothing.
 */
#include "platform/clip/Loader.h"

#include "platform/art/Art.h"
#include "platform/base/Guard.h"
#include "platform/clip/Clip.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/files/Assets.h"
#include "platform/time/Background.h"
#include "platform/time/Clock.h"

namespace {

/// Clips are drawings in XML; all pictures begin with something else.
bool isClip(const QByteArray& bytes) {
  QByteArray start = bytes.left(64);
  // The byte order mark isn't white space, so trimmed() would leave it in front of the '<'.
  if (start.startsWith("\xEF\xBB\xBF")) start.remove(0, 3);
  return start.trimmed().startsWith('<');
}

/// A packaged file's whole name, which may be given without the ending and the art folder.
QString findPackaged(const QString& name) {
  // The name as given comes first, then the endings in this order, then the same in the art
  // folder: "hero" finds "hero.png" before "art/hero.svg".
  for (const char* folder : {"", "art/"}) {
    for (const char* ending : {"", ".svg", ".png", ".jpg"}) {
      QString file = folder + name + ending;
      // An empty file counts as missing, and the search goes on.
      if (Assets::has(file) && !Assets::read(file).isEmpty()) return file;
    }
  }
  return {};
}

}  // namespace

Loader::Fetcher& Loader::fetcher() {
  // Holds an empty function until setFetcher() fills it, which load() takes as having no network.
  static Fetcher fetch;
  return fetch;
}

void Loader::begin() {
  unload();
  // After unload(), which sets the state to Empty.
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
    QString file = findPackaged(address.mid(package.size()));
    // "app:/hero" may thus end up as "art/hero.svg" and take this way; packaged files elsewhere
    // are read like bytes from outside.
    if (file.startsWith("art/") && file.endsWith(".svg")) return loadOwnArt(file);
    if (!file.isEmpty()) return loadBytes(Assets::read(file));
    // Put off, so that whoever calls load() first and listens afterwards still hears of it.
    later([=, this] { report(Error(Error::Kind::File, "there is no " + address)); });
  } else if (fetcher()) {
    fetcher()(this, address);
  } else {
    later([this] { report(Error(Error::Kind::Network, "there is no network")); });
  }
}

/// Unlike art from outside, it may name any class.
void Loader::loadOwnArt(const QString& file) {
  bytes_ = Assets::read(file);
  later([=, this] {
    // Art::load() gets the name without its folder: "art/hero.svg" becomes "hero.svg".
    if (Guard::run("art", [&] { art_ = Art::load(file.section('/', 1)); })) return showClip();
    report(Error(Error::Kind::Data, "a broken clip: " + file));
  });
}

int Loader::expect() {
  begin();
  // This number is outdated as soon as loadBytes() or fail() is called, as both begin anew; ask
  // isExpected() before that.
  return load_;
}

void Loader::loadBytes(const QByteArray& bytes, std::function<void(bool isGood)> onRead) {
  begin();
  // Must come after begin(), which drops the callback of the load before.
  onRead_ = std::move(onRead);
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
  Ref<Node> content;
  if (Guard::run("art", [&] { content = art_->build(); })) return finish(content);
  report(Error(Error::Kind::Data, "a clip that can't be built"));
}

void Loader::decode() {
  // The task has its own copy of the bytes, since unload() may clear bytes_ while it runs. The
  // reference to the loader keeps it alive until the answer is there.
  Background::run([bytes = bytes_] { return Pixels::decode(bytes); },
                  [self = Ref<Loader>(this), load = load_](const QImage& image) {
                    if (load == self->load_) self->showPicture(image);
                  });
}

void Loader::showPicture(const QImage& image) {
  // A null image stands for bytes that couldn't be decoded.
  if (image.isNull()) return report(Error(Error::Kind::Data, "a broken picture"));
  finish(make<Bitmap>(make<Pixels>(image)));
}

void Loader::finish(Ref<Node> content) {
  content_ = addChild(std::move(content));
  state_ = State::Complete;
  // Content and state are set by now, so onRead finds a complete loader. It's taken out before the
  // call and so runs at most once.
  if (auto onRead = std::exchange(onRead_, nullptr)) onRead(true);
  sigComplete.dispatch();
}

void Loader::report(const Error& error) {
  int load = load_;
  if (auto onRead = std::exchange(onRead_, nullptr)) onRead(false);
  // onRead has begun another load, which will make its own report; this failure stays unheard.
  if (load != load_) return;
  state_ = State::Failed;
  sigError.dispatch(error);
}

void Loader::unload() {
  // Makes every step still waiting for the old load worthless.
  ++load_;
  state_ = State::Empty;
  onRead_ = nullptr;
  bytes_.clear();
  art_.reset();
  // Forgotten before it leaves the tree, so that code which hears of the removal finds the loader
  // empty.
  Ref<Node> content = std::exchange(content_, nullptr);
  // Someone else may still hold the clip; it shouldn't play on there.
  if (auto clip = content.as<Clip>()) clip->stopAll();
  if (content && content->parent() == this) removeChild(content);
}

Ref<Loader> Loader::copy() const {
  auto result = make<Loader>();
  // Pictures, and clips not yet read, start again from their bytes.
  if (!art_) {
    result->loadBytes(bytes_);
    return result;
  }
  // What has been read once needn't be read again.
  result->begin();
  // Bytes and art are set after begin(), which would clear them.
  result->bytes_ = bytes_;
  result->art_ = art_;
  result->later([loader = result.get()] { loader->showClip(); });
  return result;
}

Ref<Loader> Loader::clone() const {
  auto result = art_ ? showing(art_) : make<Loader>();
  result->bytes_ = bytes_;
  if (auto picture = content_.as<Bitmap>(); picture && !art_) {
    // The new bitmap uses the same pixels, so nothing is decoded again.
    result->finish(make<Bitmap>(picture->pixels()));
  }
  return result;
}

Ref<Loader> Loader::showing(std::shared_ptr<const ArtNode> art) {
  auto result = make<Loader>();
  result->art_ = std::move(art);
  // Finishes within this call, so sigComplete goes out before anyone can listen to the new loader.
  result->showClip();
  return result;
}
