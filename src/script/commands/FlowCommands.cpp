/*
 * Decides which line of a script comes next. The conditions call go() with their label when they
 * hold and otherwise just return, which lets the script run on to the next line. They read the
 * player, the room's owner, the version or chance at the moment the line runs. GotoRepeatCommand
 * alone keeps a state, its count of jumps.
 */
#include "script/commands/FlowCommands.h"

#include "helper/item/EquipmentHelper.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/AppVersion.h"
#include "scenes/room/Chara.h"
#include "script/ScriptRuntime.h"
#include "zel/util/RandomUtil.h"

namespace {

// Both ends of a range belong to it: {1036, 1038} holds 1037 and 1038 but not 1039. An entry with
// one number stands for that id alone.
bool staysOnInHotSpring(int clothesId) {
  struct Range {
    int first, last = first;
  };
  static constexpr Range Ranges[] = {
      {1019}, {1036, 1038}, {1042, 1046}, {1052},       {1057, 1060}, {1066},
      {1067}, {1070},       {1071},       {1074, 1078}, {1080},       {1086},
      {1087}, {1089},       {1091},       {1093, 1095}, {1097},       {1100, 1102},
      {1105}, {1108, 1112}, {1117, 1120}, {1125},       {1127, 1134}, {1139, 1141},
      {1144}, {1158},       {1165},       {1166},       {1168, 1170}, {1173, 1176},
      {1180}, {1181},       {1183},       {1184},       {1186},       {1204, 1207},
      {1209}, {1234, 1238}, {1241, 1243}, {1245, 1247}, {1250},       {1251},
      {1261}, {1284},       {1323, 1325}, {1334}};
  return std::ranges::any_of(
      Ranges, [=](Range ids) { return ids.first <= clothesId && clothesId <= ids.last; });
}

}  // namespace

void WaitTimeCommand::run(double time) {
  sleep(time);
}

void EndCommand::run() {
  script()->end();
}

void GotoCommand::run(Label label) {
  script()->go(label);
}

void GotoRepeatCommand::run(Label label, int count) {
  // The count isn't reset. With a count of 2 and a label further up, the lines between run three
  // times, and later arrivals here pass straight on.
  if (jumps_ >= count) return;
  ++jumps_;
  script()->go(label);
}

void IfRandCommand::run(int rate, Label label) {
  // The draw is from 0 to 99, so a rate of 30 holds for 0 to 29, 0 never jumps and 100 always
  // does.
  if (RandomUtil::generateInt(0, 99) < rate) script()->go(label);
}

void IfVersionCommand::run(int version, Label label) {
  if (version <= AppVersion::versionNumber) script()->go(label);
}

void IfOwnerCommand::run(Label label) {
  const Ref<UserData>& owner = OwnerDataLocator::get();
  // No owner at all counts as the player's own room, as it does in AddFriendCharaCommand.
  if (!owner || owner->id == UserData::viewer()->id) script()->go(label);
}

void IfEquipCommand::run(QString itemIds, Label label) {
  auto isUsed = [](const QString& id) {
    // Spaces around the commas do no harm. A part that isn't a number becomes id 0 and is asked
    // for like any other.
    return EquipmentHelper::isUsedInRoom(*UserData::viewer(), id.trimmed().toInt());
  };
  if (std::ranges::all_of(itemIds.split(','), isUsed)) script()->go(label);
}

void IfOnsenNotNude::run(int charaId, Label label) {
  Ref<Chara> chara = runtime()->targetSelector->getTarget(charaId);
  Ref<UserData> player = chara ? chara->userData : nullptr;
  // The jump is also taken when the character isn't there, since without him there is no user
  // data.
  if (!player || staysOnInHotSpring(player->equipments.clothesId)) script()->go(label);
}
