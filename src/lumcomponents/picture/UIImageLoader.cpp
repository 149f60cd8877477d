/*
 * Fetches pictures by address and hands them to the image's own `setPixels`. `setValue` either
 * calls `doLoad` at once or puts the loader into a queue that all loaders share, along with the
 * cache. Each answer, good or bad, lets a queueing loader call `loadNext`, which is what keeps the
 * queue moving. `request_` rises with every replacement, so that late answers can be told from the
 * wanted one.
 */
#include "lumcomponents/picture/UIImageLoader.h"

#include <deque>

#include "async/OutsidePicture.h"

namespace {

/// What all loaders share. It owns the fetches, so that the queue goes on when a loader has gone.
struct Loads : Object {
  QHash<QString, Ref<Pixels>> cache;  // null while the picture is on its way
  std::deque<WeakRef<UIImageLoader>> queue;
  bool running = false;
};

Loads& loads() {
  static auto* all = new Ref<Loads>(make<Loads>());
  return **all;
}

}  // namespace

// While the new address waits in the queue, `doLoad` hasn't raised `request_` yet. Without
// `onReplaced` here, an answer to the earlier address would still be shown.
void UIImageLoader::setValue(const QString& url) {
  onReplaced();
  url_ = url;
  bool isOnItsWay = loads().cache.contains(url) && !loads().cache.value(url);
  queues() && (!caches() || isOnItsWay) ? addToQueue(this) : doLoad();
}

// `queued` is noted now, because the loader may be gone when the answer comes and the queue has to
// go on all the same.
void UIImageLoader::doLoad() {
  bool queued = queues();
  if (Ref<Pixels> cached = caches() ? loads().cache.value(url_) : nullptr) {
    show(cached);
    if (queued) loadNext();
    return;
  }
  if (caches() && queued) loads().cache.insert(url_, nullptr);
  // For a new loader `setValue` makes `request_` 1 and `doLoad` makes it 2, which is remembered
  // here. A second address raises it to 4, so the answer to 2 is dropped. The weak reference lets
  // the loader go while a fetch is under way.
  auto wanted = [loader = WeakRef(this), request = ++request_] {
    Ref<UIImageLoader> alive = loader.lock();
    return alive && alive->request_ == request && alive->parent() ? alive : nullptr;
  };
  OutsidePicture::load(address()).then(
      &loads(),
      [wanted, queued](const Ref<Pixels>& pixels) {
        if (Ref<UIImageLoader> loader = wanted()) {
          // Stored before `show`, because a listener to `LOADED` may set another address and so
          // change `url_`.
          if (loader->caches()) loads().cache.insert(loader->url_, pixels);
          loader->show(pixels);
        }
        if (queued) loadNext();
      },
      [wanted, queued](const Error& error) {
        if (Ref<UIImageLoader> loader = wanted()) {
          loader->error_ = error;
          loader->dispatchEvent(FAILED);
        }
        if (queued) loadNext();
      });
}

void UIImageLoader::show(const Ref<Pixels>& pixels) {
  setPixels(pixels);
  bubbleEvent(LOADED);
}

void UIImageLoader::onReplaced() {
  ++request_;
  if (queues()) removeFromQueue(this);
}

void UIImageLoader::destructor() {
  onReplaced();
  UIImage::destructor();
}

void UIImageLoader::dropCallbacks() {
  onReplaced();
  UIImage::dropCallbacks();
}

// A fetch under way isn't stopped: its picture enters the cache when it comes, if it is still
// wanted.
void UIImageLoader::clearCache(const QString& url) {
  if (url.isEmpty()) {
    loads().cache.clear();
  } else {
    loads().cache.remove(url);
  }
}

// When `running` is already set, the loader just waits for a later `loadNext`.
void UIImageLoader::addToQueue(UIImageLoader* loader) {
  loads().queue.emplace_back(loader);
  if (!std::exchange(loads().running, true)) loadNext();
}

void UIImageLoader::removeFromQueue(const UIImageLoader* loader) {
  std::erase_if(loads().queue, [&](const auto& waiting) { return waiting.get() == loader; });
}

// The entry is taken out before `doLoad`, which calls `loadNext` itself when the picture is
// cached. Loaders that have gone are skipped, and `running` falls once the queue is empty.
void UIImageLoader::loadNext() {
  auto& queue = loads().queue;
  while (!queue.empty()) {
    Ref<UIImageLoader> next = queue.front().lock();
    queue.pop_front();
    if (next) return next->doLoad();
  }
  loads().running = false;
}
