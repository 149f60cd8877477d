/*
 * Shows an explanation line by line. start builds picture, text field and arrow; then showText and
 * onTap take turns until the texts are used up, and leave plays the way out and completes done_.
 * simpleShow does it all for a container: it adds the guide at once, switches the touch area off
 * and calls start after the delay.
 */
#include "ui/guide/KurageExplain.h"

#include "platform/art/Art.h"
#include "platform/clip/Clip.h"
#include "platform/time/Clock.h"
#include "zel/core/ActorSprite.h"
#include "zel/display/Layouter.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// It comes in and stays, and goes out when it is told to.
class KurageExplainView : public StagedActor<Clip> {
  void update(double) override {
    // Holds the clip just before its last label, until leave() sends it to "out", and again on the
    // final frame. The clip needs at least one label, as back() is called on the list.
    if (currentFrame() == currentLabels().back().frame - 1 || currentFrame() == totalFrames()) {
      stop();
    }
  }
};

// Registers the view's class with Art during static initialization.
const bool knowsKurageExplainView = Art::addClass<KurageExplainView>("KurageExplainView");

}  // namespace

Future<> KurageExplain::simpleShow(const Ref<Container>& container, const QStringList& texts,
                                   double delay) {
  // In its place from the start, so that the buttons come back when its screen ends early.
  KurageExplain* guide = container->addChild(make<KurageExplain>()).get();
  // The stage signal stays on because the taps that lead from line to line come through
  // TouchManager.
  TouchGuard::of(guide).enableTouchArea(false).enableStageTouchSignal(true);
  Clock::after(guide, delay, [guide, texts] {
    // What was added to the container during the delay would otherwise lie above the guide. The
    // parent may be gone by now.
    if (guide->parent()) guide->parent()->moveToFront(guide);
    guide->start(texts);
  });
  return guide->done_.future();
}

Future<> KurageExplain::start(const QStringList& texts) {
  texts_ = texts;
  picture_ = addChild(Art::make<Clip>("ui/guide/kurage_explain.svg"));
  field_ = FTETextFieldBuilder::build("")
               .width(377)
               .size(28)
               .leading(8)
               .multiline()
               .color(UiColor::TEXT_BROWN)
               .pos(26, 112)
               .addTo(this);
  field_->keepWords();
  arrow_ = Art::make("common.svg#talk_arrow");
  $(arrow_).name("talk_arrow").pos(360, 320).scale(0.8).visible(false).addTo(this);
  // Leaves time for the picture to come in. An empty list goes straight to leave(), since
  // showText() reads texts_[pos_] unchecked.
  Clock::after(this, 0.8, texts_.isEmpty() ? &KurageExplain::leave : &KurageExplain::showText);
  return done_.future();
}

void KurageExplain::showText() {
  field_->setText(texts_[pos_]);
  sigShowText.dispatch(pos_++);
  arrow_->setVisible(true);
  // Listens for a single tap, anew for each line, so taps in the pause between two lines don't
  // skip any.
  TouchManager::sigUp.addOnce(this, &KurageExplain::onTap);
}

void KurageExplain::onTap() {
  arrow_->setVisible(false);
  field_->setText("");
  // With two texts, the second tap finds pos_ at 2 and ends it.
  if (pos_ == texts_.size()) return leave();
  Clock::after(this, 0.2, &KurageExplain::showText);
}

void KurageExplain::leave() {
  field_->removeFromParent();
  picture_->gotoAndPlay("out");
  Clock::after(this, 0.8, [this] {
    // The touch area is released before done_ completes, so that whoever waits can already use the
    // buttons.
    TouchGuard::of(this).release();
    removeFromParent();
    done_.complete();
  });
}
