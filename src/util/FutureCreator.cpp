/*
 * Turns a loader's signals into a future, and loads pictures of the content server by way of their
 * bytes. A path is checked first, its bytes are fetched, and a new loader decodes them while
 * loader() waits for the outcome.
 */
#include "util/FutureCreator.h"

#include "async/Futures.h"
#include "platform/base/App.h"
#include "zel/loader/ResourceUrl.h"

namespace {

Future<Ref<Loader>> loadClipFrom(const QString& address) {
  return Futures::loadByteArray(address).chain(app(), [](const QByteArray& bytes) {
    auto loader = make<Loader>();
    loader->loadBytes(bytes);
    return FutureCreator::loader(loader);
  });
}

}  // namespace

Future<Ref<Loader>> FutureCreator::loader(const Ref<Loader>& loader) {
  Completer<Ref<Loader>> done;
  // A loader that has already settled is answered from its state, without waiting for a signal.
  if (loader->isComplete()) done.complete(loader);
  if (loader->hasFailed())
    done.completeError(Error(Error::Kind::Data, "画像を読み込めませんでした"));
  if (done.isCompleted()) return done.future();

  // Both listeners go with the first outcome, or the loader would hold itself through the future.
  Object* ear = loader->keep(make<Object>()).get();
  // The capture is a bare pointer, since a Ref inside the loader's own signal would keep the
  // loader alive.
  loader->sigComplete.addOnce(ear, [=, loader = loader.get()] {
    ear->dispose();
    done.complete(loader);
  });
  loader->sigError.addOnce(ear, [=](const Error& error) {
    ear->dispose();
    done.completeError(error);
  });
  return done.future();
}

Future<Ref<Loader>> FutureCreator::loaderFromPath(const QString& path) {
  if (!path.startsWith('/') || path.contains("..") || path.contains('\\')) {
    return Futures::error<Ref<Loader>>(Error(Error::Kind::Data, "there is no picture " + path));
  }
  QString address = ResourceUrl::defaultBaseUrl() + path;
  // Only the last part counts: "/v1.2/first" becomes "/v1.2/first.svg".
  if (!path.section('/', -1).contains('.')) address += ".svg";
  auto first = loadClipFrom(address);
  if (!ResourceUrl::cloudfront) return first;
  return first.recover(app(), [address] { return loadClipFrom(address); });
}
