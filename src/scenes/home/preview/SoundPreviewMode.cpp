/*
 * Loads the chosen CD's track, plays it as the background music and asks while it is heard.
 * RoomBgmLocator keeps the former music until a yes, which is how a no finds what to play again.
 */
#include "scenes/home/preview/SoundPreviewMode.h"

#include "model/player/UserData.h"
#include "scenes/room/RoomBgmLocator.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/XSoundManager.h"

void SoundPreviewMode::preview() {
  Future<Ref<Sound>> music = SoundLoader::load(selectItem->mp3);
  // whenLoaded passes no value on, so the finished future is asked again for the sound.
  whenLoaded(selectItem->name, music, [this, music] { music.then(this, &SoundPreviewMode::play); });
}

void SoundPreviewMode::play(const Ref<Sound>& music) {
  auto track = make<XSound>(music, 1, selectItem->mp3);
  XSoundManager::playBgm(track);
  confirm(1.2, OpenBox::Place::Top, [this, track](bool yes) {
    if (!yes) return XSoundManager::playBgm(RoomBgmLocator::bgm());
    Equipments wanted = UserData::viewer()->equipments;
    wanted.equip(*selectItem);
    commit(wanted, $userData().equip(selectItem),
           "「" + selectItem->name + "」の変更に失敗しました。");
    RoomBgmLocator::setBgm(track);
  });
}
