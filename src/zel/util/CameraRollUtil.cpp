/*
 * Hands a picture to the photo library and turns each answer into a toast and a settled future.
 * `save` refuses at once where saving isn't supported; otherwise a `Saving` asks for permission,
 * adds the picture and settles its completer when the last step has answered.
 */
#include "zel/util/CameraRollUtil.h"

#include <QDir>

#include "async/Futures.h"
#include "platform/device/PhotoLibrary.h"
#include "zel/util/Notice.h"
#include "zel/util/OsUtil.h"

namespace {

/// One picture on its way to the library.
class Saving : public Object {
 public:
  explicit Saving(Ref<Pixels> picture) : picture_(std::move(picture)) {}

  Future<> start() {
    PhotoLibrary::requestPermission(this, [this](bool granted) {
      if (!granted) return fail("保存権限を取得出来ませんでした。", Error("権限なし"));
      PhotoLibrary::add(this, picture_, [this](const auto& saved) { onAdded(saved); });
    });
    return completer_.future();
  }

 private:
  void onAdded(const PhotoLibrary::Saved& saved) {
    if (saved) return succeed("画像を保存しました", 1);
    // Android gets a second try in the documents folder. If that fails too, its problem is the one
    // reported, not the library's.
    if (!OsUtil::isAndroid()) return failSaving(saved);
    PhotoLibrary::addToDocuments(this, picture_, [this](const PhotoLibrary::Saved& file) {
      if (!file) return failSaving(file);
      succeed(QDir::toNativeSeparators(file.path) + "として保存しました", 3);
    });
  }
  void succeed(const QString& text, int seconds) {
    // A text with a file path stays for 3 seconds, the plain one for 1.
    Notice::toast(text, seconds);
    completer_.complete();
  }
  void failSaving(const PhotoLibrary::Saved& saved) {
    fail("画像を保存に失敗しました", Error(Error::Kind::File, saved.problem));
  }
  void fail(const QString& text, const Error& error) {
    Notice::toast(text, 1);
    completer_.completeError(error);
  }

  Ref<Pixels> picture_;
  Completer<> completer_;
};

}  // namespace

Future<> CameraRollUtil::save(const Ref<Pixels>& picture) {
  if (!PhotoLibrary::isSupported()) {
    QString text = "端末保存に対応していない機種です";
    Notice::toast(text, 1);
    return Futures::error(Error(text));
  }
  return make<Saving>(picture)->start();
}
