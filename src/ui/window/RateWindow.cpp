/*
 * Takes a score from five stars and, on submit, notes the app version and asks one of two
 * questions that depend on the score. A submit without a score only shows an alert and leaves the
 * window open. Otherwise the window leaves its parent, at once on cancel and after the answer to
 * the question on submit.
 */
#include "ui/window/RateWindow.h"

#include "model/AppVersion.h"
#include "model/player/ClientStatus.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/WebAddresses.h"
#include "util/WebViewUtil.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/OsUtil.h"

class RateWindowView : public ViewOf<RateWindowView> {
 public:
  static constexpr auto File = "ui/rate.svg";

  Part<Text> tfScore{this, "tfScore"};
  Part<TmButton> btnCancel{this, "btnCancel"}, btnSubmit{this, "btnSubmit"};
};

void RateWindow::setUp() {
  MSprite::setUp();
  addChild(TransparentTouchButton::createPane(0.6));
  view_ = addChild(make<RateWindowView>());
  view_->setX(LayoutConst::GLOBAL_TAB_WIDTH / 2);
  view_->btnCancel->sigTouch.add(this, [this] { removeFromParent(); });
  view_->btnSubmit->sigTouch.add(this, &RateWindow::submit);
  for (int i = 0; i < 5; ++i) {
    // The stars are children of the window and not of the view, so they don't share its shift by
    // half the tab width. They are added after it to lie on top.
    auto star = addChild(make<StarTouchSprite>(i + 1));
    star->setName("star" + QString::number(i + 1));
    // In the window's own coordinates, the five stand at x 271, 359, 447, 535 and 623.
    star->setPosition(271 + 88 * i, 296);
    star->sigDown.add(this, [this](StarTouchSprite* touched) { choose(touched->score()); });
    stars_[i] = star;
  }
}

void RateWindow::choose(int score) {
  currentScore_ = score;
  // A score of 3 passes true to the first three stars and false to the others, so a lower choice
  // takes stars back.
  for (const auto& star : stars_) star->refreshView(star->score() <= score);
  view_->tfScore->setText(QString::number(score) + "点");
}

void RateWindow::submit() {
  // Scores start at 1, so only the initial -1 is caught here.
  if (currentScore_ < 0) {
    TamveloDialog::showAlert("",
                             "点数が選ばれていません。\n星をタッチして点数を入力してください。");
    return;
  }
  // Saved before the question comes up, so the version is kept whatever the player answers.
  auto& status = ClientStatus::instance();
  status.lastReviewAppVersion = AppVersion::versionNumber;
  status.save();
  // Only the full 5 leads to the store; 1 to 4 lead to the form.
  currentScore_ == 5 ? askForStore() : askForOpinion();
}

void RateWindow::askForStore() {
  QString store = OsUtil::isIos() ? "App Store" : "Playストア";
  TamveloDialog::showQuestionDialog("",
                                    "評価、ありがとうございます。\nよろしければ、" + store +
                                        "でも評価をして頂けると、開発スタッフ一同 嬉しく思います。",
                                    store + "で評価する", "キャンセル")
      .then(this, [this](bool yes) {
        // Yes opens the store outside the game, and the window leaves after either answer.
        if (yes) WebViewUtil::openOutside(WebAddresses::store());
        removeFromParent();
      });
}

void RateWindow::askForOpinion() {
  TamveloDialog::showQuestionDialog(
      "",
      "評価、ありがとうございます。\nご意見・ご要望などがありましたら "
      "お寄せ頂けますと嬉しく思います。",
      "ご意見・ご要望を送る", "キャンセル")
      .then(this, [this](bool yes) {
        // As with the store, a no merely skips the page.
        if (yes) WebViewUtil::openOutside(WebAddresses::feedback());
        removeFromParent();
      });
}
