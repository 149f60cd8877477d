/*
 * Keeps a small certificate panel up to date and leads from it to the items that count.
 * setCertInfo() writes the texts and the icon, and refreshButton() decides whether there is
 * anything to open, both then and when visibility changes.
 */
#include "ui/reward/CertInfoPanel.h"

#include "helper/reward/CertUtil.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/select/NeedMakeItemScene.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "zel/core/Director.h"
#include "zel/display/UiColor.h"

void CertInfoPanel::setUp() {
  ViewOf::setUp();
  btnShowItems->sigTouch.add(this, &CertInfoPanel::showItems);
}

void CertInfoPanel::setCertInfo(const Ref<CertInfo>& cert) {
  int rest = CertUtil::getRestItemNum(*cert);  // it may have changed since the last time
  // Nothing is written at 0, and 1 or 2 left appear in red.
  rest_->setText(rest > 0 ? QString("残り%1個").arg(rest) : QString());
  rest_->setColor(rest <= 2 ? 0xFF0000 : UiColor::TEXT_BROWN);
  // The same certificate needs just the new number; going on would load its icon again.
  if (cert == certInfo_) return;
  certInfo_ = cert;
  name_->setText(cert->name);
  bonus_->setText("ごほうび：" + CertUtil::getBonusDisplayText(*cert));
  explain_->setText(cert->getAchiveExplain());

  iconPlace_->removeAllChildren();
  iconPlace_->addChild($loader().createCertIconLoader(cert->iconName, 64));
  refreshButton();
}

void CertInfoPanel::onVisibleChanged() {
  ViewOf::onVisibleChanged();
  // Visibility can change before the button has been bound.
  if (btnShowItems.get()) refreshButton();
}

void CertInfoPanel::refreshButton() {
  btnShowItems->setVisible(visible() && certInfo_ && !CertUtil::getNeedItem(*certInfo_).empty());
}

void CertInfoPanel::showItems() {
  if (!certInfo_) return;
  auto items = CertUtil::getNeedItem(*certInfo_);
  // Items that have to be made get a scene of their own; others get the common list.
  if (certInfo_->isAchieveCondition("ConditionMakeItems")) {
    return Director::pushScene(make<NeedMakeItemScene>(items, certInfo_->name + " 製造アイテム"));
  }
  Director::pushScene(make<CommonShowItemScene>(
      items, certInfo_->name + " 必要アイテム",
      ShowItemOptions{.changeColorHasItem = true, .visibleHowToGetButton = true}));
}
