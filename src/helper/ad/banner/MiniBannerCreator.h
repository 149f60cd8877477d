#pragma once

#include <QStringList>

#include "async/Future.h"
#include "platform/base/Record.h"

class Bitmap;

/// One of the apps that the game's own banner recommends.
struct OwnBannerInfo {
  QString name, url, icon, image;
  int weight = 0;
  QString message1, message2, message3, message4, message5;
  std::optional<std::vector<QString>> include_target;  // for these games alone
  std::vector<QString> exclude_target;
  FIELDS(name, url, icon, image, weight, message1, message2, message3, message4, message5,
         include_target, exclude_target)

  /// Those that aren't empty.
  QStringList getMessages() const;
  bool isShownIn(const QString& appId) const;
};

/// The list of those apps, from the content server.
class MiniBannerCreator {
 public:
  MiniBannerCreator() = delete;

  /// Fetches it, once. A failed download isn't repeated; one that brought nonsense is.
  static Future<> initialize();
  /// One for this game, drawn by weight. Nothing when there is none, or one has no weight.
  static std::optional<OwnBannerInfo> choiceBanner();
  /// An entry's icon or image.
  static Future<Ref<Bitmap>> getBannerImage(const QString& fileName);
};
