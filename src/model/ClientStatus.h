#pragma once

#include "model/ChangeValues.h"

/// What this device remembers of the player's progress and of what it has shown him already. It
/// never leaves the device. Whoever changes it saves it:
///
///     ClientStatus::instance().flags[ClientFlagId::FIRST_BUY] = true;
///     ClientStatus::instance().save();
class ClientStatus : public Object {
 public:
  /// The one status, read at the first use. What can't be read counts as none.
  static ClientStatus& instance();
  /// A file that can't be written is reported in the log.
  void save() const;

  QDateTime lastGoShopDate, lastShowInfoDate;
  std::vector<bool> flags = std::vector<bool>(128);  // by `ClientFlagId`
  std::vector<int> achivedCertIds;                   // not yet shown, in their order
  int pointForkingBonusBeforeGotCerts = -1;
  int showInterstitialAdCount = 0;
  QDateTime cancelPhotoBonusPopupDate;
  QString lastSelectedStampTab;
  int lastReviewAppVersion = 0;
  unsigned lastMuseumBonusCheckVersion = 0;
  QDateTime lastShowPopupDate;
  std::map<int, int> popupCounts;
  int lastCacheDeleteVersion = 0;
  std::vector<QString> choicedScriptUrls;
  int lastLevel = 0;  // at the last start
  std::map<int, int> myRoomBannerCounts;
  ChangeValue kingPointChangeValue;
  FIELDS(lastGoShopDate, lastShowInfoDate, flags, achivedCertIds, pointForkingBonusBeforeGotCerts,
         showInterstitialAdCount, cancelPhotoBonusPopupDate, lastSelectedStampTab,
         lastReviewAppVersion, lastMuseumBonusCheckVersion, lastShowPopupDate, popupCounts,
         lastCacheDeleteVersion, choicedScriptUrls, lastLevel, myRoomBannerCounts,
         kingPointChangeValue)
};
