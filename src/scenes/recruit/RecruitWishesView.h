/*
 * Gives the wishes page and the confirmation page their common texts and buttons. Each view passes
 * itself as T and adds its own File and parts.
 */
#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/recruit/RecruitHelper.h"
#include "zel/ui/component/TmButton.h"

/// A page that shows the four wishes of the notice being written.
template <class T>
struct RecruitWishesView : ViewOf<T> {
  Part<Text> tfLevel{this, "tfLevel"}, tfPeriod{this, "tfPeriod"},
      tfNademawari{this, "tfNademawari"}, tfNum{this, "tfNum"};
  Part<TmButton> btnNext{this, "btnNext"}, btnReturn{this, "btnReturn"};

  // Copies the draft's values into the texts once; whoever changes the draft has to call this
  // again.
  void showWishes() const {
    const RecruitDraft& draft = *RecruitHelper::draft;
    tfLevel->setText(RecruitHelper::createLevelText(draft.level));
    tfPeriod->setText(RecruitHelper::createPeriodText(draft.period));
    tfNademawari->setText(RecruitHelper::createStrokeFrequencyText(draft.strokeFrequency));
    tfNum->setText(RecruitHelper::createNumText(draft.num));
  }
};
