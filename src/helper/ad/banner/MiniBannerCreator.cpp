/*
 * Downloads the list of recommended apps, keeps it for the program and draws entries from it by
 * weight. initialize has to complete before choiceBanner can find anything; callers that come
 * during the download share its future.
 */
#include "helper/ad/banner/MiniBannerCreator.h"

#include <QJsonArray>
#include <QJsonDocument>

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "platform/base/App.h"
#include "platform/net/Servers.h"
#include "util/TamveloSetting.h"
#include "zel/loader/ImageLoader.h"
#include "zel/util/random/WeightedRandomChoicer.h"

namespace {

struct OwnBannerList {
  std::optional<std::vector<OwnBannerInfo>> entries;
  Future<> download;
};

OwnBannerList& ownBanners() {
  static auto* list = new PerProgram<OwnBannerList>;
  return *list;
}

Result<> readOwnBanners(const QByteArray& text) {
  // Cleared before the text is checked, so that after unusable data the next initialize downloads
  // again. A failed download doesn't get here, and its future stays.
  ownBanners().download = {};
  QJsonDocument list = QJsonDocument::fromJson(text);
  if (!list.isArray()) return Error(Error::Kind::Data, "result is no array.");
  ownBanners().entries = Json::read<std::vector<OwnBannerInfo>>(list.array());
  return {};
}

}  // namespace

QStringList OwnBannerInfo::getMessages() const {
  QStringList messages{message1, message2, message3, message4, message5};
  // The order is kept: "A", "", "C" gives "A" and "C".
  messages.removeAll(QString());
  return messages;
}

bool OwnBannerInfo::isShownIn(const QString& appId) const {
  // Exclusion wins over inclusion. Without an include_target the entry is for all other games, but
  // with an empty one it is for none.
  return !name.isEmpty() && std::ranges::count(exclude_target, appId) == 0 &&
         (!include_target || std::ranges::count(*include_target, appId) > 0);
}

Future<> MiniBannerCreator::initialize() {
  OwnBannerList& list = ownBanners();
  if (list.entries) return Futures::success();
  if (!list.download) {
    list.download = Futures::loadByteArray(Servers::content() + "/tamvelo_info/js/banner_own.json")
                        .convert(app(), &readOwnBanners);
  }
  return list.download;
}

std::optional<OwnBannerInfo> MiniBannerCreator::choiceBanner() {
  if (!ownBanners().entries) return {};
  WeightedRandomChoicer<const OwnBannerInfo*> choicer;
  for (const OwnBannerInfo& entry : *ownBanners().entries) {
    if (!entry.isShownIn(TamveloSetting::current().id)) continue;
    // An entry for this game with a weight below 1 calls off the whole draw, not just itself.
    // Those for other games were skipped before and have no such effect.
    if (entry.weight < 1) return {};
    choicer.add(&entry, entry.weight);
  }
  if (choicer.length() == 0) return {};
  return *choicer.choice();
}

Future<Ref<Bitmap>> MiniBannerCreator::getBannerImage(const QString& fileName) {
  QString url = contentPath(Servers::content() + "/tamvelo_info/small_banner/", fileName, "");
  if (url.isEmpty()) return Futures::error<Ref<Bitmap>>({Error::Kind::Data, "no plain file name"});
  return ImageLoader::getImage(url);
}
