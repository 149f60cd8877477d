/*
 * The strip is fetched first, then each of its addresses gets a panel that loads by itself while
 * one page is shown at a time. The state of the buttons follows from `panels_` and `currentPage_`,
 * so `refreshButtons` must run after either changes and after a panel has loaded. The last page
 * offers the bonus and the sharing, and may bring up an advertisement. Sharing draws the loaded
 * panels into one picture and hands it to `ShareScene`.
 */
#include "scenes/fourkoma/FourkomaScene.h"

#include "helper/ad/AdInterstitialManager.h"
#include "model/campaign/Fourkoma.h"
#include "model/player/ChangeValues.h"
#include "platform/display/Pixels.h"
#include "quorbi/model/Errors.h"
#include "scenes/etc/share/ShareScene.h"
#include "scenes/fourkoma/FourkomaPanel.h"
#include "service/FourkomaService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/list/PagePosition.h"
#include "ui/parts/PaleButton.h"
#include "ui/window/BonusWindow.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"

// Stays outside the unnamed namespace because the header declares it for the scene's `view_`.
class FourkomaSceneView : public ViewOf<FourkomaSceneView> {
 public:
  static constexpr auto File = "fourkoma/viewer.svg";
  Part<Container> panels{this, "panels"};
  Part<Text> ftfTitle{this, "ftfTitle"}, ftfPage{this, "ftfPage"};
  Part<TmButton> btnNext{this, "btnNext"}, btnPrev{this, "btnPrev"}, closeBtn{this, "closeBtn"};
  Part<TmButton> btnShare{this, "btnShare"}, btnGetBonus{this, "btnGetBonus"};
};

namespace {

Future<> tellComicFailure(const QString& what, const Error& error) {
  return TamveloDialog::showAlert("エラー", what + DisplayErrorUtil::reason(error));
}

}  // namespace

FourkomaScene::FourkomaScene() = default;
FourkomaScene::~FourkomaScene() = default;

void FourkomaScene::initialize() {
  view_ = addChild(make<FourkomaSceneView>());
  // No panels exist yet and the page is 0, so this hides the page buttons, the bonus and the share
  // until the strip has come.
  refreshButtons();
  // Asked for early, so that it has time to load before the last page; needless once it was shown
  // in this run.
  if (!alreadyShowAd) AdInterstitialManager::preload();
  HandleFutureUtil::syncQuietly($fourkoma().getFourkoma())
      .then(this, &FourkomaScene::onLoaded, [this](const Error& error) {
        // The scene closes after the alert is done, so the player can read the reason.
        tellComicFailure("4コママンガの取得に失敗しました ", error).then(this, [] {
          Director::popScene();
        });
      });
}

void FourkomaScene::onLoaded(const Ref<Fourkoma>& fourkoma) {
  fourkoma_ = fourkoma;
  // `showPage` and `drawStrip` index the panels up to `PANELS`, so there must be at least four
  // addresses.
  for (const QString& url : fourkoma->urls()) {
    panels_.push_back(view_->panels->addChild(make<FourkomaPanel>()));
    panels_.back()->load(url);
    panels_.back()->sigComplete.add(this, &FourkomaScene::refreshButtons);
  }
  view_->ftfTitle->setText(fourkoma->title);
  view_->btnNext->sigTouch.add(this, [this] { showPage(currentPage_ + 1); });
  view_->btnPrev->sigTouch.add(this, [this] { showPage(currentPage_ - 1); });
  view_->btnGetBonus->sigTouch.add(this, &FourkomaScene::getBonus);
  view_->btnShare->sigTouch.add(this, &FourkomaScene::share);
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  showPage(0);
}

void FourkomaScene::showPage(int page) {
  currentPage_ = page;
  for (int i = 0; i < PANELS; ++i) panels_[i]->setVisible(i == page);
  view_->ftfPage->setText(PagePosition{page, PANELS}.text());
  refreshButtons();
  if (page < PANELS - 1 || alreadyShowAd) return;
  delay(this, 0.4, [] {
    // The flag is tested and set together when the delay ends. If the player turns back and forth
    // within 0.4 seconds, two delays may be running, but only the first to end shows the
    // advertisement.
    if (!std::exchange(alreadyShowAd, true)) AdInterstitialManager::show();
  });
}

void FourkomaScene::refreshButtons() {
  auto isLoaded = [](const Ref<FourkomaPanel>& panel) { return bool(panel->picture()); };
  bool isThere = !panels_.empty(), isLast = currentPage_ == PANELS - 1;
  view_->btnPrev->setVisible(isThere);
  enableOrPale(*view_->btnPrev, currentPage_ > 0);
  view_->btnNext->setVisible(isThere);
  // `isThere` must be tested before the index, as `panels_` is empty until the strip has come. The
  // button stays pale until the current picture is there, so the player can't run ahead of the
  // loading.
  enableOrPale(*view_->btnNext, isThere && !isLast && isLoaded(panels_[currentPage_]));
  view_->btnGetBonus->setVisible(isLast);
  view_->btnShare->setVisible(isLast);
  // `drawStrip` dereferences the picture of each panel, so sharing has to wait for them all. With
  // no panels `all_of` gives true, but the button is hidden then.
  enableOrPale(*view_->btnShare, std::ranges::all_of(panels_, isLoaded));
}

void FourkomaScene::getBonus() {
  auto onPaid = [this](const Ref<ChangeValues>& changes) {
    // An answer without changes, or with nothing added, opens no window.
    if (changes && changes->kmoney.add > 0) BonusWindow::show(Ref(this), changes->kmoney.add);
  };
  HandleFutureUtil::syncQuietly($fourkoma().getBonus())
      .then(this, onPaid, [this](const Error& error) {
        if (error.code == Errors::ALREADY_GOT_FOURKOMA_BONUS) {
          AlreadyGetBonusWindow::show(Ref(this));
          return;
        }
        tellComicFailure("ボーナスの取得に失敗しました ", error);
      });
}

void FourkomaScene::share() {
  Ref<Pixels> strip = drawStrip();
  QString message = "今日のぽむるてきろ4コマ『" + fourkoma_->title + "』 " + fourkoma_->webUrl();
  // `ShareScene` uses the strip without owning it, so the pixels are freed in the callback and not
  // at the end of this method.
  Director::pushScene(make<ShareScene>(),
                      ValueMap{{"message", message}, {"bitmap_data", strip}, {"imgShare", true}},
                      {this, [strip] { strip->free(); }});
}

// Needs the pictures of all panels to be loaded. The caller owns the result and must free it.
Ref<Pixels> FourkomaScene::drawStrip() const {
  auto strip = make<Pixels>(310, 1110, 0xFFFFFFFF);
  for (int i = 0; i < PANELS; ++i) {
    const Pixels& panel = *panels_[i]->picture();
    // Panels are drawn in their own size, with their tops at 45, 280, 515 and 750. One taller than
    // 235 would be partly covered by the next.
    strip->draw(panel, {0, 0, panel.width(), panel.height()}, {7, 45 + 235 * i});
  }
  strip->draw(*Art::make("fourkoma/share_4koma_footer.svg"), Matrix::translation(13, 990));
  auto title = FTETextFieldBuilder::build(fourkoma_->title)
                   .width(294)
                   .size(24)
                   .color(0x534128)
                   .alignCenter()
                   .autoSize()
                   .asFTETextField();
  strip->draw(*title, Matrix::translation(7, 10));
  return strip;
}
