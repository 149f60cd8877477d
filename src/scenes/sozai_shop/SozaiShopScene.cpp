/*
 * Runs the lottery screen: it shows wallet, prices and countdown, takes a draw by one of three
 * ways of paying, and plays the result. Each way ends in send, which passes the current lineup to
 * the service, and buy, which plays the box's animation while the reply is on its way. The reply
 * goes to afterBuy or onBuyFailed, and both undo what buy locked. Two locks work side by side:
 * buying_ keeps a second draw and the new day's reload away, and beginShow and endShow block
 * touches and quieten the host during animations.
 */
#include "scenes/sozai_shop/SozaiShopScene.h"

#include "async/Futures.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/item/ChangeValuesHelpler.h"
#include "helper/item/MaterialCapacity.h"
#include "helper/system/MusicUtil.h"
#include "model/ClientConfig.h"
#include "model/player/UserData.h"
#include "quorbi/model/Errors.h"
#include "scenes/room/Chara.h"
#include "scenes/shop/ShopHelper.h"
#include "scenes/shop/ShopMusic.h"
#include "scenes/sozai_shop/LotteryBox.h"
#include "scenes/sozai_shop/NisekurageManipulator.h"
#include "scenes/sozai_shop/ShowSozaiShopHelpTask.h"
#include "scenes/sozai_shop/SozaiLineup.h"
#include "scenes/sozai_shop/SozaiShopPriceTolmiCounter.h"
#include "scenes/sozai_shop/SozaiShopScheduleScene.h"
#include "scenes/sozai_shop/SozaiShopUtil.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "ui/GlobalTab.h"
#include "ui/component/CachedTextField.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/GetItemWindow.h"
#include "ui/toast/Toast.h"
#include "util/DisplayStringUtil.h"
#include "util/LocalLogUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/component/TmCheckBox.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/DateUtil.h"

class SozaiShopSceneView : public ViewOf<SozaiShopSceneView> {
 public:
  static constexpr auto File = "sozai_shop/shop.svg";

  Part<TmButton> closeBtn{this, "closeBtn"}, btnAddKMoney{this, "btnAddKMoney"},
      btnCalender{this, "btnCalender"}, btnHelp{this, "btnHelp"};
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfKmoney{this, "ctfKmoney"};
  Part<TmButton> btnBuyTolmi{this, "btnBuyTolmi"}, btnBuyKmoney{this, "btnBuyKmoney"},
      btnAdVideo{this, "btnAdVideo"};
  Part<Text> tfTolmiPrice{this, "tfTolmiPrice"}, tfKmoneyPrice{this, "tfKmoneyPrice"},
      tfDailyLimitBuyKmoney{this, "tfDailyLimitBuyKmoney"}, tfRestTime{this, "tfRestTime"};
  Part<Container> hostPlace{this, "hostPlace"};
  Part<TmButton> fukidashi{this, "fukidashi"};
  Part<Text> tfSerifu{this, "tfSerifu"};
  Part<TmCheckBox> checkSilence{this, "checkSilence"};
  Ref<SozaiLineup> lineup;
  Ref<LotteryBox> box;

 protected:
  void setUp() override {
    ViewOf::setUp();
    lineup = lineupPlace_->addChild(make<SozaiLineup>());
    box = addChild(make<LotteryBox>());
    // The box is a child of the view itself, not of its placeholder, so it has to take over the
    // placeholder's position.
    box->setPosition(boxPlace_->x(), boxPlace_->y());
  }

 private:
  Part<Container> lineupPlace_{this, "lineupPlace"}, boxPlace_{this, "boxPlace"};
};

namespace {

// The known refusals get wordings of their own, other refusals show the message that came with
// them, and the rest give the bare code, so that the player has something to report.
QString drawErrorMessage(const Error& error) {
  switch (error.code) {
    case Errors::MAX_BUY:
      return "今日のKマネーで購入ができる回数の上限に達しています。";
    case Errors::SHOP_ITEM_CHANGED:
      return "日が変わって、今日のそざいが変更されました。";
    case Errors::NO_TOLMI:
      return "所持トルミが不足しています。";
    case Errors::NO_KMONEY:
      return "Kマネーが不足しています。";
    default:
      // After a draw on another device: another price, or no free one left.
      if (Errors::isRefusal(error)) return error.message;
      return "未知のエラーが発生しました。\nエラーコード:" + QString::number(error.code);
  }
}

/// Null, after telling the player, when the reply names none of the lineup.
Ref<ItemInfo> drawnMaterial(const BottaShopService::Draw& draw) {
  // Only the first item of the reply is looked at, and it has to be in the lineup that came with
  // the same reply. The caller can therefore look it up there without another check.
  auto infos = ChangeValuesHelpler::getItemInfos(*draw.changes);
  if (infos.empty() || !infos.front()) {
    Toast::show("アイテムの取得に失敗しました", 3);
    LocalLogUtil::log("アイテムの取得に失敗しました cv.items=" +
                      ChangeValuesHelpler::createItemChangeValuesText(*draw.changes));
    return nullptr;
  }
  if (draw.shop->getItemByItemId(infos.front()->id)) return infos.front();
  auto text = QString("ぼったくりそざいの取得に失敗しました item_id=%1").arg(infos.front()->id);
  Toast::show(text, 3);
  LocalLogUtil::log(text);
  return nullptr;
}

bool isHostSilent() {
  // Read from the settings at each call, so a change of the checkbox counts from the next action
  // on.
  return ClientConfig::instance().niseKurageSilence;
}

}  // namespace

SozaiShopScene::SozaiShopScene(Ref<BottaItems> bottaItems, Ref<Loader> charaLoader)
    : firstItems_(std::move(bottaItems)), charaLoader_(std::move(charaLoader)) {}

SozaiShopScene::~SozaiShopScene() = default;

// The order matters: refreshPrices writes through tolmiPrice_, the handlers and afterBuy use
// host_, and countDown compares with nextShopRefreshDate_, so each of these is set before it can
// be needed. Lineup, box and host start from the same items.
void SozaiShopScene::initialize() {
  view_ = addChild(make<SozaiShopSceneView>());
  view_->lineup->setItems(firstItems_);
  view_->box->prepare(firstItems_);
  tolmiPrice_ = keep(make<SozaiShopPriceTolmiCounter>(view_->tfTolmiPrice.ref()));
  initializeControls();
  initializeHost();
  keep(make<ShopMusic>())->play("app:/sound/bgm/nisekurage.mp3");

  refreshAmount();
  refreshPrices();
  sigSceneActive.add(this, &SozaiShopScene::refreshAmount);
  $userData().sigCatchUp.add(this, [this] {
    refreshAmount();
    refreshPrices();  // he may have drawn on another device
  });
  nextShopRefreshDate_ = SozaiShopUtil::getNextShopRefreshDate();
  countDown();
}

void SozaiShopScene::initializeControls() {
  view_->btnBuyTolmi->sigTouch.add(this, &SozaiShopScene::onTouchBuyTolmiButton);
  view_->btnBuyKmoney->sigTouch.add(this, &SozaiShopScene::onTouchBuyKmoneyButton);
  view_->btnAdVideo->sigTouch.add(this, &SozaiShopScene::onTouchAdVideoButton);
  // A flight the player starts locks the screen until it lands. The flight after a draw comes
  // through showDrawn instead, without this signal, because buy has locked the screen already.
  view_->lineup->sigMove.add(this, [this](const Future<>& flight) {
    beginShow();
    flight.then(this, &SozaiShopScene::endShow);
  });
  view_->closeBtn->sigTouch.add(this, [] { TransitSceneUtil::transitShopTopScene(); });
  view_->btnCalender->sigTouch.add(this,
                                   [] { Director::pushScene(classOf<SozaiShopScheduleScene>()); });
  view_->btnHelp->sigTouch.add(this, [this] { make<ShowSozaiShopHelpTask>(this)->start(); });
  view_->btnAddKMoney->sigTouch.add(this, [this] {
    resumeMusicOnReturn(*this);
    TransitSceneUtil::transitVipshopScene(/*withoutClearStack=*/false, /*buyKmoney=*/true);
  });
}

// Runs again whenever the scene becomes active, since the amounts can change elsewhere, for
// example in the shop that the K-money button leads to. The video button is included because its
// free draw can be used up or become available.
void SozaiShopScene::refreshAmount() {
  view_->ctfTolmi->setValue(UserData::viewer()->tolmi);
  view_->ctfKmoney->setValue(UserData::viewer()->kmoney);
  view_->btnAdVideo->setVisible(SozaiShopUtil::enableWatchVideo());
}

void SozaiShopScene::refreshPrices() {
  tolmiPrice_->show($botta().currentTolmiPrice());
  view_->tfKmoneyPrice->setText(QString("%1Kマネー").arg($botta().currentKmoneyPrice()));
  view_->tfDailyLimitBuyKmoney->setText(
      QString("今日の残り: %1回").arg($botta().kmoneyRemainingCount()));
}

// Calls itself four times a second. Once the day is over the display stays at zero, but the news
// waits until no draw, touch lock or loading icon is in the way. Announcing it ends the loop, so
// the dialog comes up once.
void SozaiShopScene::countDown() {
  qint64 rest = DateUtil::getTimeUntil(nextShopRefreshDate_);
  view_->tfRestTime->setText("あと" +
                             DisplayStringUtil::hourAndMinAndSec(std::max<qint64>(rest, 0)));
  bool isFree = !buying_ && TouchManager::enableTouchArea() && !LoadingIconWithDark::isShowing();
  if (rest < 0 && isFree) return announceNewDay();
  delay(this, 0.25, &SozaiShopScene::countDown);
}

void SozaiShopScene::announceNewDay() {
  TamveloDialog::showAlert("", "今日のそざいが入れ替わったので再読み込みします。").then(this, [] {
    TransitSceneUtil::transitSozaiShopScene();
  });
}

// Not a mere question: with a full material store it also opens the prompt to tidy up. While a
// draw is under way it refuses silently.
bool SozaiShopScene::mayDraw() {
  if (buying_) return false;
  if (!UserData::viewer()->isMaterialNumFull()) return true;
  MaterialCapacity::askToTidy(this);
  return false;
}

void SozaiShopScene::onTouchBuyTolmiButton() {
  if (!mayDraw()) return;
  // Checked here to spare a request that would be refused. The service can still answer NO_TOLMI,
  // which drawErrorMessage covers.
  if (UserData::viewer()->tolmi < $botta().currentTolmiPrice()) {
    TamveloDialog::showAlert("所持Ｔ不足", "所持Ｔが不足しています。");
    return;
  }
  buy(send(BuyMethod::Tolmi));
}

void SozaiShopScene::onTouchBuyKmoneyButton() {
  if (!mayDraw()) return;
  int price = $botta().currentKmoneyPrice();
  if (UserData::viewer()->kmoney < price) {
    TamveloDialog::showAlert("所持Kマネー不足", "所持Kマネーが不足しています。");
  } else if ($botta().kmoneyRemainingCount() <= 0) {
    TamveloDialog::showAlert(
        "1日の購入上限オーバー",
        QString("今日はもうKマネーで購入できません。\nKマネーでの購入回数は1日%1回まです。")
            .arg(BottaShopService::DAILY_LIMIT_BUY_KMONEY));
  } else {
    TamveloDialog::showQuestionDialog(
        "確認", QString("%1Kマネーを使って、そざいクジを引きますか？").arg(price))
        .then(this, [this](bool yes) {
          // Nothing is sent before the player agrees, and buying_ stays false while the question
          // is open.
          if (yes) buy(send(BuyMethod::Kmoney));
        });
  }
}

void SozaiShopScene::onTouchAdVideoButton() {
  if (!mayDraw()) return;
  // Set before the video starts, not just in buy, so that neither another draw nor the reload for
  // a new day can come between the video and its reward.
  setBuying(true);
  AdVideoUtil::playIncentiveAd(/*allowFail=*/false, /*allowNoFill=*/false)
      .then(this, [this](const PlayResult& result) {
        if (!result.rewarded) {
          // The buttons stay locked until the ad is closed, so the message appears when the player
          // is back on this screen.
          result.onCloseAd.then(this, [this] {
            Toast::show("動画広告の視聴に失敗しました。", 3);
            setBuying(false);
          });
          return;
        }
        Analytics::logAdReward("BOTTAKURI");
        // The capture is evaluated as soon as the reward is granted, so the request goes out
        // without waiting for the ad to close. Only the animation waits, and it starts 0.1 seconds
        // after closing.
        result.onCloseAd.then(this, [this, call = send(BuyMethod::AdVideo)] {
          delay(this, 0.1, [this, call] { buy(call); });
        });
      });
}

// The lineup goes along as the player has arranged it, including what he has put into the dust box
// since the last draw.
Future<SozaiShopScene::Draw> SozaiShopScene::send(BuyMethod method) {
  return $botta().buy(view_->lineup->items(), method);
}

// Takes a call that is already under way, so animation and request overlap. The caller must not
// have called beginShow itself: one endShow, in afterBuy's finish or in onBuyFailed, answers the
// one here.
void SozaiShopScene::buy(const Future<Draw>& call) {
  setBuying(true);
  beginShow();
  view_->lineup->hideDustboxFukidashi();
  // Has to follow beginShow, which turns the host to the front and would override this pose.
  letHost("stop_right");
  view_->box->shootUp(view_->lineup->items())
      .chain(this,
             [call] {
               // A reply that arrived during the animation is used at once; only a slower one
               // brings up the waiting display.
               return call.core()->isCompleted() ? call
                                                 : BusyWait::during(call, ShopHelper::BusySeconds);
             })
      .then(this, &SozaiShopScene::afterBuy, &SozaiShopScene::onBuyFailed);
}

void SozaiShopScene::afterBuy(const Draw& draw) {
  // The new lineup goes in first, because drawnMaterial approves the material against it and
  // showDrawn then searches the lineup's own copy of that reference.
  view_->lineup->setItems(draw.shop);
  host_->bottaItems = draw.shop;
  refreshAmount();
  GlobalTab::instance().refreshBalloon();

  // The prices are left for the end: refreshing them earlier would put the new tolmi price on the
  // button at once and leave the counter nothing to run up.
  auto finish = [this] {
    refreshPrices();
    setBuying(false);
    endShow();
  };
  Ref<ItemInfo> material = drawnMaterial(draw);
  // The draw itself has succeeded even if its material can't be shown, so the screen is unlocked
  // as usual, without the error dialog and reload.
  if (!material) return finish();
  letHost("bikkuri");
  GetItemWindow::show(Director::topLayerSprite(), material, 1, {.outDelay = 0})
      .chain(this,
             [this, material] {
               // Counter and card move together once the item window is done, and the slower one
               // decides when touches return. For a price going from 300 to 500, the counter reads
               // 400 at a share of one half.
               return Futures::parallel(tolmiPrice_->start($botta().currentTolmiPrice()),
                                        view_->lineup->showDrawn(material->id));
             })
      .then(this, finish);
}

void SozaiShopScene::onBuyFailed(const Error& error) {
  setBuying(false);
  endShow();
  // The next draw may have another price, which follows from the player's record.
  TamveloDialog::showAlert("エラー", drawErrorMessage(error)).then(this, [] {
    TransitSceneUtil::transitSozaiShopScene();
  });
}

void SozaiShopScene::setBuying(bool buying) {
  buying_ = buying;
  for (TmButton* button :
       {view_->btnBuyTolmi.get(), view_->btnBuyKmoney.get(), view_->btnAdVideo.get()}) {
    // Full brightness keeps the locked buttons from darkening during each draw.
    button->disabledBrightness = 1;
    button->setEnabled(!buying);
  }
}

void SozaiShopScene::initializeHost() {
  Ref<Chara> chara;
  // Without a loader chara stays null and is passed on as such; the speech bubble and its text are
  // set up all the same.
  if (charaLoader_) {
    chara = view_->hostPlace->addChild(make<Chara>(charaLoader_, /*notPomul=*/true));
    chara->autoScale = false;
    $(chara).scale(2.1);
  }
  host_ = keep(make<NisekurageManipulator>(view_->fukidashi.ref(), view_->tfSerifu.ref(), chara,
                                           firstItems_));
  addActor(host_);
  isHostSilent() ? host_->action("silenting") : host_->start(0.8);

  // The box is ticked before the handler is attached, so showing the stored setting can't run
  // setSilence, which would save it again and restart or stop the host.
  view_->checkSilence->setChecked(isHostSilent());
  view_->checkSilence->sigChange.add(this, &SozaiShopScene::setSilence);
  view_->box->sigSuspense.add(this, [this] { letHost("inoru"); });
}

// The setting is stored before the host reacts, since letHost and endShow consult it. On silence
// he gets his last action directly, because letHost would already swallow it.
void SozaiShopScene::setSilence(bool silence) {
  ClientConfig::instance().niseKurageSilence = silence;
  ClientConfig::instance().save();
  if (!silence) return host_->start();
  host_->action("silent");
  host_->stop();
}

void SozaiShopScene::letHost(const QString& action) {
  if (!isHostSilent()) host_->action(action);
}

// Every call needs an endShow on each path that follows, failures included, or the scene stays
// untouchable. The host's own routine stops first, then he takes the resting pose.
void SozaiShopScene::beginShow() {
  TouchGuard::of(this).enableTouchArea(false);
  host_->stop();
  letHost("stop_front");
}

void SozaiShopScene::endShow() {
  TouchGuard::of(this).release();
  // A host silenced by the player must not start talking again just because an animation is over.
  if (!isHostSilent()) host_->start(1.5);
}
