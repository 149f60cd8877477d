/*
 * Opens the recipe display on its dark ground and completes on its close signal, or at once when
 * the bonus is empty.
 */
#include "task/ShowGetRecipeTask.h"

#include "ui/reward/CertBonusRecipeDisplay.h"
#include "zel/ui/touch/TouchGuard.h"

void ShowGetRecipeTask::run(const Value&) {
  if (bonus_.empty()) return complete();
  auto display = container_->addChild(make<CertBonusRecipeDisplay>(bonus_, /*bgDark=*/true));
  if (!title_.isEmpty()) display->tfTitle->setText(title_);
  TouchGuard::of(this).enableTouchArea(true);
  display->sigClose.addOnce(this, [this] { complete(); });
}
