/*
 * Shares through ShareSheet::system where there is one. Without it, share() leaves the post on the
 * desktop and still fails, since nothing was sent, while sharePost() has no such fallback and just
 * returns false.
 */
#include "helper/system/ShareUtil.h"

#include <QDir>

#include "async/Futures.h"
#include "platform/base/App.h"
#include "platform/device/Device.h"
#include "platform/device/PhotoLibrary.h"
#include "platform/display/Pixels.h"
#include "ui/toast/Toast.h"
#include "zel/util/OsUtil.h"

namespace {

void leaveOnDesktop(const ShareSheet::Post& post) {
  // Text "Hello" with an address gives both, parted by a space; without one the text stays as it
  // is.
  Device::setClipboard(post.url.isEmpty() ? post.text : post.text + " " + post.url);
  Toast::show("メッセージをコピーしました", 3);
  if (!post.image) return;
  PhotoLibrary::addToDocuments(app(), post.image, [](const auto& saved) {
    Toast::show(saved ? QDir::toNativeSeparators(saved.path) + "として保存しました"
                      : "画像を保存に失敗しました",
                5);
  });
}

}  // namespace

bool ShareUtil::isSupported() {
  return ShareSheet::system || !OsUtil::isEmulator();
}

Future<> ShareUtil::share(const QString& text, const Ref<Pixels>& image, const QString& url) {
  const Error notSent("シェアされませんでした");
  ShareSheet::Post post{text, image, url};
  if (!ShareSheet::system) {
    if (isSupported()) leaveOnDesktop(post);
    return Futures::error(notSent);
  }
  Completer<> sent;
  // The callback keeps its own copies of the Completer and the error, because it can run after
  // share() has returned.
  ShareSheet::system->open(
      post, [=](bool wasSent) { wasSent ? sent.complete() : sent.completeError(notSent); });
  return sent.future();
}

bool ShareUtil::isNetworkSupported(const QString& network) {
  return ShareSheet::system && ShareSheet::system->reaches(network);
}

bool ShareUtil::sharePost(const ShareSheet::Post& post, const QString& network) {
  // The first test also rules out a null system, so it has to stay in front.
  return isNetworkSupported(network) && ShareSheet::system->send(post, network);
}
