/*
 * Shows the town, where each house leads to a scene and some let the player in only from a certain
 * level. initialize() wires the houses and lays out offers and banner once, while refresh() sets
 * amounts, balloons and the tutorial's finger anew on each activation and each catch-up of the
 * user data. Whether there is a banner decides between the large and the small K-money button. The
 * music noted on the way to buy K-money is put back by the next onActive().
 */
#include "scenes/shop/ShopTopScene.h"

#include <QUrl>

#include "helper/ad/AdConfig.h"
#include "helper/museum/MuseumHelper.h"
#include "helper/player/TutorialStatus.h"
#include "model/ContentPath.h"
#include "model/Master.h"
#include "platform/clip/Loader.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/shop/GetKmoneyScene.h"
#include "scenes/shop/ShopHelper.h"
#include "scenes/sozai_shop/SozaiShopUtil.h"
#include "service/UserDataService.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "ui/component/CachedTextField.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/guide/TutorialFingerRight.h"
#include "util/LinkedScenes.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/XSoundManager.h"

class NewShopTopSceneView : public ViewOf<NewShopTopSceneView> {
 public:
  static constexpr auto File = "shop/town.svg";

  Part<Container> map{this, "default_bg"};
  Part<TmButton> btnShop{this, "btnShop"}, btnVipShop{this, "btnVipShop"},
      btnCastle{this, "btnCastle"}, btnAtelier{this, "btnAtelier"}, btnAirport{this, "btnAirport"},
      btnSozaiShop{this, "btnSozaiShop"}, btnPartyPlace{this, "btnPartyPlace"};
  Part<Node> shopBaloonNew{this, "shopBaloonNew"}, shopBaloonComplete{this, "shopBaloonComplete"},
      freeBaloon{this, "freeBaloon"}, freeSozaiBaloon{this, "freeSozaiBaloon"};

  Part<Node> offers{this, "offers"};
  Part<TmButton> btnFreeKmoney{this, "btnFreeKmoney"},
      btnFreeKmoneyMini{this, "ButtonFreeKmoneyMini"};
  Part<CachedTextField> ctfAppeal{this, "ctfAppeal"};

  Part<Node> pointInfoContainer{this, "pointInfoContainer"}, iconMedal{this, "iconMedal"};
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfKmoney{this, "ctfKmoney"},
      ctfMedal{this, "ctfMedal"}, ctfMile{this, "ctfMile"}, ctfOmoidePoint{this, "ctfOmoidePoint"};
  Part<TmButton> btnAddKMoney{this, "btnAddKMoney"};
};

namespace {

/// True when the player may go in; else he is told from which level he may.
bool passesGate(int level, const QString& toWhere) {
  if (UserData::viewer()->level >= level) return true;
  // toWhere has to bring its own particle, as it stands right before the verb. At a gate of 9 a
  // player of level 8 reads this, and one of level 9 goes in.
  TamveloDialog::showAlert(
      "", QString("レベル%1以上にならないと、%2行くことはできません。").arg(level).arg(toWhere));
  return false;
}

// Asks isMaking() first, so makeItem is looked at only while something is being made.
bool isMakingDone() {
  return UserData::viewer()->isMaking() && UserData::viewer()->makeItem.isEnd();
}

QString townAppeal() {
  // The multiplied offer goes before the videos. An amount of 1 is no news and gives an empty
  // text, for which layOutOffers() hides the field.
  if (auto factor = GetKmoneyScene::offerwallFactor()) {
    return "条件達成でもらえるKマネーが" + *factor + "倍";
  }
  int amount = Master::getCurrentVideoRewardKmoneyAmount();
  return amount >= 2 ? QString("動画広告で今なら %1K もらえる!").arg(amount) : QString();
}

void runBannerCommand(const QString& command) {
  // In "func:replaceScene:SomeScene" field 1 is the verb and the fields from 2 on are the scene's
  // name. Another verb or a name that LinkedScenes doesn't know does nothing.
  if (command.section(':', 1, 1) != "replaceScene") return;
  const ClassInfo* scene = LinkedScenes::find(command.section(':', 2));
  if (!scene) return;
  LinkedScenes::whenReady(*scene, [scene] {
    *ShopTopScene::fromShopTopScene = true;
    Director::pushScene(*scene);  // most of them go back to whatever is below
  });
}

void openBannerCollab(const QString& url) {
  // Of "id=12&from=3" after the question mark this keeps "id=12" and then "12". Only the first
  // parameter is read, whatever its key; text that isn't a number, or a number without a collab,
  // ends in the alert.
  QString id = url.section('?', 1).section('&', 0, 0).section('=', 1);
  bool isNumber = false;
  int number = id.toInt(&isNumber);
  auto collab = isNumber ? Master::getCollabInfoById(number) : nullptr;
  if (collab) return TransitSceneUtil::transitCollabTopScene(collab);
  TamveloDialog::showAlert("エラー", id + "は無効なコラボIDです。");
}

}  // namespace

ShopTopScene::ShopTopScene(Ref<Loader> bg, Ref<Loader> infoBanner)
    : bg_(std::move(bg)), banner_(std::move(infoBanner)) {}

ShopTopScene::~ShopTopScene() = default;

void ShopTopScene::initialize() {
  view_ = make<NewShopTopSceneView>();
  // Has to come before the houses are shown: the season's map goes in at index 0, so that they lie
  // on top of it.
  if (bg_) {
    view_->map->removeFromParent();
    view_->addChildAt(bg_, 0);
  }
  addChild(view_);
  wireHouses();
  layOutOffers();
  ScreenResolutionUtil::keepFitted(*view_->pointInfoContainer, [this] { layOutHeader(); });
  sigSceneActive.add(this, &ShopTopScene::onActive);
  $userData().sigCatchUp.add(this, &ShopTopScene::refresh);
  // Waits a moment, since captureWings() takes its picture only when the scene is already active.
  Clock::after(this, 0.05, &ShopTopScene::captureWings);
}

void ShopTopScene::finalize() {
  if (bg_) bg_->unload();
  // Also needed when the banner was never put on the screen, as for players below level 10.
  if (banner_) banner_->unload();
}

void ShopTopScene::wireHouses() {
  view_->btnShop->sigTouch.add(this, [] { TransitSceneUtil::transitShopScene(); });
  view_->btnVipShop->sigTouch.add(this, [] { TransitSceneUtil::transitVipshopScene(); });
  view_->btnCastle->sigTouch.add(this, [] {
    if (passesGate(7, "ベビぽむるのお城へ")) TransitSceneUtil::transitMedalCastleScene();
  });
  view_->btnAtelier->sigTouch.add(this, &ShopTopScene::enterAtelier);
  view_->btnAirport->sigTouch.add(this, [] {
    if (!passesGate(9, "クラゲ空港へ")) return;
    GlobalTab::instance().disableEndarkAtOnce();
    TransitSceneUtil::transitAirportScene();
  });
  view_->btnSozaiShop->sigTouch.add(this, [] {
    if (!passesGate(SozaiShopUtil::UNLOCK_LEVEL, "ぼったくりそざいショップへ")) return;
    TransitSceneUtil::transitSozaiShopScene();
  });
  view_->btnPartyPlace->sigTouch.add(this, [] {
    if (passesGate(MuseumHelper::UNLOCK_LEVEL, "そざい博物館に"))
      TransitSceneUtil::transitMuseumScene();
  });
  view_->btnAddKMoney->sigTouch.add(this, [this] {
    // Noted before leaving, so that onActive() can go on with this same music instead of the
    // room's.
    musicBefore_ = XSoundManager::currentBgm();
    TransitSceneUtil::transitVipshopScene(/*withoutClearStack=*/false, /*buyKmoney=*/true);
  });
}

void ShopTopScene::enterAtelier() {
  // Goes away even when the player is turned back below; the next refresh() shows it again if the
  // work is still waiting.
  view_->shopBaloonComplete->setVisible(false);
  // Two gates: the level alone isn't enough until the flag of the tutorial's talk is set.
  if (!passesGate(9, "ユニバース工房へ")) return;
  if (!UserData::viewer()->flags.get(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK)) {
    TamveloDialog::showAlert("", "まだユニバース工房へ行くことはできません。");
    return;
  }
  Director::pushScene(classOf<AtelierScene>());
}

void ShopTopScene::layOutOffers() {
  bool hasVideos = AdConfig::enabledInsentive();
  QString appeal = hasVideos ? townAppeal() : QString();
  view_->ctfAppeal->setValue(appeal);
  view_->ctfAppeal->setVisible(!appeal.isEmpty());
  // With videos exactly one of the two buttons shows: the large one without a banner, the small
  // one beside it.
  view_->btnFreeKmoney->setVisible(hasVideos && !banner_);
  view_->btnFreeKmoneyMini->setVisible(hasVideos && banner_);
  // Without videos the layout ends here, so the banner isn't put up either.
  if (!hasVideos) return;

  ScreenResolutionUtil::keepToEdge(*view_->offers, -0.5);
  Ref<TmButton> button = banner_ ? view_->btnFreeKmoneyMini.ref() : view_->btnFreeKmoney.ref();
  button->sigTouch.add(this, [] { Director::pushScene(classOf<GetKmoneyScene>()); });
  // Kept for captureWings(), which needn't know then which of the two was chosen.
  freeKmoneyButton_ = button;
  // Below level 10 the banner stays away, though the button is already the small one.
  if (!banner_ || UserData::viewer()->level < 10) return;

  // x comes to 598. The touch area starts 10 further left and higher, and so runs from 588 to 588
  // + 268 = 856.
  QPointF place(854 - 240 - 16, button->y() - 6);
  $(banner_).pos(place.x(), place.y()).addTo(this);
  auto touch =
      make<TransparentTouchButton>(268, 90, TransparentTouchButton::Options{.autoRemove = false});
  $(touch).name("btnInfoBanner").pos(place.x() - 10, place.y() - 10).addTo(this);
  touch->sigTouch.add(this, &ShopTopScene::onTouchBanner);
  // Both move by the same factor, or the touch area would part from its picture on wide screens.
  for (Node* part : std::initializer_list<Node*>{banner_.get(), touch.get()}) {
    ScreenResolutionUtil::keepToEdge(*part, 0.5);
  }
}

void ShopTopScene::layOutHeader() {
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  Node& header = *view_->pointInfoContainer;
  double shift = 0;
  // On a narrow screen the medals go for good; nothing here puts them back. The width is read
  // again below, after they are gone.
  if (header.width() + 12 > screen.width()) {
    view_->iconMedal->removeFromParent();
    view_->ctfMedal->removeFromParent();
  } else {
    auto medals = UserData::viewer()->medal;
    // The fewer digits, the further right the header goes: 7 medals give 32, 42 give 16 and 128
    // give 0.
    shift = medals < 10 ? 32 : medals < 100 ? 16 : 0;
  }
  // Centred in what the global tab leaves of the screen. With a screen of 900 from x = -20, a tab
  // of 100 and a header of 600, that is (900 - 100 - 600) / 2 - 20 = 80, plus the shift.
  header.setX((screen.width() - GlobalTab::VIEW_WIDTH - header.width()) / 2 + screen.x() + shift);
}

void ShopTopScene::captureWings() {
  // They reach into the margins, where other screens would show them cut in half.
  std::vector<Ref<Node>> hidden;
  for (const Ref<Node>& part :
       std::vector<Ref<Node>>{banner_, freeKmoneyButton_, view_->ctfAppeal.ref()}) {
    // Only what is visible now is noted, so that a part hidden for its own reasons, such as an
    // empty appeal, doesn't appear afterwards.
    if (part && part->visible()) hidden.push_back(part);
  }
  for (const Ref<Node>& part : hidden) part->setVisible(false);
  // The call comes from a timer, and another scene may be on top by now. The parts are shown again
  // in either case.
  if (isActive()) Director::captureWings();
  for (const Ref<Node>& part : hidden) part->setVisible(true);
}

// Sets everything outright from the player's data and adds nothing up, so it can run as often as
// needed.
void ShopTopScene::refresh() {
  const UserData& player = *UserData::viewer();
  view_->ctfTolmi->setValue(player.tolmi);
  view_->ctfKmoney->setValue(player.kmoney);
  view_->ctfMedal->setValue(player.medal);
  view_->ctfMile->setValue(player.mile);
  view_->ctfOmoidePoint->setValue(player.memoriesPoint);

  view_->shopBaloonNew->setVisible(ShopHelper::isRefreshNewDay());
  view_->shopBaloonComplete->setVisible(isMakingDone());
  view_->freeBaloon->setVisible(player.enableFreeTravel || player.isAvailableFreeTravel());
  view_->freeSozaiBaloon->setVisible(SozaiShopUtil::visibleFreeSozaiBaloon());
  refreshFinger();
}

void ShopTopScene::onActive() {
  refresh();
  // Taken out as it is read, so it counts for one return only; after that the room's music plays
  // again. With neither, whatever is playing goes on.
  Ref<XSound> music = std::exchange(musicBefore_, nullptr);
  if (!music) music = RoomBgmLocator::bgm();
  if (music) XSoundManager::playBgm(music);
}

void ShopTopScene::refreshFinger() {
  // Made anew each time, because the step due may have changed since and may belong to another
  // house, or to none.
  if (finger_) std::exchange(finger_, nullptr)->removeFromParent();
  auto point = [this](const Ref<Node>& finger, const TmButton& house, QPointF offset,
                      double turn = 0) {
    finger_ = $(finger)
                  .name("finger")
                  .pos(house.x() + offset.x(), house.y() + offset.y())
                  .rotation(turn)
                  .addTo(this);
  };
  TutorialStep due = TutorialStatus::due();
  if (due == TutorialStep::FirstBuy) {
    point(make<TutorialFingerLeft>(), *view_->btnShop, {84, -56});
  } else if (due == TutorialStep::FirstTravel && !UserData::viewer()->isTraveling()) {
    point(make<TutorialFingerRight>(), *view_->btnAirport, {-160, -66});
  } else if (due == TutorialStep::StartMake ||
             (due == TutorialStep::CompleteMake && isMakingDone())) {
    point(make<TutorialFingerRight>(), *view_->btnAtelier, {20, -190}, 90);
  }
}

void ShopTopScene::onTouchBanner() {
  Ref<UIInfo> season = Master::versions()->currentUIInfo();
  QString url = season ? season->infoUrl : QString();
  // The order matters: commands and collab pages are caught here, before the scheme is looked at,
  // since "func:" would be dropped there without a word.
  if (url.startsWith("func:")) return runBannerCommand(url);
  if (url.contains("detail/0000_collab.html")) return openBannerCollab(url);
  // An address within the content folder gets the server put in front first, so that the check of
  // the scheme sees the whole of it. What then is neither http nor https, such as "mailto:", opens
  // nothing.
  if (staysInFolder(url, "/")) url.prepend(Servers::content());
  QString scheme = QUrl(url).scheme();
  if (scheme != "http" && scheme != "https") return;
  InfomationWindow::show(url);
}
