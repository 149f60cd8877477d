/*
 * Bobs the buttons that currently suit the player's state. Every 0.3 seconds update asks again
 * which they are, so a need that arises while the menu is open shows at the next beat.
 */
#include "scenes/home/care/MenuTicker.h"

#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/TutorialStatus.h"
#include "helper/player/UserDataStatusHelper.h"
#include "helper/work/WorkInfoUtil.h"
#include "scenes/home/care/MenuModeView.h"

void MenuTicker::setUp() {
  InvisibleActor::setUp();
  reset();
  // Decided once per ticker: exactly one job done, the tutorial complete and no decoration layout
  // pending.
  isWorkOnly_ = WorkHelper::getTotalWorkCount() == 1 && TutorialStatus::completeAll() &&
                !DecoTutorialStatus::notDoneLayoutDeco();
}

void MenuTicker::reset() {
  for (TmButton* button : menu_->careButtons()) button->setY(0);
  // The search for jobs is made here and remembered, rather than repeated at every beat; MenuMode
  // calls this again when the menu becomes visible.
  existEnableWork_ = !WorkInfoUtil::findCurrentEnableWorks().empty();
}

void MenuTicker::update(double) {
  // Goes 0, -6, 0, so a full bob takes two beats, or 0.6 seconds.
  offsetY_ = offsetY_ == 0 ? -6 : 0;
  for (TmButton* button : invitingButtons()) button->setY(offsetY_);
  sleep(0.3);
}

std::vector<TmButton*> MenuTicker::invitingButtons() const {
  if (isWorkOnly_) return {menu_->btnWork.get()};
  using Status = UserDataStatusHelper;
  const UserData& player = *UserData::viewer();
  std::vector<TmButton*> buttons;
  auto invite = [&](const Part<TmButton>& button, bool isDue) {
    if (isDue) buttons.push_back(button.get());
  };
  invite(menu_->btnFood, Status::isEnalbleEat(player) && menu_->btnFood->isEnabled());
  invite(menu_->btnBath, Status::isEnalbleBath(player) && menu_->btnBath->isEnabled());
  invite(menu_->btnNaderu, player.isStrokeable() && menu_->btnNaderu->isEnabled());
  invite(menu_->btnTalk, player.isAvailableTalk() && menu_->btnTalk->isEnabled());
  // While the first job is wanted, it is enough that the creature isn't working; later it must be
  // due for work and the tutorial complete.
  invite(menu_->btnWork, TutorialStatus::wantFirstWork()
                             ? !player.isWorking()
                             : Status::shouldWork(player) && TutorialStatus::completeAll());
  invite(menu_->btnItem, TutorialStatus::wantFirstEquip() && existEnableWork_);
  invite(menu_->btnDeco, DecoTutorialStatus::notDoneLayoutDeco());
  return buttons;
}
