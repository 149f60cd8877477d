/*
 * Fills a panel with a certificate's goal, what is left to do, and the reward. A panel is filled
 * once: the goal uses one of two fields, and the other is removed and not put back.
 */
#include "ui/guide/NextGoalPanelDisplay.h"

#include "helper/reward/CertHelper.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "ui/item/ItemDisplay.h"

void NextGoalPanelDisplay::show(const CertInfo& cert) {
  showGoal(cert);
  tfRest->setText(CertHelper::getRestText(cert, false));
  showReward(cert);
}

void NextGoalPanelDisplay::showGoal(const CertInfo& cert) {
  auto number = [&](const char* key) { return cert.achieveCondition[key].toInt(); };
  if (cert.isAchieveCondition("ConditionMaxGuestLevel")) {
    // An unknown guest is replaced by the general word for a guest, so the sentence still reads.
    auto guest = Master::partyManager()->getGuestInfoById(number("guestId"));
    tfGoal2->setText((guest ? guest->name : "ゲスト") + "との仲良しランクを" +
                     QString::number(number("level")) + "にする");
    return tfGoal->removeFromParent();
  }
  tfGoal->setText(cert.isAchieveCondition("ConditionPartyEventVisitGuests")
                      ? QString::number(number("needNum")) + "人のゲストを発見する"
                      : cert.getAchiveExplain());
  tfGoal2->removeFromParent();
}

void NextGoalPanelDisplay::showReward(const CertInfo& cert) {
  auto isRecipe = [](const Ref<Item>& item) { return bool(item->itemInfo().as<ItemInfoRecipe>()); };
  size_t recipes = std::ranges::count_if(cert.bonus, isRecipe);
  size_t others = cert.bonus.size() - recipes;
  // Announces new recipes only when they come together with other items.
  tfNewMakeItem->setVisible(recipes > 0 && others > 0);
  if (cert.bonus.size() == 1 || others == 1) {
    // The name of a recipe says by itself what can be made.
    itemRow_ = $(make<ItemDisplay>(cert.bonus.front(), true)).scale(0.75).pos(26, 102).addTo(this);
  } else {
    auto text = $(Art::make("ui/item/cell.svg#SimpleText")).scale(0.8).pos(30, 108).addTo(this);
    auto field = text->find<Text>("field");
    // Scaled by 0.8, this takes 360 of the panel's width.
    field->set(&TextStyle::width, 450);
    // Two recipes alone get the first text. One recipe with two other items gets the second, with
    // tfNewMakeItem visible as well.
    field->setText(others == 0 ? "新しいアイテムが製造可能になる" : "複数のボーナスアイテム");
  }
}

void NextGoalPanelDisplay::dispose() {
  // Null when the reward was shown as text.
  if (itemRow_) itemRow_->dispose();
  ViewOf::dispose();
}
