#pragma once

#include "async/Future.h"
#include "scenes/travel/ChoicedTravel.h"
#include "zel/core/Scene.h"

class ChoiceTravelMemberSceneView;

/// Who comes along: two slots that are filled by chance, friends first, and that the player may
/// fill otherwise. Its data are a `ChoicedTravel`, which it pops when he is content; else null.
class ChoiceTravelMemberScene : public Scene {
 public:
  static constexpr double TIMEOUT_SEC = 5;  // for players who aren't friends

  ChoiceTravelMemberScene();
  ~ChoiceTravelMemberScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  using Users = std::vector<Ref<UserData>>;

  void fetchFriends();
  void chooseByDefault();
  /// False when only friends could be had. It asks the server once.
  Future<bool> ensureCandidates();
  void fillAtRandom(Users users, const Ref<UserData>& forced = nullptr);
  void drawSlot(int slot);
  void openPicker(int slot);
  void leave(const Value& result);

  Ref<ChoicedTravel> record_;
  std::optional<Users> candidates_;
  Ref<ChoiceTravelMemberSceneView> view_;
  bool isLeaving_ = false;
};
