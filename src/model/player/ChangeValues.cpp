/*
 * Turns the ids and the name that a change carries into entries of the Master tables, looked up at
 * each call.
 */
#include "model/player/ChangeValues.h"

#include "model/Master.h"
#include "model/reward/CertInfo.h"

std::vector<Ref<CertInfo>> ChangeValues::achievedCertInfo() const {
  std::vector<Ref<CertInfo>> infos;
  // Nothing is filtered out, so entry i belongs to achievedCerts[i]; check each for null before
  // use.
  for (int id : achievedCerts) infos.push_back(Master::getCertInfoById(id));
  return infos;
}

std::vector<Ref<WorkInfo>> ChangeValues::unlockedWorkInfo() const {
  std::vector<Ref<WorkInfo>> infos;
  for (int id : unlockedWorks) infos.push_back(Master::getWorkInfoById(id));
  return infos;
}

Ref<PersonalityInfo> ChangeValues::personalityInfo() const {
  return Master::getPersonalityInfoByName(personality);
}
