#pragma once

#include <QString>

class CertInfo;
class ShopItem;
class UserData;

/// Tells the service that counts what players do: how they get and spend K-money, and how far they
/// come. Before `init` nobody is told.
class Analytics {
 public:
  Analytics() = delete;

  static void init();
  static void setBasicUserProperty(const UserData& userData);

  static void logGetKmoney(int value, const QString& reason = {});
  static void logSpendKmoney(int value, const QString& reason);
  /// Nothing for what costs no K-money.
  static void logBuyKmoneyItem(const ShopItem& shopItem);
  static void logGetCert(const CertInfo& certInfo);
  static void logLevelup(int level);
  /// A video has earned the player something, such as "FREE_TRAVEL".
  static void logAdReward(const QString& rewardName);
};
