#pragma once

#include <QStringList>

#include "zel/util/RandomUtil.h"

/// Names for a player who leaves the choice to the game.
class InitialNameHelper {
 public:
  InitialNameHelper() = delete;

  static QString choicePomulNameAtRandom() { return pick(pomulNames()); }
  static QString choiceUserNameAtRandom() { return pick(userNames()); }

  static const QStringList& pomulNames();  // of up to 6 letters
  static const QStringList& userNames();   // of up to 7

 private:
  static QString pick(const QStringList& names) {
    return names[RandomUtil::generateInt(0, static_cast<int>(names.size()) - 1)];
  }
};
