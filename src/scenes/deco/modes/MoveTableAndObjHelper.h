#pragma once

#include "platform/base/Signal.h"

class ItemInfo;
class MoveTableAndObjModeView;
class RoomContainerBase;
struct Equipments;

/// Lets the player shift what stands in the table's slot to the left and what stands in the
/// object's to the right, a unit at a time. The room and the equipments follow at once.
///
///     helper_ = view->keep(make<MoveTableAndObjHelper>(&worn_, roomContainer, view.get()));
///     helper_->setVisibleObjUi(false);
///     helper_->start();
class MoveTableAndObjHelper : public Object {
 public:
  static constexpr int MaxShift = 125;

  /// The equipments and the view outlive it.
  MoveTableAndObjHelper(Equipments* equipments, Ref<RoomContainerBase> roomContainer,
                        MoveTableAndObjModeView* view);
  ~MoveTableAndObjHelper() override;

  /// False for what is fixed in its place, and for "none".
  static bool isMovable(const Ref<ItemInfo>& furniture);

  Equipments* equipments;

  // Before each `start`.
  void setVisibleTableUi(bool visible);
  void setVisibleObjUi(bool visible);

  void start();
  Signal<> sigOk;
  /// Both pieces stand where they stood at the start.
  Signal<> sigCancel;

  /// Equips a former piece again, whose picture is back in its slot.
  void revertItem(const ItemInfo& info, bool placeAnotherPosition);

 protected:
  void setUp() override;

 private:
  void shift(int Equipments::* place, int by);
  void showPlaces();
  void enableSteps();

  Ref<RoomContainerBase> roomContainer_;
  MoveTableAndObjModeView* view_;
  bool visibleTableUi_ = true, visibleObjUi_ = true;
  int tableBefore_ = 0, objBefore_ = 0;
};
