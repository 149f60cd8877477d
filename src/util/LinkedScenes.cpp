/*
 * Maps scene names from outside to the classes in one fixed table, and holds back the scenes that
 * need data or permission first. A caller looks the name up with find(), checks for null, and
 * passes the scene to whenReady() with the step that opens it.
 */
#include "util/LinkedScenes.h"

#include "helper/valentine/ValentineUtil.h"
#include "scenes/anniv10th/Anniv10thTopScene.h"
#include "scenes/cert/CertScene.h"
#include "scenes/collab/CollabCampaignListScene.h"
#include "scenes/common/AboutTapjoyScene.h"
#include "scenes/contest/RoomContestTopScene.h"
#include "scenes/etc/share/InviteScene.h"
#include "scenes/fourkoma/FourkomaScene.h"
#include "scenes/message/MessageScene.h"
#include "scenes/shop/GetKmoneyScene.h"
#include "scenes/social/FriendScene.h"
#include "scenes/valentine/ValentineTopScene.h"
#include "util/TransitSceneUtil.h"

std::vector<const ClassInfo*>& LinkedScenes::table() {
  // Those that a menu opens without arguments.
  static PerProgram<std::vector<const ClassInfo*>> scenes{
      &classOf<GetKmoneyScene>(),    &classOf<FourkomaScene>(),
      &classOf<MessageScene>(),      &classOf<CertScene>(),
      &classOf<AboutTapjoyScene>(),  &classOf<CollabCampaignListScene>(),
      &classOf<FriendScene>(),       &classOf<InviteScene>(),
      &classOf<Anniv10thTopScene>(), &classOf<RoomContestTopScene>(),
      &classOf<ValentineTopScene>()};
  return scenes;
}

const ClassInfo* LinkedScenes::find(const QString& name) {
  // Both cuts take what follows the last separator: "scenes.cert::CertScene" becomes
  // "cert::CertScene", then "CertScene". The rest must match the class name in full.
  QString plain = name.section('.', -1).section(':', -1);
  for (const ClassInfo* scene : table()) {
    if (scene->name() == plain) return scene;
  }
  return nullptr;
}

void LinkedScenes::whenReady(const ClassInfo& scene, std::function<void()> open) {
  if (scene == classOf<ValentineTopScene>()) return ValentineUtil::openWhenLoaded(std::move(open));
  if (scene == classOf<RoomContestTopScene>()) {
    return TransitSceneUtil::whenContestIsOn(std::move(open));
  }
  // All other scenes open within this call, before it returns.
  open();
}
