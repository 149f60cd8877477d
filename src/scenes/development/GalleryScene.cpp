/*
 * Lays out a grid of buttons, one for each entry of `exhibits`, and calls the entry's function on
 * a tap. The functions open the message, window or scene directly, with sample texts where those
 * are needed. Most work through global services or the director's top layer, so they need nothing
 * from the gallery object, and a new exhibit takes just a new entry in the table.
 */
#include "scenes/development/GalleryScene.h"

#include "helper/system/ReviewHelper.h"
#include "model/UserData.h"
#include "platform/display/Shape.h"
#include "platform/time/Clock.h"
#include "scenes/common/LoadingBaseScene.h"
#include "scenes/common/StageTextInputScene.h"
#include "scenes/development/DemoScene.h"
#include "scenes/development/PlayerScene.h"
#include "ui/InfomationWindow.h"
#include "ui/ad/HideAdHint.h"
#include "ui/ad/RemoveBannerAdWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/LoadingIcon.h"
#include "ui/parts/NotificationConfigWin.h"
#include "ui/parts/Toast.h"
#include "ui/parts/WinAgreeMessageMonitoring.h"
#include "ui/parts/WindowAtt.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TouchButton.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

const Ref<Container>& top() {
  return Director::topLayerSprite();
}

void ask() {
  TamveloDialog::showQuestionDialog("おでかけ", "いまから、おでかけしますか？")
      .then(top().get(), [](bool yes) { Toast::show(yes ? "はい" : "いいえ", 2); });
}

void readAll() {
  TamveloDialog::showAllMessage(
      "長いお話", QString("とても長いお話が、まだまだつづきます。").repeated(40), {.wide = true});
}

void notices() {
  for (const char* text : {"コピーしました", "変更しました。", "バナー非表示期間を延長しました"}) {
    Toast::show(text, 5);
  }
  LoadingIcon::show();
  Director::delayCall(top().get(), 5, [] { LoadingIcon::hide(); });
}

void type() {
  TextInputOptions options{.limit = 10, .blankMessage = "名前を入れてください"};
  Director::pushScene(make<StageTextInputScene>(options), {},
                      {top().get(), [](const Value& text) { Toast::show(text.toText(), 2); }});
}

/// Comes as far as two thirds, and is given up.
class StuckScene : public LoadingBaseScene {
  AnyFuture load() override {
    // 66 ticks of 0.01 leave the progress at 0.66. `never_` is neither completed nor failed, so
    // the scene goes on waiting.
    Clock::every(this, 0.1, [this] { never_.setProgress(progress_ += 0.01); }, 66);
    // The way out, once the loading screen reports that its retries are used up. A new gallery
    // takes the place of this scene.
    sigMAXRetry.add(this, [] { Director::replaceScene(classOf<GalleryScene>()); });
    return never_.future();
  }
  // Left empty because the future from `load` does not complete.
  void onCompleteLoad() override {}

  Completer<> never_;
  double progress_ = 0;
};

void banners() {
  auto window = make<RemoveBannerAdWindow>();
  // The window owns this handler, so it captures itself as a bare pointer and not as a `Ref`,
  // which would keep it alive.
  window->btnCancel->sigTouch.add(window.get(),
                                  [window = window.get()] { window->removeFromParent(); });
  $(window).centerX().centerY(LayoutConst::SCREEN_HEIGHT, -24).addTo(top());
}

}  // namespace

// The order of the table is the order of the buttons. `show` is a plain function pointer, so an
// entry can be a function or a lambda without captures. The table is built at the first call and
// then shared.
const std::vector<GalleryScene::Exhibit>& GalleryScene::exhibits() {
  static const std::vector<Exhibit> all{
      {"お知らせ", [] { TamveloDialog::showAlert("お知らせ", "保存しました。"); }},
      {"しつもん", ask},
      {"長い文章", readAll},
      {"通知", notices},
      {"エラー", [] { DisplayErrorUtil::show(Error("画像の取得に失敗しました")); }},
      {"再起動", [] { TransitSceneUtil::transitErrorScene(Error("部屋がありません")); }},
      {"ニュース", [] { InfomationWindow::show(); }},
      {"文字入力", type},
      {"読み込み", [] { Director::replaceScene(make<StuckScene>()); }},
      {"評価", [] { ReviewHelper::showInduceDialog(); }},
      {"同意", [] { WinAgreeMessageMonitoring::rechoice(*Director::runningScene()); }},
      {"プッシュ", [] { top()->addChild(make<NotificationConfigWin>()); }},
      {"追跡", [] { top()->addChild(make<WindowAtt>()); }},
      {"バナー", banners},
      {"原っぱ", [] { Director::pushScene(classOf<DemoScene>()); }},
      {"プレイヤー", [] { Director::pushScene(classOf<PlayerScene>()); }},
  };
  return all;
}

void GalleryScene::initialize() {
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  // Starts at `screen.x()` and not at 0, so that the colour also covers the side areas of a wide
  // screen.
  addChild(make<Shape>())->fill(0xFFF3D8).rect(screen.x(), 0, screen.width(), screen.height());
  int index = 0;
  for (const Exhibit& exhibit : exhibits()) {
    auto face = make<Container>();
    face->addChild(Art::make("common.svg#buttonBlue", {190, 72}));
    FTETextFieldBuilder::build(exhibit.name)
        .width(190)
        .size(26)
        .bold()
        .color(0x14486B)
        .alignCenter()
        .pos(0, 20)
        .addTo(face);
    // Four to a row: index 5 is column 1 of row 1, at x 32 + 202 = 234 and y 60 + 110 = 170. With
    // faces of 190 by 72 this leaves gaps of 12 and 38. `index / 4` must stay a whole-number
    // division, or the rows would slant.
    $btn(face)
        .pos(32 + index % 4 * 202, 60 + index / 4 * 110)
        .name(exhibit.name)
        .onTouch(this, [show = exhibit.show] { show(); })
        .addTo(Ref(this));
    ++index;
  }
  // Put off until after `initialize`, when the background and all buttons are in place for the
  // capture.
  Clock::next(this, [] { Director::captureWings(); });
}
