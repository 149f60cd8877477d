#include "util/LinkedScenes.h"

std::vector<const ClassInfo*>& LinkedScenes::table() {
  // Those that a menu opens without arguments. To come: GetKmoneyScene, FourkomaScene, InviteScene,
  // CollabCampaignListScene, AboutTapjoyScene, MessageScene, FriendScene, CertScene.
  static std::vector<const ClassInfo*> scenes{};
  return scenes;
}

const ClassInfo* LinkedScenes::find(const QString& name) {
  QString plain = name.section('.', -1).section(':', -1);
  for (const ClassInfo* scene : table()) {
    if (scene->name() == plain) return scene;
  }
  return nullptr;
}
