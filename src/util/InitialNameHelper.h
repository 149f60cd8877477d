#pragma once

#include <QStringList>

#include "zel/util/RandomUtil.h"

/// Names for a player who leaves the choice to the game.
class InitialNameHelper {
 public:
  InitialNameHelper() = delete;

  static QString choicePomulNameAtRandom() { return RandomUtil::oneOf(pomulNames()); }
  static QString choiceUserNameAtRandom() { return RandomUtil::oneOf(userNames()); }

  static const QStringList& pomulNames();  // of up to 6 letters
  static const QStringList& userNames();   // of up to 7
};
