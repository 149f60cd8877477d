/*
 * Fetches the text of one script, converts it into the script object and then gets its clips, its
 * sounds and, if a command needs it, the Valentine service. `readText` picks the source by the
 * form of the address: an own address and a packaged file bypass the cache, a server path tries it
 * first. A failure in this stage ends in `giveUp`, and nothing is preloaded. After it the script
 * counts as ready, while the returned future still waits for what `preload` has started.
 */
#include "script/ScriptLoader.h"

#include <QtEndian>

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "model/AppVersion.h"
#include "model/DebugConfig.h"
#include "platform/files/Assets.h"
#include "script/ScriptConverter.h"
#include "script/ScriptPaths.h"
#include "service/CacheService.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/Valentine2018Service.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureCreator.h"
#include "zel/loader/Cache.h"
#include "zel/loader/ResourceUrl.h"
#include "zel/loader/SoundLoader.h"
#include "zel/util/MovieClipUtil.h"

namespace {

/// One script on its way.
class ScriptFetch : public Object {
 public:
  ScriptFetch(Ref<Script> script, bool noCache) : script_(std::move(script)), noCache_(noCache) {}

  Future<Ref<Script>> start() {
    return readText().recover(this, &ScriptFetch::giveUp).chain(this, &ScriptFetch::preload);
  }

 private:
  const QString& url() const { return script_->path; }

  Future<> readText() {
    if (ScriptPaths::isOwnAddress(url())) {
      return Futures::loadString(url()).convert(this, &ScriptFetch::convert);
    }
    if (isTriedOut()) return readPackaged(url().mid(url().indexOf("test_travel_script/")));
    if (!ScriptPaths::isResource(url())) {
      return Futures::error(Error(Error::Kind::Data, "no script may come from " + url()));
    }
    if (url().startsWith("app:/")) return readPackaged(url().mid(5));
    if (readCached()) return Futures::success();
    return ResourceUrl::loadString(url())
        .recover(this, [](const Error& error) -> Result<QString> { return worded(error); })
        .convert(this, &ScriptFetch::convertAndKeep);
  }

  bool isTriedOut() const {
    return DebugConfig::isDevelopment && LoaderService::isTravelTestMode &&
           url().contains("test_travel_script/");
  }

  Future<> readPackaged(const QString& name) {
    if (!Assets::has(name)) return Futures::error(Error(Error::Kind::File, "there is no " + url()));
    return Futures::success(QString::fromUtf8(Assets::read(name)))
        .convert(this, &ScriptFetch::convert);
  }

  Result<> convert(const QString& text) {
    auto converted = ScriptConverter::convert(text, script_);
    return converted ? Result<>() : converted.error();
  }

  // An entry of the cache is the text in UTF-8, behind its length in two bytes. A text without a
  // command is more likely an error page than a script, and isn't kept.

  static Ref<Cache> cache() { return $cache().getOrCreateCache("script"); }

  // Converts straight into the script if the entry is whole and yields commands. An entry that
  // fails in this is removed, and the caller fetches the text anew. With `noCache_` the entry is
  // neither read nor removed.
  bool readCached() {
    auto entry = noCache_ ? std::nullopt : cache()->get(url());
    if (!entry) return false;
    // The size is tested first, as two bytes are read. A text of 300 bytes makes an entry of 302
    // that begins with 0x01 0x2C.
    bool isWhole =
        entry->size() >= 2 && qFromBigEndian<quint16>(entry->data()) == entry->size() - 2;
    if (isWhole && convert(QString::fromUtf8(entry->sliced(2))) && !script_->commands.empty()) {
      return true;
    }
    cache()->remove(url());
    return false;
  }

  Result<> convertAndKeep(const QString& text) {
    Result<> converted = convert(text);
    QByteArray bytes = text.toUtf8();
    // Two bytes hold lengths up to 65535. A text of 70000 bytes would be noted as 4464, and
    // `readCached` would throw the entry away again.
    if (converted && !noCache_ && !script_->commands.empty() && bytes.size() <= 0xFFFF) {
      QByteArray length(2, 0);
      qToBigEndian(static_cast<quint16>(bytes.size()), length.data());
      cache()->put(url(), length + bytes);
    }
    return converted;
  }

  Result<> giveUp(const Error& error) {
    // The error is passed on, so that `preload` is skipped; the script keeps it too, for whoever
    // holds only the blank script.
    script_->loadingError = error;
    if (script_->displayLoadingError) Toast::show("load error " + url(), 3.5);
    return error;
  }

  Future<Ref<Script>> preload() {
    std::vector<AnyFuture> all;
    for (const QString& path : script_->attachedLoaderPaths) all.push_back(preloadClip(path));
    for (const QString& path : script_->attachedSoundPaths) all.push_back(preloadSound(path));
    if (script_->containsIfValentineCommand) {
      // A failure here counts as false, so that it can't fail the whole load.
      all.push_back($v2018().init(false).recover(this, [] { return false; }));
    }
    script_->isReady = true;

    Completer<Ref<Script>> done;
    if (all.empty()) {
      done.complete(script_);
    } else {
      Futures::parallel(std::move(all))
          .then(
              this, [this, done] { done.complete(script_); },
              [done](const Error& error) { done.completeError(worded(firstOf(error))); });
    }
    return done.future();
  }

  AnyFuture preloadClip(const QString& path) {
    // A name without an ending gets one: "/a.b/clip" becomes "/a.b/clip.svg", as only the part
    // behind the last slash is looked at. Package paths stay as they are.
    bool hasEnding = path.section('/', -1).contains('.') || path.startsWith("app:/");
    Ref<Loader> loader = $loader().createLoaderByUrl(hasEnding ? path : path + ".svg");
    // A place instead of a reference, as further clips added to the list may move its entries in
    // memory before this one is loaded.
    size_t place = script_->attachedLoader.size();
    script_->attachedLoader.push_back({loader, path});
    return FutureCreator::loader(loader).then(this, [this, place] {
      const LoaderWithUsedFlag& clip = script_->attachedLoader[place];
      if (!clip.used) MovieClipUtil::setPlaying(*clip.loader, false);
    });
  }

  AnyFuture preloadSound(const QString& path) {
    return SoundLoader::loadByPath(path).then(
        this, [this, path](const Ref<Sound>& sound) { script_->attachedSound[path] = sound; });
  }

  // The first failure among the results of `parallel`, or the error itself if it holds none.
  static Error firstOf(const Error& several) {
    for (const auto& result : DisplayErrorUtil::resultsOf(several)) {
      if (result->isError()) return result->error();
    }
    return several;
  }

  static Error worded(const Error& error) {
    if (error.kind != Error::Kind::Http) return error;
    return Error(error.data.toObject<HttpResult>()->responseURL() + "の取得に失敗しました。");
  }

  Ref<Script> script_;
  bool noCache_;
};

}  // namespace

Future<Ref<Script>> ScriptLoader::load(const QString& url, bool noCache,
                                       const Ref<Script>& blankScript) {
  Ref<Script> script = blankScript ? blankScript : make<Script>();
  // Must be set before the fetch starts, which reads its address from here.
  script->path = url;
  script->isGuestScript = url.contains("/guest/");
  bool isBeingWritten = DebugConfig::isDevelopment && AppVersion::isDevelpment();
  return make<ScriptFetch>(script, noCache || isBeingWritten)->start();
}
