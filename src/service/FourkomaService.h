#pragma once

#include "model/campaign/Fourkoma.h"
#include "service/AbstractService.h"

/// The daily comic strip, and the bonuses for reading and sharing it. These are for the strip that
/// was fetched last, whatever day it is.
class FourkomaService : public AbstractService {
 public:
  QString name() const override { return "fourkoma"; }

  /// Today's, unless a date is given.
  Future<Ref<Fourkoma>> getFourkoma(const QDateTime& date = {});
  /// 0 until one was fetched.
  int currentViewDate() const { return *currentViewDate_; }

  Changes getBonus();
  Changes getShareBonus();
  Changes share(const QString& provider, const QString& message, const QString& imageUrl);
  Changes shareTwitter(const QString& message, const QString& imageUrl) {
    return share("twitter", message, imageUrl);
  }
  Changes shareMixi(const QString& message, const QString& imageUrl) {
    return share("mixi", message, imageUrl);
  }

 private:
  PerPlayer<int> currentViewDate_;
};
