/*
 * Fills a drawn frame with the figures of a job: hours, current pay, fatigue and bonus miles, with
 * its picture, name and explanation added in front. The title label and the close button are
 * handed out as members, so that a display around it can change the one and hide the other.
 */
#include "ui/reward/CertBonusUnlockWorkDisplay.h"

#include "helper/work/WorkInfoUtil.h"
#include "platform/art/View.h"
#include "ui/work/WorkButton.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {

struct CertBonusUnlockWorkView : ViewOf<CertBonusUnlockWorkView> {
  static constexpr auto File = "ui/reward/unlock_work.svg";
  Part<Text> labelTitle{this, "labelTitle"}, tfHour{this, "tfHour"}, tfSalary{this, "tfSalary"},
      tfFatigue{this, "tfFatigue"}, tfMile{this, "tfMile"};
  Part<Node> labelMile{this, "labelMile"};
  Part<TmButton> closeBtn{this, "closeBtn"};
};

}  // namespace

void CertBonusUnlockWorkDisplay::setUp() {
  MSprite::setUp();
  auto view = addChild(make<CertBonusUnlockWorkView>());
  labelTitle = view->labelTitle;
  closeBtn = view->closeBtn;
  view->tfHour->setText(DisplayStringUtil::time(work_->workMin));
  view->tfSalary->setText(QString::number(WorkInfoUtil::getCurrentSalary(*work_)));
  view->tfFatigue->setText(DisplayStringUtil::increaseAndDecreaseValue(work_->addFatigue));
  view->tfMile->setText("+" + QString::number(work_->bonusMile));
  // Number and caption go together, so a job without bonus miles doesn't show "+0".
  view->tfMile->setVisible(work_->bonusMile > 0);
  view->labelMile->setVisible(work_->bonusMile > 0);

  // At x 405, a picture 150 wide is centred on 480.
  $(WorkButton::createPicture(work_, 150)).pos(405, 162).addTo(this);
  auto write = [this](const QString& text, double size, double y) {
    FTETextFieldBuilder::build(text)
        .width(960)
        .size(size)
        .autoSize()
        .alignCenter()
        .color(0xFFFFFF)
        .y(y)
        .addTo(this);
  };
  write(work_->name, 28, 316);
  write(work_->explain, 22, 474);

  closeBtn->sigTouch.addOnce(this, [this] {
    // Removed before the signal, so listeners find the job already off the screen. addOnce lets
    // this happen a single time.
    removeFromParent();
    sigClose.dispatch();
  });
}
