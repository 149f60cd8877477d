#pragma once

#include "async/Future.h"
#include "helper/museum/CheckableMuseumItem.h"

class Container;
class ItemInfoMaterial;

/// The museum's rules: who may come in, and what it owes the player for his materials.
class MuseumHelper {
 public:
  MuseumHelper() = delete;

  static constexpr int UNLOCK_LEVEL = 60;
  static bool isUnlockMuseum();

  // Donations: the questions, the call, and what it has brought, all in the container. True once
  // that has been shown, false when the player declines. A failure has been told to him already.

  /// Asks only for a rare one.
  static Future<bool> confirmAndDonateSingleMaterials(int itemId, const Ref<Container>& container);
  /// An id for each piece. Asks once, and once more when rare ones are among them.
  static Future<bool> confirmAndDonateAllMaterials(const std::vector<int>& itemIds,
                                                   const Ref<Container>& container);

  // Stories play above the running screen. These complete when the player is back there, also from
  // one that couldn't be loaded.

  static Future<> transitScriptScene(const Ref<MuseumScript>& story);
  /// The museum must still tell that story.
  static Future<> transitScriptSceneByViewedScript(const MuseumViewedScript& viewed);

  /// The step that he hasn't received and that takes the fewest pieces; the first of the list when
  /// he has no record of the material. Its `num` is 0 when none is left.
  static Ref<const MuseumBonus> getNextBonus(const ItemInfoMaterial& material);
  static bool gotBonus(int bonusId, const ItemInfoMaterial& material);

  using Entries = std::vector<Ref<CheckableMuseumItem>>;
  enum class SortOption { Keep, Descending };  // by id read as text: 9000 before 10000

  /// One entry for each piece that he holds and could give, in the order of his bag.
  static Entries getHasMaterialArray();
  /// One for each record.
  static Entries createCheckableMuseumItems(const std::vector<Ref<MuseumDonation>>& donations,
                                            SortOption sortOption = SortOption::Keep);
};
