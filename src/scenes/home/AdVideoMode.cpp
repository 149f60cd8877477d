/*
 * Pauses the creature and the jellyfish while AdVideoKmoneyTask runs for the tapped one. The end
 * of the task leaves the mode, and exitMode sets both going again.
 */
#include "scenes/home/AdVideoMode.h"

#include "helper/ad/AdVideoKmoneyTask.h"
#include "scenes/home/MyRoomScene.h"
#include "script/ScriptRuntime.h"
#include "ui/ad/MiniKurage.h"

void AdVideoMode::enterMode() {
  if (charaRoom()) charaRoom()->pauseCreature();
  if (auto home = room().as<MyRoomScene>()) home->kurageManager->pause();
  make<AdVideoKmoneyTask>(room().get(), currentKurage.get())->start().then(this, [this] {
    room()->exitCurrentMode();
  });
}

void AdVideoMode::exitMode() {
  // A task that ends later must not call exitCurrentMode, which would then hit whichever mode
  // follows.
  dropCallbacks();
  currentKurage = nullptr;
  if (charaRoom()) charaRoom()->scriptRuntime->resume();
  if (auto home = room().as<MyRoomScene>()) home->kurageManager->resumeAfterOffer();
}
