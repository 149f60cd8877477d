/*
 * Reduces a list of ids to the certificates that exist, appear for the player now and aren't his
 * yet. The order of the ids is kept, so the first result is the earliest listed.
 */
#include "ui/guide/BeginnerCerts.h"

#include "helper/reward/CertUtil.h"
#include "model/Master.h"
#include "zel/time/GameClock.h"

BeginnerCerts::Certs BeginnerCerts::stillOpen(std::initializer_list<int> ids) {
  Certs certs;
  for (int id : ids) {
    Ref<CertInfo> cert = Master::getCertInfoById(id);
    if (cert && cert->isAppear(*UserData::viewer(), GameClock::now()) && !CertUtil::hasCert(id)) {
      certs.push_back(cert);
    }
  }
  return certs;
}
