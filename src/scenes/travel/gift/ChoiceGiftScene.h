#pragma once

#include "model/activity/Errand.h"
#include "model/player/PerPlayer.h"
#include "scenes/travel/outing/TravelSceneBase.h"

class ChoiceGifSceneView;
class ItemIcon;
class ItemIconButton;
class ItemInfo;
class TravelMiniKurage;

/// The outing's time is up, and the player shares out what was found: into his own bag, and one
/// thing to each companion. Until he has, every way home leads here. `ChoicedGift` keeps his picks.
class ChoiceGiftScene : public TravelSceneBase {
 public:
  static constexpr int MaxBagSize = 3;

  ChoiceGiftScene();
  ~ChoiceGiftScene() override;

 protected:
  void initialize() override;

 private:
  void followOtherDevices();
  void placeCharas();
  void addCandidates();
  void addMemberButtons();
  void refreshViewerButtons();
  Ref<ItemIconButton> addSlot(const QString& name, const Ref<ItemInfo>& held,
                              const Ref<UserData>& receiver,
                              std::function<void(const ItemInfo&)> record);
  void refreshCandidates();

  void explainFirstChoice();
  void refreshFinger();

  void onAdd();
  void expandBag();
  void onComplete();

  void showShuffleKurage();
  void offerShuffle();

  static inline PerPlayer<bool> alreadyExplain;

  Ref<ChoiceGifSceneView> view_;
  std::vector<Ref<ItemIcon>> candidates_;
  std::vector<Ref<ItemIconButton>> memberButtons_, viewerButtons_;
  Ref<Node> finger_;
  Ref<TravelMiniKurage> kurage_;
  Errand errand_;
  bool isCompleting_ = false;
};
