/*
 * Times the creation of a sound from music bytes read beforehand, and of an effect straight from
 * its asset.
 */
#include "Measures.h"
#include "platform/files/Assets.h"
#include "platform/sound/Sound.h"

namespace {

AddMeasure openMusic("sound.open", [] {
  QByteArray music = Assets::read("sound/bgm/pomul_theme.ogg");
  return medianMs([&] { Sound::fromBytes(music); });
});
AddMeasure openEffect("sound.effect",
                      [] { return medianMs([] { Sound::fromAsset("sound/se/sys_select.mp3"); }); });

}  // namespace
