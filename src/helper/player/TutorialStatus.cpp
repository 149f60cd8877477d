#include "helper/player/TutorialStatus.h"

#include "model/Master.h"

namespace {

int timesAtFirstJob() {
  Ref<WorkInfo> job = Master::getWorkInfoById(1);
  return job ? UserData::viewer()->getOrCreateWorkRank(*job)->count : 0;
}

}  // namespace

bool TutorialStatus::doneFirstEat() {
  const UserData& player = *UserData::viewer();
  return player.isLoaded() && (done(Step::FIRST_EAT) || player.hungry > 40);
}

bool TutorialStatus::doneFirstBath() {
  const UserData& player = *UserData::viewer();
  return player.isLoaded() && (done(Step::FIRST_BATH) || player.clean > 45);
}

bool TutorialStatus::completeNaming() {
  const UserData& player = *UserData::viewer();
  return player.isLoaded() &&
         (complete(Step::TUTORIAL_COMPLETE_NAMING) || !player.userName.isEmpty());
}

bool TutorialStatus::lacksName() {
  const UserData& player = *UserData::viewer();
  return completeNaming() && (player.pomulName.isEmpty() || player.userName.isEmpty());
}

bool TutorialStatus::wantFirstWork() {
  return UserData::viewer()->isLoaded() && completeKurageGreeting() && timesAtFirstJob() == 0;
}

bool TutorialStatus::occurAfterFistWorkTalk() {
  return UserData::viewer()->isLoaded() && timesAtFirstJob() >= 1 && !completeAfterFirstWork();
}
