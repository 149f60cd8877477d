#pragma once

#include "zel/core/Scene.h"

class TravelInfo;

/// The hub of the valentine event while it runs. It needs the event's data, so open it through
/// `ValentineUtil::openWhenLoaded`.
class ValentineTopScene : public Scene {
 public:
  /// When the party is held; no text when it won't be any more.
  static QString nextPartyText(const TravelInfo& party);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void showHelp(const QString& page);
};
