/*
 * Chooses an open certificate and puts a hint on the scene, with the goal on one line and the
 * reward on the next. Players still in the tutorial or at level 8 and above get none. While the
 * player is working the choice is random, otherwise it is the first of the list.
 */
#include "ui/guide/BeginnerNavi.h"

#include "helper/item/ItemUtil.h"
#include "helper/player/TutorialStatus.h"
#include "helper/reward/CertUtil.h"
#include "model/Master.h"
#include "ui/guide/BeginnerCerts.h"
#include "ui/guide/BeginnerNaviComponent.h"
#include "zel/util/RandomUtil.h"

void BeginnerNavi::show(const Ref<Container>& scene, double y) {
  const UserData& player = *UserData::viewer();
  if (!TutorialStatus::completeAll() || player.level >= 8) return;
  // Whatever the lists are called: a creature that is at work can't be sent to another job.
  bool isWorking = player.isWorking();
  auto certs = isWorking ? BeginnerCerts::certsAtAllways() : BeginnerCerts::certsAtNowWorking();
  // Both ways of choosing below need at least one entry.
  if (certs.empty()) return;
  const CertInfo& cert = *(isWorking ? RandomUtil::oneOf(certs) : certs[0]);
  scene->addChild(make<BeginnerNaviComponent>(goalLine(cert) + "\n" + rewardLine(cert), y))->show();
}

void BeginnerNavi::hide(const Container& scene) {
  // The name is the one the component gives itself in setUp, and the two must agree. Without a
  // hint on the scene nothing happens.
  if (auto hint = scene.childByName("beginnerNavi").as<BeginnerNaviComponent>()) hint->hide();
}

QString BeginnerNavi::goalLine(const CertInfo& cert) {
  if (cert.isAchieveCondition("ConditionWork") || cert.isAchieveCondition("ConditionMaxWorkRank")) {
    auto work = Master::getWorkInfoById(cert.achieveCondition["workInfoId"].toInt());
    // An empty goal leaves the reward on the second line by itself.
    if (!work) return {};
    return work->name + "にあと" + QString::number(CertUtil::getRestCount(cert)) + "回行くと、";
  }
  if (cert.isAchieveCondition("ConditionCollectItemKind") ||
      cert.isAchieveCondition("ConditionCollectItems")) {
    auto items = CertUtil::getNeedItem(cert);
    // Names just the first of the needed items, even if there are more.
    if (!items.empty()) return items.front()->name() + "を手にいれると、";
  }
  return {};
}

QString BeginnerNavi::rewardLine(const CertInfo& cert) {
  // An unlocked job goes before the bonus items, which then aren't mentioned.
  if (auto work = cert.unlockWorkInfo()) return work->name + "のバイトが登場";
  return ItemUtil::getNames(cert.bonus) + "がもらえるよ";
}
