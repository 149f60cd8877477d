/*
 * Adds the shared job lines to a script and puts the two companions into the room. The script
 * helpers only append to the builder, apart from the speed change, which acts on the room itself;
 * those that address somebody else move the builder's target. The companions need two calls in
 * order: one fills both clip slots asynchronously, and once its future is done the other moves the
 * clips into characters, leaving the slots empty.
 */
#include "script/scripts/WorkSteps.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "scenes/room/Chara.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/room/Helper.h"
#include "scenes/room/RoomContainerBase.h"
#include "scenes/work/ChoicedWork.h"
#include "script/commands/CharaCommands.h"
#include "script/scripts/CareSteps.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "util/FutureCreator.h"

// The kobito flag is asked before the ids, so a job with id 12 that has it set is still Kobito.
WorkSteps::Kind WorkSteps::kindOf(const Ref<WorkInfo>& info) {
  constexpr int WORK_ID_NAISHOKU = 12, WORK_ID_NAISHOKU_PRO = 25;
  if (!info) return Kind::Away;
  if (info->isKobitoWork()) return Kind::Kobito;
  bool isNaishoku = info->id == WORK_ID_NAISHOKU || info->id == WORK_ID_NAISHOKU_PRO;
  return isNaishoku ? Kind::AtHome : Kind::Away;
}

void WorkSteps::fallAsleep(ScriptBuilder& script) {
  script.setX(CareSteps::HOME_X).setY(380).action("sleep_up");
}

void WorkSteps::addKobito(ScriptBuilder& script, int x, int y) {
  script.cmd(make<AddCharaToCharaContainerAtCommand>(QString("chara_kobito"), KOBITO, x, y, 0))
      .setTarget(KOBITO)
      .adjustFukidashi(0, 70);
}

// Works at once on the character in the room instead of adding a line, so it has to run while the
// script plays, between the lines of addKobito and removeKobito.
void WorkSteps::setKobitoSpeed(double ratio) {
  Helper::charaScene()->roomContainer()->getAdditionalChara(KOBITO)->changeWalkSpeed(ratio);
}

void WorkSteps::removeKobito(ScriptBuilder& script) {
  script.removeChara(KOBITO).setTarget(POMUL).adjustFukidashi(0, 0);
}

void WorkSteps::poseCompanions(ScriptBuilder& script, const QString& pose) {
  // The left companion has the same id as the kobito, 1, so one script can't address both.
  for (int id : {LEFT_COMPANION, RIGHT_COMPANION}) script.setTarget(id).action(pose);
  script.setTarget(POMUL);
}

WorkCompanions::WorkCompanions() = default;
WorkCompanions::~WorkCompanions() = default;

Future<> WorkCompanions::load(const Ref<ChoicedWork>& members) {
  members_ = members;
  auto dress = [this](int slot) {
    auto wear = [this, slot](const Ref<UserData>& owner) {
      clips_[slot] = $loader().createLoader(ItemInfoUtil::clothesOf(*owner));
      return FutureCreator::loader(clips_[slot]).withoutValue();
    };
    // Each slot falls back by itself: the owner's clothes, then the viewer's, then the error
    // picture, which needs no loading. Every attempt overwrites the slot, so a failed loader
    // doesn't stay there.
    return wear(members_->getUserDataOrDummy(slot))
        .recover(this, [wear] { return wear(UserData::viewer()); })
        .recover(this, [this, slot] { clips_[slot] = ErrorPicture::creature(); });
  };
  return Futures::parallel(dress(0), dress(1)).withoutValue();
}

void WorkCompanions::enter(double leftX, double rightX) {
  Ref<CharaRoomScene> room = Helper::charaScene();
  for (int slot : {0, 1}) {
    Ref<UserData> owner = members_->getUserDataOrDummy(slot);
    auto chara = make<Chara>(std::exchange(clips_[slot], nullptr), false, owner);
    chara->id = WorkSteps::LEFT_COMPANION + slot;
    chara->addCharaName(owner->pomulName);
    chara->setPomulNamePosition(0, 138);  // at the feet, clear of the creature's balloon
    room->roomContainer()->addAdditionalChara(chara, slot == 0 ? leftX : rightX,
                                              room->pomul()->y());
  }
}
