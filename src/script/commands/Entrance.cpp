/*
 * Takes a character from a name or a loader to his place in the room. A complete clip enters
 * within the call, while any other puts the command to sleep until it has loaded. Either way
 * enter() makes the Chara, gives him his id and leaves the placing to the caller's function.
 */
#include "script/commands/Entrance.h"

#include "scenes/room/Chara.h"
#include "script/Script.h"
#include "script/ScriptPaths.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/util/MovieClipUtil.h"

void Entrance::ofChara(const QString& name, bool isPreloaded) const {
  QString path = ScriptPaths::ofChara(name);
  if (path.isNull()) return command_.fault("'" + name + "' is no name of a character");
  Ref<Loader> clip = isPreloaded ? command_.script()->getAvailableAttachLoader(path) : nullptr;
  // A clip that failed with the script gets a second chance through a new loader.
  if (!clip || clip->hasFailed()) clip = $loader().createCharaLoader(name);
  of(clip, "キャラリソースの取得に失敗しました。");
}

void Entrance::of(const Ref<Loader>& clip, const QString& failure) const {
  if (clip->isComplete()) return enter(clip);
  auto loaded = FutureCreator::loader(clip).within(20);
  LoadingIcon::showDuring(loaded);
  command_.sleep();
  // The handler copies the Entrance, since callers make it as a temporary that is gone before the
  // clip arrives.
  loaded.then(
      &command_,
      [entrance = *this, clip] {
        entrance.command_.wake();
        entrance.enter(clip);
      },
      [failure](const Error& error) { TransitSceneUtil::transitErrorScene(failure, error); });
}

void Entrance::enter(const Ref<Loader>& clip) const {
  MovieClipUtil::setPlaying(*clip, true);
  auto chara = make<Chara>(clip, true);
  chara->id = id_;
  place_(chara);
}
