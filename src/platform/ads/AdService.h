#pragma once

#include <QSizeF>
#include <QStringList>

#include "platform/base/Error.h"
#include "platform/base/Signal.h"

class Container;

/// The advertising network, as far as the game needs one. This is its practice form: nothing is
/// fetched, every ad says that it is for practice, and no account or unit id is needed.
/// `PracticeAds` says how it behaves. Its objects never answer inside the call that asks them.
class AdService {
 public:
  AdService() = delete;

  static bool isSupported() { return true; }
  static bool supportsInterstitials() { return true; }
  static bool supportsAppOpenAds() { return true; }

  static void setUp(const QString& accountId);
  static inline Signal<> sigInitialized;
  /// Ends all ads. Nothing loads until the next `setUp`.
  static void dispose();

  /// Of every ad.
  static inline bool isMuted = false;

  enum ErrorCode : std::uint8_t { InternalError = 1, NoFill = 3 };
  /// How a load fails.
  static Error loadError(ErrorCode code) { return {Error::Kind::Network, "adLoadError", code}; }
  static bool isNoFill(const Error& error) {
    return error.code == NoFill && error.message == loadError(NoFill).message;
  }
};

/// Something that the network fills with an ad.
class AdSlot : public Object {
 public:
  QString unitId;

  /// Answers once with one of the two signals, unless the network stays silent.
  void load(const QStringList& testDevices = {});
  Signal<> sigLoaded;
  Signal<const Error&> sigLoadError;
  bool isLoaded() const;

 protected:
  void setUp() override;
  void useUp() { isLoaded_ = false; }

 private:
  void answer();

  bool isLoading_ = false, isLoaded_ = false;
};

/// An ad that covers the game and takes all touches until it is dismissed. It holds one ad at a
/// time, which showing uses up.
class FullScreenAd : public AdSlot {
 public:
  enum class Kind : std::uint8_t { RewardedVideo, Interstitial, AppOpen };
  explicit FullScreenAd(Kind kind) : kind_(kind) {}

  /// It fails when none is loaded, or another one is on the screen.
  void show();
  Signal<> sigShown, sigFailedToShow;
  Signal<> sigRewardEarned;  // videos alone
  Signal<> sigDismissed;     // after every one that was shown

 private:
  void open();

  Kind kind_;
};

/// A banner in the middle of the screen's top edge, above the game. Once loaded, it stays so.
class AdBannerView : public AdSlot {
 public:
  explicit AdBannerView(double maxHeightInDp) : maxHeightInDp_(maxHeightInDp) {}

  /// Another place, in the screen's pixels, and another size.
  void setPlace(QPointF pixels, QSizeF sizeInDp) { place_ = QRectF(pixels, sizeInDp); }
  QSizeF sizeInDp() const;
  void show();
  void hide();
  void dispose() override;

 private:
  double maxHeightInDp_;
  std::optional<QRectF> place_;
  Ref<Container> strip_;
};
