#pragma once

#include "scenes/travel/outing/TravelLoadingSceneBase.h"

class V2018GuestInfo;

/// Loads an outing that is played: with the place's script, and at a party with its furniture and
/// its guest.
class TravelLoadingSceneBase2 : public TravelLoadingSceneBase {
 protected:
  virtual Ref<V2018GuestInfo> guest() const;

  void loadMore(std::vector<AnyFuture>& futures) override;
  void createNextSceneParameters() override;
};

class TravelLoadingScene : public TravelLoadingSceneBase2 {
 protected:
  Ref<Scene> createNextScene() const override;
  PopupChoice::Destination destination() const override { return PopupChoice::Destination::Travel; }
};

/// For an outing that the player looks back on. The guest may be null.
class MemoryTravelLoadingScene : public TravelLoadingSceneBase2 {
 public:
  MemoryTravelLoadingScene(Ref<V2018GuestInfo> guest, Ref<TravelInfo> travel,
                           std::function<void()> returnCallback);
  ~MemoryTravelLoadingScene() override;

 protected:
  Ref<Scene> createNextScene() const override;
  Ref<TravelInfo> travelInfo() const override { return travel_; }
  std::array<QString, 2> memberIds() const override { return {}; }
  Ref<V2018GuestInfo> guest() const override;
  void createNextSceneParameters() override;
  void leaveAfterFailure() override { returnCallback_(); }

 private:
  Ref<V2018GuestInfo> guest_;
  Ref<TravelInfo> travel_;
  std::function<void()> returnCallback_;
};
