/*
 * Shows the anniversary's page and opens its windows over it. initialize() puts in the photo strip
 * if photos are there, wires the buttons and starts with the menu away; the music follows whenever
 * the scene becomes active. Many menu entries lead to showContentWin(), which hands its window
 * back so that the buttons in it can be wired, while others open a web page. The packs' window
 * waits until the shop's products have arrived.
 */
#include "scenes/anniv10th/Anniv10thTopScene.h"

#include "helper/shop/PurchaseHelper.h"
#include "helper/shop/VipShopHelper.h"
#include "model/shop/Products.h"
#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "platform/text/Text.h"
#include "scenes/anniv10th/Anniv10thRoomImageLoader.h"
#include "scenes/anniv10th/Anniv10thRoomImageViewer.h"
#include "scenes/anniv10th/Anniv10thSoundLoader.h"
#include "ui/InfomationWindow.h"
#include "ui/window/ModalLayer.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "zel/loader/ResourceUrl.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"

class Anniv10thTopSceneView : public ViewOf<Anniv10thTopSceneView> {
 public:
  static constexpr auto File = "anniv10th/top.svg";

  Part<Container> top_anime{this, "top_anime"}, win{this, "win"};
  Part<TmButton> btnShowWin{this, "btnShowWin"}, btnOiwaiMessage{this, "btnOiwaiMessage"},
      closeBtn{this, "closeBtn"};
};

namespace {

constexpr auto TalkTrack = "komorebi";
constexpr const char* GuestMessages[] = {"app10th_oiwai_kuma", "app10th_oiwai_usagi",
                                         "app10th_oiwai_penguin", "app10th_oiwai_tono"};
constexpr std::pair<const char*, const char*> Packs[] = {
    {"Bronze", "anniv10th_bronze"}, {"Silver", "anniv10th_silver"}, {"Gold", "anniv10th_gold"}};
constexpr int NumTalks = 6, FirstLockedTalk = 3, KurageTalk = 4;

void openSitePage(const QString& name) {
  WebViewUtil::openOutside(Servers::content() + "/10thanniversary/" + name + ".html");
}

void playInTalkRoom(const QString& script, const QString& track = TalkTrack) {
  TransitSceneUtil::transitRunScriptScene(
      ResourceUrl::defaultBaseUrl() + "/script/special/" + script + ".tlk", "app10th_bg", {}, {},
      "10th_anniversary_look_naked", track);
}

}  // namespace

Anniv10thTopScene::Anniv10thTopScene() = default;
Anniv10thTopScene::~Anniv10thTopScene() = default;

void Anniv10thTopScene::initialize() {
  view_ = addChild(make<Anniv10thTopSceneView>());
  ScreenResolutionUtil::keepToEdge(*view_->btnOiwaiMessage, -0.5);
  ScreenResolutionUtil::keepToEdge(*view_->closeBtn, 0.5);
  // Looked at once, on opening. With no photo ready the drawing's own content of top_anime stays,
  // and photos that come later don't replace it.
  if (Anniv10thRoomImageLoader::avaiableImageNums() > 0) {
    view_->top_anime->removeAllChildren();
    view_->top_anime->addChild(make<Anniv10thRoomImageViewer>());
  }

  view_->closeBtn->sigTouch.add(this, [] { TransitSceneUtil::transitHome(); });
  view_->btnShowWin->sigTouch.add(this, [this] { showMenu(true); });
  view_->btnOiwaiMessage->sigTouch.add(this, &Anniv10thTopScene::showOiwaiMessage);
  connectMenu();
  showMenu(false);
  sigSceneActive.add(this, &Anniv10thTopScene::playMusic);
}

void Anniv10thTopScene::playMusic() {
  Anniv10thSoundLoader::load().then(this, [this](const Ref<Sound>& sound) {
    // A return to the scene comes through here again, so the first XSound is kept for it. The file
    // may also arrive after he has left; then the music waits for the next activation.
    if (!music_) music_ = make<XSound>(sound);
    if (isActive()) XSoundManager::playBgm(music_);
  });
}

void Anniv10thTopScene::showMenu(bool show) {
  // The menu is taken off the view instead of hidden, and view_->win still names it for the way
  // back. The two buttons show while it is away.
  show ? void(view_->addChild(view_->win.ref())) : view_->win->removeFromParent();
  view_->btnShowWin->setVisible(!show);
  view_->btnOiwaiMessage->setVisible(!show);
}

void Anniv10thTopScene::onTouch(const Container& window, const QString& button,
                                std::function<void()> action) {
  // The name has to be that of a button in the window. That button also owns the handler, which so
  // belongs to the window and not to the scene.
  auto found = window.find<TmButton>(button);
  found->sigTouch.add(found.get(), std::move(action));
}

// The menu is wired once, as it stays the same object. A content window is made when its entry is
// touched, so its buttons are wired right after it opens.
void Anniv10thTopScene::connectMenu() {
  const Container& menu = *view_->win;
  onTouch(menu, "btnClose", [this] { showMenu(false); });
  onTouch(menu, "btnTimeline", [this] {
    auto window = showContentWin("ContentWinTimelineAndInterView");
    onTouch(*window, "btnTimeline", [] { openSitePage("timeline"); });
    onTouch(*window, "btnInterview", [] { openSitePage("interview"); });
  });
  onTouch(menu, "btnYokoku", [this] {
    onTouch(*showContentWin("ContentWinUpdateYokoku"), "btnWatch", [] { openSitePage("yokoku"); });
  });
  onTouch(menu, "btnBeginner", [this] { showContentWin("ContentWinBeginnerCampaign"); });
  onTouch(menu, "btnPurchase", [this] { showPurchase(); });
  onTouch(menu, "btnComeback", [this] {
    onTouch(*showContentWin("ContentWinComebackCampaign"), "btnDetail",
            [this] { showWebPage("app10th_comeback_campaign.html"); });
  });
  onTouch(menu, "btnGoods", [this] {
    auto window = showContentWin("ContentWinGoodsAndRealPomul");
    onTouch(*window, "btnGoStore", [] { openSitePage("goods"); });
    onTouch(*window, "btnReport", [] { openSitePage("report"); });
  });
  onTouch(menu, "btnHashtag", [this] {
    onTouch(*showContentWin("ContentWinHashtagCampaign"), "btnDetail",
            [this] { showWebPage("app10th_hashtag_campaign.html"); });
  });
  onTouch(menu, "btnTalk", [this] { showTalk(); });
  onTouch(menu, "btnCakeItem", [this] { showWebPage("app10th_aniv_items.html"); });
  onTouch(menu, "btnRevival", [this] { showWebPage("app10th_revivals.html"); });
  onTouch(menu, "btnNademawari", [this] { showWebPage("app10th_nademawari.html"); });
  onTouch(menu, "btnVoteResult", [] { openSitePage("vote_result"); });
}

Ref<Container> Anniv10thTopScene::showContentWin(const QString& name) {
  auto window = Art::make("anniv10th/contents.svg#" + name);
  ModalLayer::open(Ref(this), window)->closeOn(*window->find<TmButton>("CloseButton"));
  // Stays set after the window has closed, so showPurchase() also asks whether it is on the stage.
  contentWin_ = window;
  return window;
}

void Anniv10thTopScene::showWebPage(const QString& name) {
  WebViewUtil::show(Servers::content() + "/tamvelo_info/detail/" + name, *this);
}

void Anniv10thTopScene::showTalk() {
  auto window = showContentWin("ContentWinUserMessage");
  for (int n = 1; n <= NumTalks; ++n) {
    QString number = QString::number(n);
    // The handler copies number and n, as the touch comes after this round of the loop. Closed
    // talks get one too, and there the disabled button holds it back.
    onTouch(*window, "btnMessage" + number, [=] {
      playInTalkRoom("app10th_otasute_" + number, n == KurageTalk ? "kurage" : TalkTrack);
    });
    // From the third on, one opens each morning.
    int day = 20 + n - FirstLockedTalk;
    // Talks 1 and 2 are open from the start; 3 gives day 20 and 6 gives day 23, from five o'clock
    // sharp. This is checked as the window is filled, so one left open past five has to be opened
    // again.
    if (n < FirstLockedTalk || GameClock::now() >= QDateTime({2025, 2, day}, {5, 0})) continue;
    window->find<TmButton>("btnMessage" + number)->setEnabled(false);
    window->find<Text>("tfAlert" + number)->setText(QString("2月%1日 5時以降に見れます").arg(day));
  }
}

void Anniv10thTopScene::showOiwaiMessage() {
  auto window = showContentWin("ContentWinOiwaiMessage");
  for (int n = 0; const char* script : GuestMessages) {
    onTouch(*window, "btnOiwai" + QString::number(++n), [script] { playInTalkRoom(script); });
  }
}

void Anniv10thTopScene::showPurchase() {
  // The flag turns further touches away until an answer or a failure clears it. Left set, it would
  // make the menu's button do nothing for the rest of the scene.
  if (std::exchange(isFetchingProducts_, true)) return;
  PurchaseHelper::getProducts().then(
      this,
      [this](const Ref<Products>& products) {
        isFetchingProducts_ = false;
        // He may have opened something else meanwhile.
        bool isCovered = (contentWin_ && contentWin_->isOnStage()) || InfomationWindow::isShowing();
        // Otherwise the products are dropped, and another touch asks for them again.
        if (isActive() && !isCovered) showPacks(products);
      },
      [this] { isFetchingProducts_ = false; });
}

void Anniv10thTopScene::showPacks(const Ref<Products>& products) {
  // A plain pointer, because the window's buttons hold the lambdas below: a Ref in them would
  // close a ring that keeps the window alive.
  Container* window = showContentWin("ContentWinPurchase").get();
  auto refresh = [window, products] {
    for (auto [grade, productId] : Packs) {
      auto pack = products->getShopItemByProductId(productId);
      auto button = window->find<TmButton>(QString("btnBuy") + grade);
      auto mark = window->find<Container>(QString("alertAlreadyBuy") + grade);
      // The page can still be read when the sale is over.
      bool isOnSale = pack && pack->buyable() && pack->isDuring(GameClock::now());
      // An unknown pack shows neither button nor mark. A known one that isn't on sale has a
      // disabled button and the mark, whose text is changed if the dates are the reason and left
      // alone if buyable() is.
      button->setVisible(bool(pack));
      button->setEnabled(isOnSale);
      mark->setVisible(pack && !isOnSale);
      if (!pack) continue;
      if (!isOnSale && pack->buyable()) mark->find<Text>("tfAlert")->setText("販売期間外");
      button->find<Text>("tfRealPrice")->setText(QString::number(pack->priceReal) + "円");
      button->find<Text>("tfPrice")->setText(QString::number(pack->priceKmoney) + "円");
    }
  };
  refresh();
  for (auto [grade, productId] : Packs) {
    onTouch(*window, QString("btnBuy") + grade, [=] {
      // After a purchase the window is filled again from the same products, so a pack that is no
      // longer buyable gets its mark.
      VipShopHelper::purchaseNativeItem(products->getShopItemByProductId(productId))
          .then(window, refresh);
    });
  }
}
