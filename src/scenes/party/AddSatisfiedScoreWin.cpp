/*
 * Shows a title and a score bonus in a window, and lets the caller wait until it is over. The
 * steps are chained: slide in, a press of the button, slide out, removal, and a pause of 0.3
 * seconds before the future completes.
 */
#include "scenes/party/AddSatisfiedScoreWin.h"

#include "async/Futures.h"
#include "platform/art/Art.h"
#include "ui/window/WindowSlide.h"
#include "zel/display/Layouter.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

void AddSatisfiedScoreWin::setUp() {
  ViewOf::setUp();
  // Index 0 puts the frame behind the parts. Without the button it is 264 high instead of 320.
  addChildAt(Art::make("common.svg#window", {500, removeButton_ ? 320. - 56 : 320.}), 0);
  tfTitle->setText(title_);
  tfMain->setText("満足度スコアの基本点＋" + QString::number(score_));
  if (removeButton_) okButton->removeFromParent();
}

Future<> AddSatisfiedScoreWin::show(const Ref<Container>& container, int score,
                                    const QString& title) {
  AddSatisfiedScoreWin* window =
      $(make<AddSatisfiedScoreWin>(title, score)).centerX().y(-320).addTo(container).get();
  XSoundManager::playSe(SeAssets::getXSound("sys_money"));
  Completer<> pressed;
  // The button is heard only once the window has arrived, so an early tap doesn't close it.
  WindowSlide::in(*window, 0.5, 130, Ease::QuartOut).then(window, [=] {
    window->okButton->sigTouch.addOnce(window, [=] { pressed.complete(); });
  });
  auto slideOut = [=] { return WindowSlide::out(*window, 0.3, 650, Ease::QuartIn); };
  return pressed.future().chain(window, slideOut).chain(window, [=] {
    window->removeFromParent();
    return Futures::delayed(0.3);
  });
}
