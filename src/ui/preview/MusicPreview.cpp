/*
 * Replaces the background music with a CD's track while the preview is open.
 */
#include "ui/preview/MusicPreview.h"

#include "platform/art/Art.h"
#include "zel/display/Layouter.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/XSoundManager.h"

void MusicPreview::setUp() {
  Preview::setUp();
  SoundLoader::load(info_->mp3).then(this, &MusicPreview::play, [this] { showFailure(); });
}

void MusicPreview::play(const Ref<Sound>& sound) {
  // The sound may arrive after the preview was closed; the music then stays as it is.
  if (!isOnStage()) return;
  endLoading();
  $(Art::make("ui/item/music_preview.svg")).name("IconMusicPreview").pos(360, 202).addTo(this);
  before_ = XSoundManager::currentBgm();
  track_ = make<XSound>(sound);
  XSoundManager::playBgm(track_);
}

void MusicPreview::onRemovedFromStage() {
  // Music that something else has started since is left alone.
  if (track_ && XSoundManager::currentBgm() == track_) XSoundManager::playBgm(before_);
  Preview::onRemovedFromStage();
}
