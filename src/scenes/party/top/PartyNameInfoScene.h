#pragma once

#include "model/guest/PartyEventInfo.h"
#include "platform/clip/Loader.h"
#include "zel/core/Scene.h"

/// One name of a party: what the room needs for it, and which guests it pleases.
class PartyNameInfoScene : public Scene {
 public:
  /// The logo, which may be null, is the page's from now on.
  PartyNameInfoScene(Ref<PartyEventNameInfo> info, Ref<Loader> logo, bool showId = false,
                     bool visibleListButton = true)
      : info_(std::move(info)),
        logo_(std::move(logo)),
        showId_(showId),
        visibleListButton_(visibleListButton) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  QString title() const;

  Ref<PartyEventNameInfo> info_;
  Ref<Loader> logo_;
  bool showId_, visibleListButton_;
};
