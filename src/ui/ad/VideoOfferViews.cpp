/*
 * Adds what video offers share: a dark pane with a hint, and an opt-out checkbox beside a label.
 */
#include "ui/ad/VideoOfferViews.h"

#include "helper/ad/AdScreenUtil.h"
#include "platform/art/Art.h"
#include "ui/ad/HideAdHint.h"
#include "zel/display/TransparentTouchButton.h"

void dressAsOffer(Container& view, double darkness) {
  view.addChildAt(TransparentTouchButton::createPane(darkness), 0);
  auto hint = view.addChild(make<HideAdHint>());
  hint->setPosition(46, 529);
  // Half of the returned shift moves the whole view and is taken back from the hint: at -20 the
  // view rises by 10, and the hint keeps its place on the screen.
  double half = AdScreenUtil::adjustYNoOverlapBanner(*hint, -12) / 2;
  view.setY(view.y() + half);
  hint->setY(hint->y() - half);
}

Ref<Checkbox> addOptOutCheckbox(Text& label, bool checked) {
  auto box = make<Checkbox>(checked, Art::make("ad/parts.svg#InfoWinCheckBoxOn"),
                            Art::make("ad/parts.svg#InfoWinCheckBoxOff"), 15, 15);
  box->setName("checkOptOut");
  box->setPosition(label.x() - 36, label.y() - 1);
  return label.parent()->addChild(box);
}
