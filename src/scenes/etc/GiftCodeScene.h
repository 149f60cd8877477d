#pragma once

#include <QStringList>

#include "zel/core/Scene.h"

class ChangeValues;

/// Takes a code that the player got elsewhere, and tells him what it brought.
class GiftCodeScene : public Scene {
 public:
  static constexpr int LIMIT = 12;

  /// One sentence for each gift.
  static QStringList giftsOf(const ChangeValues& changes);

 protected:
  void initialize() override;

 private:
  void send(const QString& code);
};
