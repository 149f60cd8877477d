#pragma once

#include "async/Future.h"
#include "model/guest/Guest.h"
#include "zel/display/MSprite.h"

class Chara;
class GuestDetailDisplayView;

/// All about one guest, over the darkened screen; for an event that is over it leads to the
/// memories of him. Its owner disposes of it when it has closed.
class GuestDetailDisplay : public MSprite {
 public:
  /// It borrows the figure that has come or is on its way; take that back before disposing of the
  /// display. Without one it loads its own.
  explicit GuestDetailDisplay(Ref<Guest> guest, Future<Ref<Chara>> chara = {});
  ~GuestDetailDisplay() override;

  Signal<> sigRemoved;

  /// Puts a figure there, facing the player, from wherever it stood.
  static void stand(const Ref<Chara>& chara, Container& container, QPointF place, double scale);

  void dispose() override;

 protected:
  void setUp() override;

 private:
  void showChara();
  void showEventFacts();

  Ref<Guest> guest_;
  Future<Ref<Chara>> borrowed_;
  Ref<Chara> ownChara_;
  Ref<GuestDetailDisplayView> view_;
};
