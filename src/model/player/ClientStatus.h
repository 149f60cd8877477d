#pragma once

#include "model/player/ChangeValues.h"
#include "model/player/ClientFlagId.h"

class UserData;

/// What this device remembers of the player's progress and of what it has shown him already. It
/// never leaves the device. Whoever changes it saves it:
///
///     ClientStatus::instance().setFlag(ClientFlagId::FIRST_BUY);
///     ClientStatus::instance().save();
class ClientStatus : public Object {
 public:
  static constexpr int FLAG_NUM = 128;

  /// The one status, read at the first use. What can't be read counts as none.
  static ClientStatus& instance();
  /// A file that can't be written is reported in the log.
  void save() const;

  /// The device plays for him from now on. What waited to be shown to another player goes, and one
  /// who is still in the opening tutorial finds none of its steps done.
  void playFor(const UserData& player);

  QDateTime lastGoShopDate, lastShowInfoDate;
  std::vector<bool> flags = std::vector<bool>(FLAG_NUM);  // by `ClientFlagId`
  std::vector<int> achivedCertIds;                        // not yet shown, in their order
  int pointForkingBonusBeforeGotCerts = NO_POINT;
  int showInterstitialAdCount = 0;
  QDateTime cancelPhotoBonusPopupDate;
  QString lastSelectedStampTab;
  int lastReviewAppVersion = 0;
  unsigned lastMuseumBonusCheckVersion = 0;
  QDateTime lastShowPopupDate;
  std::map<int, int> popupCounts;  // how often each pack was offered
  int lastCacheDeleteVersion = 0;
  std::vector<QString> choicedScriptUrls;  // the oldest first
  int lastLevel = 0;                       // at the last start
  std::map<int, int> myRoomBannerCounts;
  ChangeValue kingPointChangeValue;  // gathered since certificates were last shown
  QString userId;                    // whose progress it is, and at which server
  FIELDS(lastGoShopDate, lastShowInfoDate, flags, achivedCertIds, pointForkingBonusBeforeGotCerts,
         showInterstitialAdCount, cancelPhotoBonusPopupDate, lastSelectedStampTab,
         lastReviewAppVersion, lastMuseumBonusCheckVersion, lastShowPopupDate, popupCounts,
         lastCacheDeleteVersion, choicedScriptUrls, lastLevel, myRoomBannerCounts,
         kingPointChangeValue, userId)

  /// Scripts name flags by number. One that doesn't exist is never on.
  bool getFlag(int number) const;
  void setFlag(int number, bool on = true);

  // Certificates that wait to be shown, and the king points that they brought.

  void removeAchivedCert(int id);
  bool hasAchivedCertByScript(const QString& script) const;
  /// The tier that the player had before them; null when it isn't known.
  Ref<KingBonus> kingBonusBeforeGotCerts() const;
  void setKingBonusBeforeGotCerts(const Ref<KingBonus>& bonus);
  void resetKingBonus();

  /// Talks that were drawn lately, so that they don't come again at once.
  void addChoicedScriptUrl(const QString& url);
  bool hasChoicedScriptUrl(const QString& url) const;

  // How often something was shown. Asking for one makes its entry.

  int getPopupCount(int index) { return popupCounts[index]; }
  void incrementPopupCount(int index);
  int getMyRoomBannerCount(int id) { return myRoomBannerCounts[id]; }
  void incrementMyRoomBannerCount(int id) { ++myRoomBannerCounts[id]; }

 protected:
  void setUp() override;

 private:
  static constexpr int NO_POINT = -1;

  void forgetProgress();
};
