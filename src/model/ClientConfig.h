#pragma once

#include "platform/base/Record.h"

/// The player's settings on this device. Whoever changes them saves them.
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
  std::map<QString, int> sort;  // by screen
  bool enableSideBanner = false;
  bool disableItemSortEventItem = false;
  QDateTime lastShowBgRestrictHelpDate;
  bool disableBgRestrictHelp = false;
  int fontIndex = 0;
  bool doneChoicePermissionAtt = false;
  int lobiDialogShowCount = 0;
  int objAndTableOpacityWhenLayoutDeco = 60;  // percent
  std::vector<QString> searchKeywordHistories;
  bool alwaysShowNavigationBar = false;
  QDateTime hideAppOpenAdExpire;
  std::vector<QDateTime> appOpenAdHistories;
  FIELDS(stageQuality, animation, enableBgm, enableSe, showInfoOnceADay, autoEquip,
         niseKurageSilence, hideNameAtContest, hideMiniKurage, hideRemoveBannerAdButton, sort,
         enableSideBanner, disableItemSortEventItem, lastShowBgRestrictHelpDate,
         disableBgRestrictHelp, fontIndex, doneChoicePermissionAtt, lobiDialogShowCount,
         objAndTableOpacityWhenLayoutDeco, searchKeywordHistories, alwaysShowNavigationBar,
         hideAppOpenAdExpire, appOpenAdHistories)
};
