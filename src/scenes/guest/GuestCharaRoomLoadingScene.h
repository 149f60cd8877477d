#pragma once

#include "model/guest/Guest.h"
#include "scenes/room/RoomLoadingBaseScene.h"

/// Loads a guest's own room, and his invitation when that is due or the player looks back on it.
class GuestCharaRoomLoadingScene : public RoomLoadingBaseScene {
 public:
  GuestCharaRoomLoadingScene(Ref<Guest> guest, bool fromNadeMawari,
                             std::function<void()> returnCallback);
  ~GuestCharaRoomLoadingScene() override;

 protected:
  Ref<UserData> userData() const override;
  Equipments equipments() const override { return guest_->equipments.value_or(Equipments()); }
  DecoLayout decoLayout() const override { return guest_->decoLayout.value_or(DecoLayout()); }
  Ref<Loader> createCharaLoader() override;
  std::vector<Ref<Script>> getScripts() override;

  AnyFuture load() override;
  void transitScene(const Ref<RoomParams>& params) override;
  bool retry() override;

 private:
  AnyFuture loadInvitation();

  Ref<Guest> guest_;
  bool fromNadeMawari_;
  std::function<void()> returnCallback_;
  Ref<Script> invitation_;
};
