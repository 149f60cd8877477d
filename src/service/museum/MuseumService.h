#pragma once

#include "model/museum/MuseumResult.h"
#include "service/AbstractService.h"

/// The museum takes materials, thanks with bonuses, and tells stories about what it was given. What
/// the player has given and seen stands in his record.
class MuseumService : public AbstractService {
 public:
  QString name() const override { return "museum"; }

  /// One piece for each id.
  Future<Ref<MuseumResult>> donate(const std::vector<int>& materialIds);
  /// The player has donated, and his record has it.
  Signal<> sigChangeDonations;
  /// What a newer catalogue gives for donations of the past.
  Future<Ref<MuseumResult>> receiveBonus();

  /// The stories that wait for the player now, in the order in which they are told.
  std::vector<Ref<MuseumScript>> getViewableMuseumScripts() const;
  /// He has seen that one, with these materials in it.
  Future<MuseumViewedScript> viewMuseumScript(const MuseumScript& story,
                                              const std::vector<int>& materialIds);

 private:
  static void store(const Ref<MuseumResult>& result);
};
