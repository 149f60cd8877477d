#pragma once

#include "async/Future.h"
#include "model/shop/BottaItems.h"
#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "zel/ui/component/TmButton.h"

class DailySozaiComponent;
class ItemIconButton;

/// Today's materials on their cards, and the dust box, into which the player puts those that he
/// doesn't want to draw again. A move only changes the lineup that this holds: the server hears of
/// it with the next draw.
class SozaiLineup : public ViewOf<SozaiLineup> {
 public:
  static constexpr auto File = "sozai_shop/lineup.svg";

  SozaiLineup();
  ~SozaiLineup() override;

  const Ref<BottaItems>& items() const { return items_; }
  /// Cards of the same materials as before stay as they are.
  void setItems(Ref<BottaItems> items);
  /// Brings the card of a material that was just drawn up to date.
  Future<> showDrawn(int itemId);
  void hideDustboxFukidashi();

  /// The player has sent a material to the dust box or back. It flies until that future completes.
  Signal<const Future<>&> sigMove;

 protected:
  void setUp() override;

 private:
  struct Slot {
    Ref<DailySozaiComponent> card;
    Ref<ItemIconButton> icon;
  };

  void addSlot(int index);
  void refreshCard(int index);
  void refreshGetPercents();
  /// From 1/N for the first card to 1 for the last, which is nearest to the dust box.
  double nearness(int index) const { return (index + 1.) / slots_.size(); }
  Future<> fly(int index, QPointF to, double scale, double seconds);

  void onTouchIcon(int index);
  void onTouchToGomiButton(int index);
  void onTouchDustBox();
  Future<> moveToDustbox(int index);
  Future<> moveToCard(int index);
  void showDustboxFukidashi();
  void setLidOpen(bool open) { lid_->gotoAndStop(open ? 2 : 1); }

  Part<Container> cards_{this, "cards"}, icons_{this, "icons"};
  Part<TmButton> btnDustbox_{this, "btnDustbox"};
  Part<Clip> lid_{this, "btnDustbox.lid"};
  Part<Node> fukidashi_{this, "GomibakoFukidashi"}, tail_{this, "dustboxTailBottom"};
  Ref<BottaItems> items_;
  std::vector<Slot> slots_;
  double fukidashiY_ = 0;  // of its top, with one row
};
