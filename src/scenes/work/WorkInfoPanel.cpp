/*
 * Fills the panel for one job, taking the player's rank, badge and miles and the current campaign
 * into account. `setUp` leaves a placeholder picture and hides whatever has no meaning without a
 * job. Each `show` then rewrites every part, so nothing of the previous job remains. Salary and
 * opening times come from `WorkOffer`; this code decides only how they are displayed.
 */
#include "scenes/work/WorkInfoPanel.h"

#include "helper/work/WorkInfoUtil.h"
#include "model/campaign/Campaign.h"
#include "scenes/work/WorkOffer.h"
#include "ui/material/MaterialComponent.h"
#include "ui/work/WorkButton.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/UiColor.h"
#include "zel/time/GameClock.h"

namespace {

void writeWorkFigure(Text& field, const QString& text, bool isBetterNow) {
  field.setText(text);
  field.setColor(isBetterNow ? UiColor::RED : UiColor::TEXT_BROWN);
}

}  // namespace

WorkInfoPanel::WorkInfoPanel() = default;
WorkInfoPanel::~WorkInfoPanel() = default;

void WorkInfoPanel::setUp() {
  ViewOf::setUp();
  // The placeholder is the single child of `iconPlace`, so the first `show` removes it just as
  // later calls remove the previous picture.
  auto blank = $(make<Container>()).scale(1.2).addTo(iconPlace.ref());
  blank->addChild(Art::make("ui/item/cell.svg#IconBg"));
  blank->addChild(Art::make("ui/item/cell.svg#nothingChosen"));
  materials = materialBox->addChild(make<MaterialComponent>(4, 6));
  materials->setName("materials");
  materials->setScale(0.75);
  materials->setY(18);  // below its title
  materials->showNum = false;
  materials->noChangeBg = true;
  // The hidden go button also protects its listener, which needs a chosen job. `show` brings these
  // parts back as the job requires.
  for (Node* part : std::initializer_list<Node*>{btnGoWork.get(), mileRow.get(), coopMileRow.get(),
                                                 materialBox.get(), materials.get()}) {
    part->setVisible(false);
  }
}

void WorkInfoPanel::show(const Ref<WorkInfo>& job) {
  if (iconPlace->numChildren() > 0) iconPlace->removeChildAt(0)->dispose();
  iconPlace->addChild(WorkButton::createPicture(job, 120));
  tfName->setText(job->name);
  showFigures(*job);
  showMiles(*job);
  showMaterials(*job);
  showPeriod(*job);
}

void WorkInfoPanel::showFigures(const WorkInfo& job) {
  UserData& player = *UserData::viewer();
  tfTime->setText(DisplayStringUtil::time(job.workMin));
  // `60LL` makes the product 64 bits wide before it is added. A job of 90 minutes returns 5400
  // seconds from now.
  tfReturnTime->setText(DisplayStringUtil::date_HMM(GameClock::now().addSecs(60LL * job.workMin)));
  tfRank->setText(QString::number(WorkInfoUtil::getCurrentRank(job)));
  // A rest of 0 means that no further rank can be reached, not that one is due now.
  int rest = player.getOrCreateWorkRank(job)->nextRankNeedCount();
  tfRankUp->setText(rest == 0 ? "これ以上あがりません"
                              : QString("あと%1回でランクアップ").arg(rest));
  // Less fatigue is better, so this comparison runs the other way from those for miles.
  writeWorkFigure(*tfFatigue, DisplayStringUtil::increaseAndDecreaseValue(job.getAddFatigue()),
                  job.getAddFatigue() < job.addFatigue);
  auto salary = WorkOffer::salary(WorkInfoUtil::getCurrentSalary(job), player,
                                  Master::getCurrentCampaign().get());
  writeWorkFigure(*tfSalary, QString::number(salary.amount), salary.isRaised);
}

void WorkInfoPanel::showMiles(const WorkInfo& job) {
  // The row for miles with companions depends on the first one too: without the atelier, or with
  // no basic miles, both are hidden. Their texts are written all the same.
  bool hasMiles = UserData::viewer()->enableAtelier() && job.bonusMile > 0;
  mileRow->setVisible(hasMiles);
  coopMileRow->setVisible(hasMiles && job.coopMile > 0);
  writeWorkFigure(*tfMile, "+" + QString::number(job.getMile()), job.getMile() > job.bonusMile);
  writeWorkFigure(*tfCoopMile, "+" + QString::number(job.getCoopMile()),
                  job.getCoopMile() > job.coopMile);
}

std::vector<Ref<Item>> WorkInfoPanel::materialsOf(const WorkInfo& job) {
  std::vector<Ref<Item>> items;
  for (int id : job.materials) {
    // Ids that the master data does not know are left out, so the list may be empty even though
    // the job names materials.
    if (Master::getItemInfoById(id)) items.push_back(Item::create(id, 1));
  }
  return items;
}

void WorkInfoPanel::showMaterials(const WorkInfo& job) {
  std::vector<Ref<Item>> items = materialsOf(job);
  // Explanation and materials exclude each other: the text appears only when there is nothing to
  // list, and is emptied otherwise.
  tfExplain->setText(items.empty() ? job.explain : QString());
  materials->refreshIcons(items);
  materialBox->setVisible(!items.empty());
  materials->setVisible(!items.empty());
}

void WorkInfoPanel::showPeriod(const WorkInfo& job) {
  const UserData& player = *UserData::viewer();
  WorkOffer::Period period = WorkOffer::period(job, job.dailyCounter());
  bool wastesMiles = player.mile >= player.maxMile() && job.bonusMile > 0;
  ctfLimited->setText(period.caption);
  // The warning about full miles shows only when the period has no caption. With a daily count as
  // the caption, the alert is the period's own, which may be empty.
  tfAlertMile->setText(period.caption.isEmpty() && wastesMiles ? "マイルがいっぱいです"
                                                               : period.alert);
  btnGoWork->setVisible(true);
  // A job that cannot be started keeps its button in view, but disabled.
  btnGoWork->setEnabled(period.canGo);
}
