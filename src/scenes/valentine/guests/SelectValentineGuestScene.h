#pragma once

#include "model/v2018/V2018RoomStatus.h"
#include "zel/core/Scene.h"

class SelectGuestSceneView;

/// The book of valentine guests: whom the player has met, how often, and how they liked it. The
/// chances that it tells are those of the room that it is given.
class SelectValentineGuestScene : public Scene {
 public:
  static constexpr int BUTTON_NUM = 15;

  explicit SelectValentineGuestScene(Ref<V2018RoomStatus> roomStatus);
  ~SelectValentineGuestScene() override;

  /// Cut, not rounded: 1 of 15 is "6.66%".
  static QString chanceText(int weight, int totalWeight);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  virtual QString createTitle() const { return "ゲスト図鑑"; }
  virtual QString createButtonText(const V2018GuestInfo& guest) const;
  virtual void refreshInfoView(const V2018GuestInfo& guest, bool notFound);

  QString chanceOf(const V2018GuestInfo& guest) const;

  const Ref<V2018RoomStatus> roomStatus_;
  Ref<SelectGuestSceneView> view_;

 private:
  void addGuestButtons();
  void showPortrait(const V2018GuestInfo& guest, bool notFound);
  void openMemories();
  static void showHint();

  Ref<V2018GuestInfo> currentGuest_;
  Ref<Node> portrait_;
};
