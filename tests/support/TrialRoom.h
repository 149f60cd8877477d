/*
 * Loading gathers the parameters of the owner's room and passes them on as it replaces itself with
 * the room's scene. That scene reads them back from `data`, so it has to be entered with them:
 * furniture, equipment and the creature's clothes all come from there.
 */
#pragma once

#include "model/player/UserData.h"
#include "scenes/room/DecoItemsZOrderManager.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/RoomLoadingBaseScene.h"
#include "zel/core/Director.h"
#include "zel/sound/XSoundManager.h"

/// Somebody's room and nothing else: no scripts, no menus, and a creature that waits to be moved.
class TrialRoom : public Scene {
 public:
  /// The way there.
  class Loading : public RoomLoadingBaseScene {
   public:
    /// A home tries again without end, and opens without its broken files.
    explicit Loading(Ref<UserData> owner, bool isHome = false)
        : owner_(std::move(owner)), isHome_(isHome) {}

   private:
    Ref<UserData> userData() const override { return owner_; }
    bool opensWithoutBrokenFiles() const override { return isHome_; }
    void transitScene(const Ref<RoomParams>& params) override {
      Director::replaceScene(make<TrialRoom>(), params);
    }
    // Starts over with a fresh loading scene for the same owner and flag. A home sets the count
    // back first, so that earlier failures don't add up.
    bool retry() override {
      ignore = true;
      if (isHome_) retryCount = 0;
      Director::replaceScene(make<Loading>(owner_, isHome_));
      return true;
    }

    Ref<UserData> owner_;
    bool isHome_;
  };

  Ref<CachedRoomContainer> room;
  Ref<DecoItemsZOrderManager> depth;

  bool isSupportedWideScreen() const override { return true; }

 private:
  void initialize() override {
    auto params = data.toObject<RoomParams>();
    room = addChild(make<CachedRoomContainer>());
    room->setScale(LayoutConst::ROOM_OBJECT_SCALE);
    room->furnish(*params, params->userData->equipments);
    room->addChara(make<Chara>(params->clothes), 249, 335);
    // Takes `room->chara`, so the creature must have been added before.
    depth = make<DecoItemsZOrderManager>(room, room->chara);
    depth->initializeDynamicForeground();
    // Each move of the creature updates the foreground again.
    room->chara->sigPositionChanged.add(depth.get(),
                                        &DecoItemsZOrderManager::updateDynamicForeground);
    XSoundManager::playBgm(RoomBgmLocator::bgm());
  }
  // In reverse order of making, as `depth` was built upon the room and its creature.
  void finalize() override {
    depth->dispose();
    room->dispose();
  }
};
