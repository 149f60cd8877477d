#pragma once

#include "service/activity/ActivityService.h"

/// The creature's outings. The player's record has the one that it is on, as `travel`; each call
/// has stored that, and applied its changes, before the caller hears of it. Prices are sent as the
/// game has shown them, and the server refuses when its own are others.
class TravelService : public ActivityService {
 public:
  using Outcome = Future<WithChanges<Travel>>;

  QString name() const override { return "travel"; }

  // Companions may be null.
  Outcome startFreeTravel(const TravelInfo& travelInfo, const Ref<UserData>& friend1,
                          const Ref<UserData>& friend2);
  Outcome startMileTravel(const TravelInfo& travelInfo, const Ref<UserData>& friend1,
                          const Ref<UserData>& friend2);
  Outcome startKmoneyTravel(const TravelInfo& travelInfo, const Ref<UserData>& friend1,
                            const Ref<UserData>& friend2);

  /// The outing is over, and its souvenirs can be chosen.
  Signal<const Travel&> sigEndTravel;
  /// Other souvenirs to choose from.
  Outcome replaceGiftCandidate();
  /// Room for more of them, for K-money.
  Outcome expandGiftBagSize();
  /// Comes home with these items: the player's own, and one for each companion.
  Changes completeTravel(const std::vector<int>& selfGift, int friend1Gift, int friend2Gift);

  /// A free outing is given back.
  Outcome cancelTravel();

  /// For whoever has changed the player's `travel` himself.
  void updateTravelEndScheduler() { checkEnd(); }

 protected:
  std::optional<QDateTime> endDate() const override;
  Future<> fetch() override { return fetchInto(&UserData::travel, "getTravel"); }
  void tellEnd() override { sigEndTravel.dispatch(Travel(player().travel)); }

 private:
  using Call = RemoteCall<WithChanges<Travel>>;

  template <class T>
  Future<T> inSync(const RemoteCall<T>& remote);
  template <class... Args>
  Call start(const QString& method, const TravelInfo& outing, const Args&... args);
};
