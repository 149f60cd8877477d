/*
 * Shows a web page below a title bar until the close button pops the scene. The bar goes up in
 * initialize(), the web view only at the first activation, and finalize() takes the view away
 * again. The answer of globalTabVisibleOnNarrowScreen() settles both which bar is drawn and how
 * wide the page is.
 */
#include "scenes/etc/HelpScene.h"

#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "zel/core/Director.h"
#include "zel/display/XStageWebView.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct HelpSceneView : ViewOf<HelpSceneView> {
  static constexpr auto File = "etc/help.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};

struct WideHelpSceneView : ViewOf<WideHelpSceneView> {
  static constexpr auto File = "etc/wide_help.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};

}  // namespace

HelpScene::HelpScene(QString topUrl) : topUrl_(std::move(topUrl)) {}
HelpScene::~HelpScene() = default;

void HelpScene::initialize() {
  // A virtual call, so WideHelpScene gets its own answer. In the constructor the base class would
  // answer instead.
  bool isWide = !globalTabVisibleOnNarrowScreen();
  Ref<TmButton> closeBtn = isWide ? addChild(make<WideHelpSceneView>())->closeBtn.ref()
                                  : addChild(make<HelpSceneView>())->closeBtn.ref();
  closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });

  // The page lies on the stage itself, so its place is known only when the scene has its own.
  sigSceneActive.addOnce(this, [=, this] {
    int width = isWide ? LayoutConst::SCREEN_WIDTH : LayoutConst::MAIN_SCREEN_WIDTH;
    int top = LayoutConst::SCENE_BAR_HEIGHT;
    webView_ = make<XStageWebView>(width, LayoutConst::SCREEN_HEIGHT - top, qRound(x()), top);
    auto icon = Art::make("common.svg#loadingIcon");
    icon->setScale(0.5);
    webView_->setConnectioningIcon(icon, x() + width - 136, 36);
    // Each call reads x() afresh, while width and top keep the values captured here.
    ScreenResolutionUtil::keepFitted(*this, [=, this] {
      webView_->setViewPort(QRectF(qRound(x()), top, width, LayoutConst::SCREEN_HEIGHT - top));
    });
    webView_->loadURL(topUrl_.isEmpty() ? Servers::content() + "/tamvelo/index.html" : topUrl_);
  });
}

void HelpScene::finalize() {
  // A scene that ends before it was ever active has no web view yet.
  if (webView_) webView_->remove();
}
