/*
 * Shows jobs in pages of fifteen buttons, puts the details of the tapped one into a panel, and
 * hands the final choice on. `initialize` sorts `jobs_` once and builds the buttons once; after
 * that `showPage` only refills them. A tap sets `selected_`, which the schedule, the materials and
 * the departure all read without a null check. They rely on the panel keeping its go button and
 * materials hidden until a job has been shown. Turning the page leaves `selected_` and the panel
 * as they are.
 */
#include "scenes/work/SelectWorkScene.h"

#include "helper/ad/FatigueFreeRecoveryHelper.h"
#include "helper/player/TutorialStatus.h"
#include "helper/reward/CampaignHelper.h"
#include "helper/work/WorkHelper.h"
#include "scenes/work/CareMeters.h"
#include "scenes/work/ChoicedWork.h"
#include "scenes/work/SelectCoopWorkScene.h"
#include "scenes/work/WorkInfoPanel.h"
#include "scenes/work/WorkMaterialScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/list/PagePosition.h"
#include "ui/material/MaterialComponent.h"
#include "ui/toast/ToastStack.h"
#include "ui/work/ScheduleWindow.h"
#include "ui/work/WorkButton.h"
#include "zel/core/Director.h"

class SelectWorkSceneView : public ViewOf<SelectWorkSceneView> {
 public:
  static constexpr auto File = "work/list.svg";

  static constexpr int CellSize = 116;
  // Slots run row by row, five to a row. Slot 7 is column 2 of row 1, so it lies at 282 + 268 =
  // 550 and 112 + 150 = 262.
  static QPointF cellAt(int slot) {
    return QPointF(282 + 134 * (slot % 5), 112 + 150 * (slot / 5));
  }

  Part<TmButton> btnClose{this, "btnClose"}, btnVideo{this, "btnVideo"},
      cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
  Part<Container> meterPlace{this, "meterPlace"}, infoPlace{this, "infoPlace"},
      schedulePlace{this, "schedulePlace"}, cells{this, "cells"};
  Part<Node> fingerAtGo{this, "fingerAtGo"};
};

namespace {

QDateTime lastWorkDate(const Ref<WorkInfo>& job) {
  return UserData::viewer()->getOrCreateWorkRank(*job)->lastWorkDate;
}

// An invalid date means that the job was never done, and such a job goes before any dated one; of
// two dated jobs the later goes first. Two undated jobs give false both ways and so count as
// equal, which a sort needs from its comparison.
bool isListedBefore(const Ref<WorkInfo>& one, const Ref<WorkInfo>& other) {
  QDateTime a = lastWorkDate(one), b = lastWorkDate(other);
  return a.isValid() && b.isValid() ? a > b : !a.isValid() && b.isValid();
}

}  // namespace

SelectWorkScene::SelectWorkScene() = default;
SelectWorkScene::~SelectWorkScene() = default;

void SelectWorkScene::initialize() {
  const UserData& player = *UserData::viewer();
  jobs_ = Master::findAvailableOrSoonWorkInfo();
  // The stable sort keeps jobs that compare equal, such as all the untried ones, in the order the
  // master data gave them.
  std::ranges::stable_sort(jobs_, isListedBefore);

  view_ = addChild(make<SelectWorkSceneView>());
  meters_ = view_->meterPlace->addChild(make<CareMeters>());
  meters_->show();
  info_ = view_->infoPlace->addChild(make<WorkInfoPanel>());
  // The buttons must exist before `showPage`, which reads all fifteen entries of `buttons_` even
  // when there are fewer jobs.
  addButtons();
  addCampaignBanner();
  showPage(0);

  // Taken once only, so that a second tap cannot pop again. The null result stands for no job
  // chosen.
  view_->btnClose->sigTouch.addOnce(
      this, [] { Director::popScene(Director::numStackScenes(), nullptr); });
  view_->cursorLeft->sigTouch.add(this, [this] { showPage(page_ - 1); });
  view_->cursorRight->sigTouch.add(this, [this] { showPage(page_ + 1); });
  view_->btnVideo->setVisible(player.isAvailableFreeRecovery() && player.fatigue > 0);
  view_->btnVideo->sigTouch.add(this, &SelectWorkScene::recoverFatigue);
  info_->btnGoWork->sigTouch.add(this, &SelectWorkScene::onGoWork);
  info_->materials->sigTouch.add(this, &SelectWorkScene::showMaterials);

  if (TutorialStatus::wantFirstWork()) {
    constexpr int Size = SelectWorkSceneView::CellSize;
    finger_ = addChild(make<TutorialFingerLeft>());
    // The finger points just inside the right edge of the first button, at half its height: with
    // the cell at 282, 112 this gives 388, 170. It needs `buttons_` to be filled.
    finger_->setPosition(buttons_[0]->x() + Size - 10, buttons_[0]->y() + Size / 2.);
  }
}

void SelectWorkScene::addButtons() {
  for (int slot = 0; slot < BUTTON_NUM; ++slot) {
    auto button = view_->cells->addChild(make<WorkButton>(nullptr, SelectWorkSceneView::CellSize));
    QPointF place = SelectWorkSceneView::cellAt(slot);
    button->setPosition(place.x(), place.y());
    // The handler keeps the slot, not a job, and asks the button for its present job when tapped.
    // That is why turning the page needs no new connection.
    button->sigTouch.add(this, [this, slot] { refreshInfoView(buttons_[slot]->workInfo()); });
    buttons_.push_back(button);
  }
}

void SelectWorkScene::addCampaignBanner() {
  Ref<Campaign> campaign = Master::getCurrentCampaign();
  if (!campaign || !CampaignHelper::isWorkCampaign(*campaign)) return;
  Ref<Node> banner = addChild(CampaignHelper::createCamplaignTextSprite(*campaign));
  // Aligned by its right edge at 946, whatever its width: a banner 200 wide starts at 746.
  banner->setPosition(946 - banner->width(), 70);
}

// Refills the same fifteen buttons for a page counted from 0. With 20 jobs, page 1 covers the
// indices 15 to 29: slots 0 to 4 get jobs, and the others get null and are hidden. Only the upper
// end is checked here, so `page` must not be negative.
void SelectWorkScene::showPage(int page) {
  page_ = page;
  int count = static_cast<int>(jobs_.size());
  for (int slot = 0; slot < BUTTON_NUM; ++slot) {
    int index = page * BUTTON_NUM + slot;
    Ref<WorkInfo> job = index < count ? jobs_[index] : nullptr;
    WorkButton& button = *buttons_[slot];
    button.replaceItem(job);
    button.setName(job ? "work_" + job->englishName : QString());
    // New means never done, by the same test that puts such jobs first in the list.
    button.setIsNew(job && !lastWorkDate(job).isValid());
    button.setVisible(bool(job));
  }
  PagePosition::of(page, count, BUTTON_NUM)
      .show(*view_->cursorLeft, *view_->cursorRight, *view_->tfPage);
}

void SelectWorkScene::refreshInfoView(const Ref<WorkInfo>& job) {
  if (!job) return;
  // `selected_` is still null only at the first choice, so this must run before the next line
  // assigns it.
  if (!selected_) ToastStack::get().keepAbove(*info_->btnGoWork);  // that of a badge just used
  info_->show(selected_ = job);
  showSchedule();
  // With a job chosen, the tutorial's next step is the go button, so the finger moves on to the
  // place the view marks for it.
  if (finger_) finger_->setPosition(view_->fingerAtGo->x(), view_->fingerAtGo->y());
}

void SelectWorkScene::showSchedule() {
  // The window is for limited jobs with several periods; a single one is not worth a schedule. It
  // is built on first need, then hidden and refilled rather than built anew for each job.
  if (selected_->isLimited() && selected_->durations.all.size() > 1) {
    if (!schedule_) schedule_ = view_->schedulePlace->addChild(make<ScheduleWindow>());
    schedule_->refresh(selected_->name, selected_->durations);
    schedule_->btnMore->setVisible(true);
    schedule_->setVisible(true);
  } else if (schedule_) {
    schedule_->btnMore->setVisible(false);
    schedule_->setVisible(false);
  }
}

void SelectWorkScene::showMaterials() {
  Director::pushScene(make<WorkMaterialScene>(
      WorkInfoPanel::materialsOf(*selected_),
      QString::number(selected_->materialCount) + "回にバイトするごとにもらえるそざい"));
}

void SelectWorkScene::recoverFatigue() {
  FatigueFreeRecoveryHelper::freeRecovery().then(this, [this](const Ref<ChangeValues>& changes) {
    // Without changes nothing was recovered, so the button stays for another try.
    if (!changes) return;
    view_->btnVideo->setVisible(false);
    meters_->meterTired->setValue(UserData::viewer()->fatigue);
  });
}

void SelectWorkScene::onGoWork() {
  const UserData& player = *UserData::viewer();
  const WorkInfo& job = *selected_;
  auto choice = make<ChoicedWork>(selected_);
  // Asked first, so that a used-up day stops the player before companions come into play. With a
  // limit of 2, a count of 1 passes and a count of 2 is refused.
  if (job.isDailyLimited() && job.dailyCounter() >= job.dailyLimit) {
    TamveloDialog::showAlert(
        "回数オーバー",
        QString("このバイトは1日%1回までしか行けません。\n今日はすでに%2回行っています。")
            .arg(job.dailyLimit)
            .arg(job.dailyCounter()));
  } else if (!player.isEnableFriendBadge() && !player.enablePetitFriendBadge) {
    // Without either badge there are no companions to choose, so the choice goes straight back as
    // the result of popping the stack.
    Director::popScene(Director::numStackScenes(), choice);
  } else if (WorkHelper::enableGoWork(job)) {
    // Pushed on top of this scene, so the list is still there beneath the choice of companions.
    Director::pushScene(make<SelectCoopWorkScene>(choice));
  } else {
    TamveloDialog::showAlert(
        "", "つかれがたまっていて、" + job.name + "のバイトに行くことができません。");
  }
}
