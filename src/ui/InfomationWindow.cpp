/*
 * Slides a framed web page over the screen and decides what its links do. `show` takes off a
 * window that is still there and slides in a new one; the page itself is made after the slide.
 * Addresses that the page reports go through `checkLink`, which opens them outside, enters a
 * screen of the game or lets them load. `slideOut` ends with `sigClose`, while `takeOff` alone
 * removes the window silently. The current window, the address and the outside links lie in one
 * shared state that outlasts the windows.
 */
#include "ui/InfomationWindow.h"

#include <QHash>
#include <QUrl>

#include "async/Futures.h"
#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdConfig.h"
#include "helper/ad/SkyflagUtil.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/LinkedScenes.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/XStageWebView.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmMouseTouchCheckbox.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/ui/touch/TouchManager.h"
#include "zel/util/RandomUtil.h"

namespace {

constexpr QSize PageSize{800, 600};
constexpr double Y = 18;  // of the page on the stage

/// In the middle of the screen, or of what the bar leaves free where there is room for both.
double pageX() {
  bool hasBar = GlobalTab::alreadyInitialized() && GlobalTab::instance().isOnStage() &&
                GlobalTab::instance().visible();
  double free = std::max(ScreenResolutionUtil::sideMargin(), 0.);
  // Without the bar x is 32. With it the page moves left, by the free margin or half the bar's
  // width, whichever is less: a margin of 10 below that half gives 22. Cut to a whole number, as
  // `openPage` hands it on as an int.
  return std::trunc(32 - (hasBar ? std::min(free, LayoutConst::GLOBAL_TAB_WIDTH / 2) : 0));
}

class FrameView : public ViewOf<FrameView> {
 public:
  static constexpr auto File = "ui/infomation_window.svg";

  Part<TmMouseTouchButton> btnClose{this, "btnClose"};
  Part<TmMouseTouchCheckbox> check{this, "check"};
};

/// What lasts beyond a window.
struct State : Object {
  Ref<class InfoWin> infoWin;
  QString initialUrl;
  QStringList outsideLinks{Servers::platform() + "r/"};
};

// An `Object`, so it can own callbacks that have to run after their window has gone.
State& state() {
  static auto* state = new PerProgram<Ref<State>>(make<State>());
  return **state;
}

QString pageAddress(const QString& given) {
  QString page = Servers::content() + "/tamvelo_info/index.html";
  if (AdConfig::infoFromOther && !AdConfig::infoAlternativeUrl.isEmpty()) {
    page = AdConfig::infoAlternativeUrl;
  }
  // A given address beats the alternative one, and that beats the default. The parameters are
  // joined with `?`, so the address must come without a query.
  if (!given.isEmpty()) page = given;
  page += "?i=" + QString::number(RandomUtil::generateInt(0, 100000));
  page += "&lv=" + QString::number(ClientStatus::instance().lastLevel);
  if (!AdConfig::enabledInsentive()) page += "&hins=1";
  return page;
}

/// Whether the address is that page of the game's own site or of that of its news, wherever in a
/// folder it lies.
bool isOwnPage(const QUrl& url, const QString& page) {
  auto isAt = [&](const QString& server) {
    QUrl own(server);
    // All three must match. A port that isn't written is -1 for `QUrl`, so an address that spells
    // out the default port doesn't equal one that omits it.
    return url.scheme() == own.scheme() && url.host() == own.host() && url.port() == own.port();
  };
  return (isAt(Servers::content()) || isAt(Servers::contentBucket()) ||
          isAt(AdConfig::infoAlternativeUrl)) &&
         url.path().endsWith("/detail/" + page);
}

/// Others on the way can read and change what comes without encryption.
bool isSafeInside(const QUrl& url) {
  static const QStringList ThisMachine{"127.0.0.1", "localhost", "::1"};
  return url.scheme() != "http" || ThisMachine.contains(url.host());
}

/// The value of the first parameter, whatever its name.
QString firstParameter(const QString& address) {
  // From `page.html?id=42&lv=3` this cuts `id=42&lv=3`, then `id=42`, then `42`. Without a query
  // the result is empty, which `toInt` turns into 0.
  return address.section('?', 1).section('&', 0, 0).section('=', 1);
}

class InfoWin : public FrameView {
 public:
  void slideIn() {
    // The guard belongs to `hold_`, not to the window, so touch can stay off for a while after the
    // window has gone.
    TouchGuard::of(hold_.get()).enableTouchArea(false).enableStageTouchSignal(false);
    AdBannerManager::instance().hideTopBanner();
    setY(-624);
    Director::topLayerSprite()->addChild(Ref(this));
    ScreenResolutionUtil::keepFitted(*this, [this] {
      setX(pageX());
      // The page has a place of its own on the screen and doesn't move with the frame.
      if (page_) page_->setViewPort({x(), Y, PageSize.width(), PageSize.height()});
    });
    Tween::to(this, 0.5, {.y = Y - Director::offset().y()}, Ease::QuadOut)
        ->done()
        .then(this, [this] { Clock::next(this, &InfoWin::openPage); });
  }

  /// Completes when the window has gone.
  Future<> slideOut() {
    // `openPage` has switched mouse events on through this guard. The page goes before the slide,
    // since it wouldn't travel with the frame.
    TouchGuard::of(this).release();
    TouchManager::setEnableMouseEvent(false);
    removePage();
    Completer<> gone;
    Tween::to(this, 0.4, {.y = LayoutConst::SCREEN_HEIGHT}, Ease::QuadIn)
        ->done()
        .then(this, [=, this] {
          Ref self(this);
          // The touch that has closed it isn't meant for what lies below.
          Clock::after(&state(), 0.2, [hold = std::exchange(hold_, nullptr)] { hold->dispose(); });
          // `hold_` is empty by now, or `dispose` would give touch back at once instead of after
          // 0.2 seconds.
          takeOff();
          InfomationWindow::sigClose.dispatch();
          gone.complete();
        });
    return gone.future();
  }

  void takeOff() {
    Ref self(this);
    removeFromParent();
    dispose();
    if (auto& banners = AdBannerManager::instance(); banners.initialized()) banners.showIfNeed();
  }

 protected:
  void setUp() override {
    FrameView::setUp();
    auto& config = ClientConfig::instance();
    check->setChecked(config.showInfoOnceADay);
    // The config owns both the listener and the delayed saving, so a tick just before the window
    // closes is still saved.
    check->sigChange.add(&config, [&config](bool checked) {
      Clock::next(&config, [&config, checked] {
        config.showInfoOnceADay = checked;
        config.save();
      });
    });
  }
  void dispose() override {
    // The shared state may hold the last reference, and clearing it would delete the window in the
    // middle of this method.
    Ref self(this);
    if (state().infoWin == this) state().infoWin = nullptr;
    if (auto hold = std::exchange(hold_, nullptr)) hold->dispose();
    FrameView::dispose();
  }
  void onRemovedFromStage() override {
    removePage();  // it would stay on the screen
    FrameView::onRemovedFromStage();
  }

 private:
  void openPage() {
    // The window may have been taken off between the end of the slide and this call.
    if (!InfomationWindow::isShowing()) return;
    page_ = make<XStageWebView>(PageSize.width(), PageSize.height(), static_cast<int>(x()),
                                static_cast<int>(Y));
    page_->setConnectioningIcon(Art::make("common.svg#loadingIcon"), x() + 851, 320);
    page_->sigLocationChanging.add(this, &InfoWin::checkLink);
    page_->sigLocationChange.add(this, &InfoWin::checkLink);
    // The date is written when the page reports that it is complete, not when the window opens.
    page_->sigComplete.add(this, [] {
      auto& status = ClientStatus::instance();
      status.lastShowInfoDate = GameClock::now();
      status.save();
    });
    // Connected only now, so the button does nothing during the slide in. `page_` is empty when a
    // link has already begun the closing.
    btnClose->sigTouch.addOnce(this, [this] {
      if (page_) slideOut();
    });
    page_->loadURL(pageAddress(state().initialUrl));
    // Through the guard, or a message box that is open now would switch them off when it closes.
    TouchGuard::of(this).enableMouseEvent(true);
  }

  void removePage() {
    if (auto page = std::exchange(page_, nullptr)) page->remove();
  }

  /// One link brings two of these.
  void checkLink(const QString& address) {
    // Whatever leaves the page also removes it at once, so the second report ends here and nothing
    // opens twice.
    if (!page_) return;
    Ref self(this);
    QUrl url(address);
    // The order matters: a listed prefix sends an address outside even if it is one of the pages
    // below. An address that matches nothing stays in the frame.
    for (const QString& prefix : state().outsideLinks) {
      if (address.startsWith(prefix)) return leaveFor(address);
    }
    if (!isSafeInside(url)) return leaveFor(address);
    if (isOwnPage(url, "0000_skyflag.html")) {
      slideOut();
      SkyflagUtil::transitCushionScene();
    } else if (isOwnPage(url, "0000_collab.html")) {
      openCollab(firstParameter(address).toInt(), slideOut());
    } else if (isOwnPage(url, "0000_push_scene.html")) {
      slideOut();
      openScene(firstParameter(address));
    }
  }

  void leaveFor(const QString& address) {
    WebViewUtil::openOutside(address);
    slideOut();
  }

  static void openCollab(int id, const Future<>& closed) {
    TransitSceneUtil::whenAllowed([=] {
      if (auto collab = Master::getCollabInfoById(id)) {
        return TransitSceneUtil::transitCollabTopScene(collab);
      }
      // The message waits until the window has slid away. The state owns the callback, as the
      // window is disposed of by then.
      closed.then(&state(), [id] {
        TamveloDialog::showAlert("エラー", QString::number(id) + "は無効なコラボIDです。");
      });
    });
  }

  static void openScene(const QString& name) {
    // An unknown name and an exception from the calls in here end in the same message box.
    try {
      const ClassInfo* known = LinkedScenes::find(name);
      if (!known)
        throw std::runtime_error("「" + name.toStdString() + "」という画面はありません。");
      LinkedScenes::whenReady(*known,
                              [known] { Director::pushScene(known->create().as<Scene>()); });
    } catch (const std::exception& failure) {
      TamveloDialog::showAlert("エラー", QString::fromUtf8(failure.what()));
    }
  }

  Ref<XStageWebView> page_;
  Ref<Object> hold_ = make<Object>();  // keeps touch from all below
};

}  // namespace

void InfomationWindow::show(const QString& url) {
  if (state().infoWin) state().infoWin->takeOff();
  // Listeners of the former window mustn't hear of the closing of this one.
  sigClose.removeAll();
  state().initialUrl = url;
  state().infoWin = make<InfoWin>();
  state().infoWin->slideIn();
}

void InfomationWindow::immediatelyHide() {
  if (!state().infoWin) return;
  state().infoWin->takeOff();
  TouchManager::setEnableMouseEvent(false);
}

bool InfomationWindow::isShowing() {
  const auto& window = state().infoWin;
  // Being stored isn't enough: `show` stores the window before `slideIn` puts it on the layer.
  return window && window->parent() == Director::topLayerSprite().get();
}

const QString& InfomationWindow::initialUrl() {
  return state().initialUrl;
}

QStringList InfomationWindow::outsideLinks() {
  return state().outsideLinks;
}

void InfomationWindow::setOutsideLinks(const QStringList& prefixes) {
  // Replaces the whole list, including the prefix that it starts with.
  state().outsideLinks = prefixes;
}
