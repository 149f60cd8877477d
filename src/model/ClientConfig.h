#pragma once

#include "platform/base/Record.h"

class UserData;

/// The player's settings on this device. They stay when another player signs in. Whoever changes
/// them saves them.
class ClientConfig : public Object {
 public:
  // How furniture moves.
  static constexpr const char* ANIMATION_ALLWAYS_ON = "ALLWAYS_ON";
  static constexpr const char* ANIMATION_AUTO_STOP = "AUTO_STOP";  // while frames are slow
  static constexpr const char* ANIMATION_ALLWAYS_OFF = "ALLWAYS_OFF";

  /// The one configuration, read at the first use. What can't be read counts as none.
  static ClientConfig& instance();
  /// A file that can't be written is reported in the log.
  void save() const;

  QString stageQuality = "medium";
  QString animation = ANIMATION_AUTO_STOP;
  bool enableBgm = true, enableSe = true;
  bool showInfoOnceADay = false;
  bool autoEquip = true;
  bool niseKurageSilence = false, hideNameAtContest = false, hideMiniKurage = false;
  bool hideRemoveBannerAdButton = false;
  std::map<QString, QString> sort;  // by screen
  bool enableSideBanner = false;
  bool disableItemSortEventItem = false;
  QDateTime lastShowBgRestrictHelpDate;
  bool disableBgRestrictHelp = false;
  int fontIndex = 0;
  bool doneChoicePermissionAtt = false;
  int lobiDialogShowCount = 0;
  int objAndTableOpacityWhenLayoutDeco = 60;    // percent
  std::vector<QString> searchKeywordHistories;  // the newest first
  bool alwaysShowNavigationBar = false;
  QDateTime hideAppOpenAdExpire;              // never set: no ad of that kind yet
  std::vector<QDateTime> appOpenAdHistories;  // of the last 23 hours
  FIELDS(stageQuality, animation, enableBgm, enableSe, showInfoOnceADay, autoEquip,
         niseKurageSilence, hideNameAtContest, hideMiniKurage, hideRemoveBannerAdButton, sort,
         enableSideBanner, disableItemSortEventItem, lastShowBgRestrictHelpDate,
         disableBgRestrictHelp, fontIndex, doneChoicePermissionAtt, lobiDialogShowCount,
         objAndTableOpacityWhenLayoutDeco, searchKeywordHistories, alwaysShowNavigationBar,
         hideAppOpenAdExpire, appOpenAdHistories)

  // What the settings offer, in this order. An index throws when the present value isn't among it.

  struct Choice {
    QString value, display;
  };
  static const std::vector<Choice>& stageQualityItems();
  static const std::vector<Choice>& animationItems();
  static const std::vector<Choice>& fontItems();
  int stageQualityIndex() const;
  int animationIndex() const;
  QString stageQualityDisplayValue() const {
    return stageQualityItems()[stageQualityIndex()].display;
  }
  QString animationDisplayValue() const { return animationItems()[animationIndex()].display; }

  /// The id of the order that the player chose for the lists of a screen; none before he did.
  void setSort(const QString& screen, const QString& sortId) { sort[screen] = sortId; }
  QString getSort(const QString& screen) const;

  void addSearchHistory(const QString& keyword);

  /// The help on what the system allows in the background may show again.
  bool isAvailableBgRestrictHelp() const;

  // Ads that show when the game opens. They come every few hours, so many a day, and not while the
  // player has paid for none.

  bool isShowAppOpenAd() const;
  /// One is about to show: plans the next one, and saves.
  void updateAppOpenAdExpire();
  /// None until then, if that is later than planned. Saves when it is.
  void updateAppOpenAdExpire(const QDateTime& expire);
  /// Follows the ad-free time of the player's own record. Call it for each new one.
  void registerHideAppOpenAdExpireUpdater(const Ref<UserData>& userData);

  void debugForceUpdateAppOpenAdExpire();
  void debugForceDeleteAppOpenAdExpire();

 protected:
  void setUp() override;
};
