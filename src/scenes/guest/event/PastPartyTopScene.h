#pragma once

#include "zel/core/Scene.h"

class Loader;
class PartyEventInfo;

/// The page of a party event that is over. From its making on, that is the event at which the
/// player looks (`PartyEventInfoLocator`). It closes to the town.
class PastPartyTopScene : public Scene {
 public:
  PastPartyTopScene(const Ref<PartyEventInfo>& eventInfo, Ref<Loader> bg);
  ~PastPartyTopScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  Ref<Loader> bg_;
};
