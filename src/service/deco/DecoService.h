#pragma once

#include "model/deco/RoomLayout.h"
#include "service/AbstractService.h"
#include "service/RecentAnswer.h"

class Pixels;

/// How the player's room is decorated, and the slots in which he keeps whole rooms for later. The
/// party room has slots of its own.
class DecoService : public AbstractService {
 public:
  QString name() const override { return "deco"; }

  /// The room looks like this from now on. Refused with `NO_ITEM` when the player lacks something.
  Changes updateLayout(const DecoLayout& layout, const std::optional<Equipments>& equipments = {});

  /// The slots of both rooms. Everybody gets the same object, and the calls below keep it up to
  /// date. Fails after 15 seconds.
  Future<Ref<RoomLayouts>> getLayouts(bool anew = false);

  /// Fills a slot, or overwrites it, and brings it as the server has stored it.
  Future<Ref<RoomLayout>> uploadLayout(int index, const QString& name, const Equipments& equipments,
                                       const DecoLayout& decoLayout, const Pixels& thumbnail);
  Future<> updateLayoutName(const Ref<RoomLayout>& slot, const QString& name);
  Future<> deleteLayout(const Ref<RoomLayout>& slot);

  Future<Ref<RoomLayout>> uploadPartyLayout(int index, const QString& name,
                                            const Equipments& equipments,
                                            const DecoLayout& decoLayout, const Pixels& thumbnail);
  Future<> updatePartyLayoutName(const Ref<RoomLayout>& slot, const QString& name);
  Future<> deletePartyLayout(const Ref<RoomLayout>& slot);

 protected:
  AnyFuture catchUpToo() override { return layouts_.last() ? layouts_.get() : AnyFuture(); }

 private:
  Future<Ref<RoomLayouts>> fetchLayouts();
  Future<Ref<RoomLayout>> upload(bool isParty, int index, const QString& name,
                                 const Equipments& equipments, const DecoLayout& decoLayout,
                                 const Pixels& thumbnail);
  Future<> rename(bool isParty, const Ref<RoomLayout>& slot, const QString& name);
  Future<> clear(bool isParty, int index);
  void setSlot(bool isParty, int index, const Ref<RoomLayout>& slot);

  RecentAnswer<Ref<RoomLayouts>> layouts_{[this] { return fetchLayouts(); }};
};
