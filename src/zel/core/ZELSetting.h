#pragma once

#include <QString>

#include "zel/display/text/TextFormat.h"

/// What the framework takes for granted unless the game says otherwise at its start.
class ZELSetting {
 public:
  ZELSetting() = delete;

  // Art of the framework's own buttons and dialogs.
  static inline QString defaultButtonBgClass = "zel.svg#ZelButtonBgGray";
  static inline QString defaultDialogWindowBgClass = "zel.svg#ZelWindowBg";
  static inline QString untitledDialogWindowBgClass = "common.svg#window";  // no band for a title
  static inline QString defaultDialogOkButtonBgClass = "zel.svg#ZelButtonBgOrage";
  static inline QString defaultDialogCancelButtonBgClass = "zel.svg#ZelButtonBgOrage";
  /// Of the texts that `$text` makes.
  static inline TextFormat defaultTextFormat{.font = "_等幅", .size = 28};

  /// Builds that are not meant for players show more of what happens inside.
  static inline bool isDevelopment = false;
  /// Development builds alone: the game runs on in the background.
  static inline bool rapidPlay = false;
};
