#pragma once

#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "ui/preview/Preview.h"
#include "zel/sound/XSound.h"

/// Plays a CD until it is closed; then the music from before comes back.
class MusicPreview : public Preview {
 public:
  explicit MusicPreview(Ref<ItemInfoCd> info) : Preview(0.5), info_(std::move(info)) {}

 protected:
  void setUp() override;
  void onRemovedFromStage() override;

 private:
  void play(const Ref<Sound>& sound);

  Ref<ItemInfoCd> info_;
  Ref<XSound> track_, before_;
};
