/*
 * Shows a certificate's icon, name, condition, deadline and reward on top of the base display, and
 * leads on to what the condition asks for. The constructor hands the reward to the base, whose
 * showBonus(), deactivate() and activate() are extended here. While the needed items or the
 * beginner board are open the display is deactivated, and the callback of the scene or the task
 * activates it again.
 */
#include "ui/reward/UnAchivedCertDetailIDisplay.h"

#include "helper/reward/CertUtil.h"
#include "platform/art/Art.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/select/NeedMakeItemScene.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "task/ShowBeginnerBoardTask.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/StringUtil.h"

namespace {

BonusItemDetailDisplay::Items rewardOf(const CertInfo& cert) {
  // A job to unlock is shown in place of `bonus`, as the only item.
  if (cert.unlockWorkInfoId == CertInfo::ID_NO_WORK) return cert.bonus;
  return {make<BonusItem>(cert.unlockWorkInfo())};
}

}  // namespace

UnAchivedCertDetailIDisplay::UnAchivedCertDetailIDisplay(const Ref<CertInfo>& cert)
    : BonusItemDetailDisplay("【ごほうび】", rewardOf(*cert)), cert_(cert) {}

UnAchivedCertDetailIDisplay::~UnAchivedCertDetailIDisplay() = default;

void UnAchivedCertDetailIDisplay::setUp() {
  BonusItemDetailDisplay::setUp();
  $($loader().createCertIconLoader(cert_->iconName, 60)).pos(12, 12).addTo(this);
  FTETextFieldBuilder::build(cert_->name)
      .width(800)
      .size(24)
      .color(0xFFFFFF)
      .pos(82, 12)
      .addTo(this);
  QString condition = "入手条件: " + cert_->getAchiveExplain();
  bool isBoard = cert_->isAchieveCondition("ConditionBeginnerChallenge");
  bool hasDetail = isBoard || CertUtil::isItemCert(*cert_);
  double room = hasDetail ? 690 : 800;
  FTETextFieldBuilder::build(condition)
      .width(room)
      .size(20)
      .autoSize()
      .color(0xFFFFFF)
      .pos(82, 44)
      .addTo(this);
  showDeadline();
  // `btnDetail_` stays null then, which is why deactivate() and activate() test it.
  if (!hasDetail) return;
  // The width of the text is estimated, so that the button can follow it: a length of 40 gives 412
  // and puts the button at 82 + 412 + 12 = 506. From a length of 67 on the limit of 690 holds, and
  // it stays at 784.
  double width = std::min(1.03 * 10 * StringUtil::getMultiByteLength(condition), room);
  btnDetail_ = $(Art::make<TmButton>("ui/reward/marks.svg#ShareDetailButtonMini"))
                   .name("btnDetail")
                   .scale(0.8)
                   .pos(82 + width + 12, 40)
                   .addTo(this);
  // The board goes first where the certificate is one for items as well.
  btnDetail_->sigTouch.add(this, isBoard ? &UnAchivedCertDetailIDisplay::showBeginnerBoard
                                         : &UnAchivedCertDetailIDisplay::showNeededItems);
}

void UnAchivedCertDetailIDisplay::showDeadline() {
  QDateTime now = GameClock::now();
  // An end that is 365 days away or more isn't shown.
  if (!cert_->isAppear(*UserData::viewer(), now) || now.secsTo(cert_->endDate) >= 365 * 24 * 3600)
    return;
  FTETextFieldBuilder::build("入手期限 " + DisplayStringUtil::date_MD(cert_->endDate) + "まで")
      .width(400)
      .size(22)
      .alignRight()
      .color(0xFFFF00)
      .pos(548, 606)
      .addTo(this);
}

void UnAchivedCertDetailIDisplay::showBonus(const Items& items) {
  BonusItemDetailDisplay::showBonus(items);
  // Without items a script is the reward, and a text stands for it. The label goes down by 130
  // first, as the text is placed 48 below its new position.
  if (!items.empty() || cert_->script.isEmpty()) return;
  labelBonus->setY(labelBonus->y() + 130);
  writeCentred(cert_->bonusExplain.isEmpty() ? "何かが起こります" : cert_->bonusExplain, 24,
               labelBonus->y() + 48);
}

void UnAchivedCertDetailIDisplay::showNeededItems() {
  Items items = CertUtil::getNeedItem(*cert_, /*allowShopLevelItems=*/true);
  // It leaves before anything is hidden, as only the scene's callback shows the display again.
  if (items.empty()) return;
  setVisible(false);
  deactivate();
  Ref<Scene> list;
  if (cert_->isAchieveCondition("ConditionMakeItems")) {
    list = make<NeedMakeItemScene>(items, cert_->name + " 製造アイテム");
  } else {
    list = make<CommonShowItemScene>(
        items, cert_->name + " 必要アイテム",
        ShowItemOptions{.changeColorHasItem = true, .visibleHowToGetButton = true});
  }
  Director::pushScene(list, {}, {this, [this] {
                                   // Listeners hear of the return while the display is still
                                   // hidden and inactive.
                                   sigReturnFromDetailScene.dispatch();
                                   setVisible(true);
                                   activate();
                                 }});
  sigTransitDetailScene.dispatch();
}

void UnAchivedCertDetailIDisplay::showBeginnerBoard() {
  // The display stays visible here, so it's deactivate() that keeps its detail button from being
  // touched until the task is done.
  deactivate(/*withBg=*/false);
  make<ShowBeginnerBoardTask>(Director::topLayerSprite())
      ->start()
      .then(this, &UnAchivedCertDetailIDisplay::activate);
}

void UnAchivedCertDetailIDisplay::deactivate(bool withBg) {
  BonusItemDetailDisplay::deactivate(withBg);
  if (btnDetail_) btnDetail_->removeTouchArea();
}

void UnAchivedCertDetailIDisplay::activate() {
  BonusItemDetailDisplay::activate();
  if (btnDetail_) btnDetail_->refreshTouchArea();
}
