#pragma once

#include "platform/base/Signal.h"

class ItemInfo;
class MoveTableAndObjModeView;
class RoomContainerBase;
struct Equipments;

/// Lets the player shift what stands in the table's slot to the left and what stands in the
/// object's to the right, a unit at a time. The room follows at once; the equipments only on OK.
///
///     helper_ = view->keep(make<MoveTableAndObjHelper>(&worn_, roomContainer, view.get()));
///     helper_->tableX = worn_.getTableX();
///     helper_->objX = worn_.getObjX();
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

  // Before each `start`.
  Equipments* equipments;
  int tableX = 0, objX = 0;  // as they show
  void setVisibleTableUi(bool visible);
  void setVisibleObjUi(bool visible);

  void start();
  /// Both shifts are in the equipments, also that of a hidden side.
  Signal<> sigOk;
  /// Both pieces stand where they stood.
  Signal<> sigCancel;

  /// Puts both pieces where the equipments have them.
  void showStoredPlaces();
  /// Equips a former piece again, whose picture is back in its slot.
  void revertItem(const ItemInfo& info, bool placeAnotherPosition);

 protected:
  void setUp() override;

 private:
  void shift(int table, int obj);
  void showPlaces(int table, int obj);
  void enableSteps();

  Ref<RoomContainerBase> roomContainer_;
  MoveTableAndObjModeView* view_;
  bool visibleTableUi_ = true, visibleObjUi_ = true;
};
