#pragma once

#include "platform/display/Container.h"

/// A tree, a cloud, a creature: whatever stands in the scenery behind a list. It goes while the
/// rows would cut it off. Art names it: `<g class="Bystander">…</g>`.
class Bystander : public Container {
 protected:
  void onAddedToStage() override;
  void onRemovedFromStage() override;

 private:
  void giveWay();
};
