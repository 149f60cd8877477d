#pragma once

#include "scenes/museum/modes/MuseumMode.h"
#include "zel/ui/component/TabButtonGroup.h"

struct MaterialKind;

/// The exhibits, kind by kind. What the museum hasn't been given yet is a silhouette.
class SelectDonatedItemMode : public MuseumMode {
 public:
  using MuseumMode::MuseumMode;

  void enterMode() override;
  void exitMode() override;

 protected:
  void setUp() override;

 private:
  void changeKind(const MaterialKind& kind);

  Ref<TabButtonGroup> tabs_;
};
