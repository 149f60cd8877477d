/*
 * Changes the light of the room and plays sounds and music. Fades go to the room, the foreground
 * items to the manager of its `CharaRoomScene`, and sounds to `XSoundManager`. Sound names are
 * checked and external music is attached when the script is converted, before `run` needs them.
 * Only `BgmPlayCommand` holds up the script.
 */
#include "script/commands/StageCommands.h"

#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/DecoItemsZOrderManager.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/RoomContainerBase.h"
#include "script/ScriptPaths.h"
#include "script/ScriptRuntime.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

void FadeOutCommand::run(double time, int r, int g, int b, double alpha, bool behindChara) {
  const Ref<Chara>& creature = room()->chara;
  // The dark layer can go behind the creature only while it stands directly in `charaContainer`;
  // otherwise the command faults and nothing fades.
  if (behindChara && !(creature && room()->charaContainer == creature->parent())) {
    return fault("there is no place behind the creature");
  }
  room()->fadeOut(time, r, g, b, std::clamp(alpha, 0.0, 1.0), behindChara);
}

void FadeInCommand::run(double time) {
  room()->fadeIn(time);
}

void HideForegroundDecoItemCommand::run() {
  Ref<CharaRoomScene> host = runtime()->targetSelector->charaRoomScene();
  // A scene of another kind, or one without the manager, leaves the items as they are.
  if (host && host->decoItemsZOrderManager)
    host->decoItemsZOrderManager->hideForegroundItemBitmaps();
}

void ShowForegroundDecoItemCommand::run() {
  Ref<CharaRoomScene> host = runtime()->targetSelector->charaRoomScene();
  if (host && host->decoItemsZOrderManager)
    host->decoItemsZOrderManager->showForegroundItemBitmaps();
}

void SePlayCommand::onConverted(Script& script) {
  const QString& name = argument<0>();
  if (!SeAssets::has(name)) script.reportFault(line, "no sound '" + name + "'");
}

void SePlayCommand::run(QString name) {
  if (Ref<XSound> sound = SeAssets::getXSound(name)) XSoundManager::playSe(sound);
}

void BgmPlayCommand::run(QString path) {
  if (!path.startsWith('/') && !path.startsWith("app:/")) path.prepend("app:/");
  // The check comes after the prefix, so it sees the whole path: "sound/bgm/kurage.mp3" is tested
  // as "app:/sound/bgm/kurage.mp3", while one that starts with "/" is tested as written.
  if (!ScriptPaths::isResource(path)) return fault("nothing may be loaded from '" + path + "'");
  constexpr double Patience = 10;  // then the talk goes on without it
  auto loaded = SoundLoader::loadByPath(path).within(Patience);
  if (path.startsWith('/')) LoadingIcon::showDuring(loaded);
  // As a script's last line it is still to be heard.
  loaded.then(scene().get(),
              [](const Ref<Sound>& sound) { XSoundManager::playBgm(make<XSound>(sound)); });
  loaded.onError(this, [this](const Error& error) { fault(error.toString()); });
  sleepUntil(loaded);
}

void ExternalBgmPlayCommand::onConverted(Script& script) {
  script.attachSound(argument<0>(), line);
}

void ExternalBgmPlayCommand::run(QString path) {
  const auto& sounds = script()->attachedSound;
  // If no sound was attached under this path, the music that is playing goes on.
  if (auto found = sounds.find(path); found != sounds.end()) {
    XSoundManager::playBgm(make<XSound>(found->second));
  }
}

void RoomBgmPlayCommand::run() {
  XSoundManager::playBgm(RoomBgmLocator::bgm());
}
