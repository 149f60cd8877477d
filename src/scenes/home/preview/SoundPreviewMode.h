#pragma once

#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "scenes/home/preview/PreviewModeBase.h"

class Sound;

/// Plays a CD that the player has chosen, before he decides.
class SoundPreviewMode : public PreviewModeBase {
 public:
  Ref<ItemInfoCd> selectItem;

 protected:
  void preview() override;

 private:
  void play(const Ref<Sound>& music);
};
