/*
 * Fills the window that reports a guest's visit. `createFromResult` starts from a party's result
 * and looks the guest up, while other callers come straight to `fill` with their own numbers.
 * `fill` sets the texts, leaves the experience to `showExp` and adds the guest's figure. Nothing
 * here listens to `btnOk`.
 */
#include "scenes/valentine/guests/ValentineGuestResult.h"

#include "helper/valentine/ValentineUtil.h"
#include "scenes/valentine/guests/GuestFigure.h"
#include "scenes/valentine/guests/GuestSpeech.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/TransparentTouchButton.h"

namespace {

struct Satisfaction {
  const char *word, *multiplier;
};

// Any value other than the two best grades counts as the lowest, which has no multiplier to show.
Satisfaction getSatisfied(int satisfied) {
  if (satisfied == V2018TravelResult::Daimanzoku) return {"大満足!", "（×2）"};
  if (satisfied == V2018TravelResult::Manzoku) return {"満足", "（×1.4）"};
  return {"そこそこ", ""};
}

}  // namespace

Ref<ValentineGuestResult> ValentineGuestResult::createFromResult(
    const Ref<V2018TravelResult>& result, int addExp) {
  auto guest = $v2018().master() ? $v2018().master()->getGuestInfoById(result->guestId) : nullptr;
  if (!guest) {  // newer than the tables
    // Only the id and the name come from the result. With no type set, `fill` hides the hint
    // button.
    guest = make<V2018GuestInfo>();
    guest->id = result->guestId;
    guest->name = result->guestName;
  }
  auto window = make<ValentineGuestResult>();
  window->fill(guest, result->count, result->satisfied, addExp);
  return window;
}

void ValentineGuestResult::fill(const Ref<V2018GuestInfo>& guest, int count, int satisfied,
                                int addExp) {
  // Index 0 puts the pane beneath the window's own parts; on top it would cover the buttons. A
  // second call would add another pane, figure and hint listener.
  addChildAt(TransparentTouchButton::createPane(0.4), 0);

  tfSpeech->setText(GuestSpeech::getText(guest->id, satisfied));
  tfName->setText(guest->name);
  tfCount->setText(QString::number(count) + "回");
  tfScore->setText(getSatisfied(satisfied).word);
  showExp(addExp, satisfied);
  addChild(make<GuestFigure>(*guest, 1.4))->setPosition(230, 365);

  hintButton->setVisible(!guest->paramKey.isEmpty());
  // The listener holds its own reference to the guest, so a guest made only for this window lives
  // on for the hint.
  hintButton->sigTouch.add(this, [guest] { showHint(*guest); });
}

void ValentineGuestResult::showExp(int addExp, int satisfied) {
  tfAddExp->setText(addExp > 0 ? "+" + QString::number(addExp) : "ー");
  tfExpMulti->setVisible(addExp > 0);
  tfExpMulti->setText(getSatisfied(satisfied).multiplier);
  // The width is known only once the text is set, so this comes last: with the text at 100 and 40
  // wide, the multiplier starts at 140.
  tfExpMulti->setX(tfAddExp->x() + tfAddExp->textWidth());
}

void ValentineGuestResult::showHint(const V2018GuestInfo& guest) {
  QString hint = "各ゲストには、好みのアイテムのタイプがあります。\n『" + guest.name + "』は『" +
                 guest.paramKey + "』なアイテムが好きなようです。\nパーティールームに『" +
                 guest.paramKey +
                 "』なアイテムをたくさん置くと、満足度がアップして、たくさんの経験値がもらえます。";
  // Added only while the type is still locked: unlock level 5 adds it for a player at 4, but not
  // at 5.
  if (int level = ItemParameter::getUnlockLevel(guest.paramKey); level > ValentineUtil::level()) {
    hint += "『" + guest.paramKey + "』なアイテムは、バレンタインレベル" + QString::number(level) +
            "以上で、パーティールームに設置できるようになります。";
  }
  TamveloDialog::showAlert("ヒント", hint, {.wide = true});
}
