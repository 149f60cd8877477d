/*
 * Keeps the developer commands as pairs of a label and an action, and finds them by label. Helpers
 * build the actions, and two functions gather them: one for rows that the list shows, one for
 * commands reached through run() alone. The row of a listed action stores just its text and goes
 * through run() as well, so both ways do the same. Calls that take time go to a waiting helper,
 * and what follows them stands in then() or chain().
 */
#include "scenes/development/DebugScene.h"

#include "async/Futures.h"
#include "helper/ad/AdInterstitialManager.h"
#include "helper/item/EventUtil.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/system/ReinitializeHelper.h"
#include "helper/system/ReviewHelper.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "platform/base/App.h"
#include "platform/files/Files.h"
#include "scenes/development/InTurn.h"
#include "scenes/development/ads/SetupTestAdScene.h"
#include "scenes/development/cheats/DebugTimeHelper.h"
#include "scenes/development/cheats/DebugUtil.h"
#include "scenes/development/items/DebugItemScene.h"
#include "scenes/development/items/ItemCheckList.h"
#include "scenes/development/items/ItemImageCreator.h"
#include "scenes/development/items/SeriesExport.h"
#include "scenes/development/party/PrepareTestPlayingPartyScene.h"
#include "scenes/development/scripts/DebugScript.h"
#include "scenes/development/scripts/ScriptChoiceScene.h"
#include "scenes/development/viewers/SelectWorkAnimeScene.h"
#include "scenes/development/viewers/WatchOnsenPoseScene.h"
#include "scenes/etc/names/InputNameScene.h"
#include "script/ReserveScripts.h"
#include "service/CacheService.h"
#include "service/DebugService.h"
#include "service/Services.h"
#include "service/analytics/Analytics.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/native/NativeUi.h"

namespace {

using Action = std::function<void()>;
using Actions = std::vector<std::pair<QString, Action>>;

void tell(const QString& message) {
  TamveloDialog::showAlert("", message);
}

template <class Next>
void pushTool() {
  Director::pushScene(make<Next>());
}

void showAppOpenAdNextTime() {
  Toast::show("次回起動時広告を表示します", 10);
  ClientConfig::instance().debugForceUpdateAppOpenAdExpire();
}

void checkPartyScript() {
  if (!Master::partyManager()->getCurrentEventInfo()) {
    return tell("現在はパーティーイベントが開催されていません。");
  }
  PrepareTestPlayingPartyScene::open();
}

void addFriendPoints() {
  BusyWait::during($debug().addFriendPoint(100))
      .then(
          app(),
          [] {
            // The local record follows only when the call has succeeded. The same 100 stands in
            // the call, here and in the toast, so change them together.
            UserData::viewer()->friendPoint += 100;
            Toast::show("100友情ポイントを追加！", 6);
          },
          [](const Error& error) { Toast::show("error " + error.toString(), 10); });
}

// Makes an action that can tell its outcome in different ways: the listed row passes a toast, the
// unlisted one a dialog. `say` is a plain function pointer, so a lambda given here can't capture
// anything.
Action fillTalkPoints(void (*say)(const QString&)) {
  return [say] {
    HandleFutureUtil::syncNormal($debug().setTalkPoint(100)).then(app(), [say] {
      say("はなせる回数を100回にしました");
    });
  };
}

// The label is copied into the action, since the export may end after the list of actions is gone.
Action exportPictures(const QString& label, bool diff) {
  return [=] {
    HandleFutureUtil::syncNoTimeout(ItemImageCreator::createAndSavePng(diff), false)
        .then(app(), [label] { tell(label + "が完了しました"); });
  };
}

void exportSeries() {
  File file = Files::documents("series_and_filenames.csv");
  Result<> written = file.write(SeriesExport::csv().toUtf8());
  // A failed write shows the error and ends here, so the success dialog can't follow it.
  if (!written) return void(DisplayErrorUtil::show(written.error()));
  TamveloDialog::showAlert("書き出し完了", file.path() + "に書き出しました。");
}

// Wraps an action in a yes/no question; on no, nothing happens.
Action afterAsking(const QString& question, void (*action)()) {
  return [=] {
    NativeUi::showQuestionDialog("", question).then(app(), [action](bool yes) {
      if (yes) action();
    });
  };
}

void resetForTestPlay() {
  HandleFutureUtil::syncNoTimeout(DebugUtil::initializeForTestPlay()).then(app(), [] {
    ReinitializeHelper::restart();
    Toast::show("初期化が完了しました", 6);
  });
}

// Adds the held count with a minus sign: with 3 held, addItem gets -3, to leave none. Success and
// failure each show a toast with the recipe's name.
Future<> discardCoinRecipe(const Ref<ItemInfoRecipe>& recipe) {
  return $debug()
      .addItem(recipe->id, -ItemInfoUtil::getHaveItemNum(*recipe))
      .withoutValue()
      .then(
          app(), [recipe] { Toast::show(recipe->name + "のレシピを破棄完了", 5); },
          [recipe] { Toast::show(recipe->name + "のレシピの破棄に失敗しました", 5); });
}

// Clears the certificates first, then hands the current event's coin recipes to inTurn(). The
// recipes are looked up in the callback, after the first call has ended.
Future<> discardEventCerts() {
  return $debug()
      .clearCerts(EventUtil::getAchivedEventCertIds())
      .chain(app(),
             [] {
               Toast::show("賞状を破棄完了", 5);
               return inTurn(EventUtil::getCurrentEventCharaCoinRecipes(), &discardCoinRecipe);
             })
      .chain(app(), [] { Toast::show("完了しました", 8); });
}

void discardEventItems() {
  // `isThrough` decides whether to go on: on false the chain ends as a success, and the
  // certificates stay.
  HandleFutureUtil::syncNoTimeout(
      DebugUtil::decCurrentEventItemsAndRecipes().chain(app(), [](bool isThrough) {
        if (!isThrough) return Futures::success();  // the batch has said so
        Toast::show("アイテムレシピを破棄完了", 5);
        return discardEventCerts();
      }));
}

void checkCombinations(int quarter) {
  HandleFutureUtil::syncNormal(ItemCheckList::load())
      .then(app(), [quarter](const ItemCheckList& list) {
        // Multiplying before dividing spreads the remainder and loses no entry: a count of 10
        // gives the bounds 0, 2, 5, 7 and 10, where 10 / 4 * quarter would end at 8.
        int count = list.length();
        Director::pushScene(make<DebugItemScene>(
            list.getSceneData((quarter - 1) * count / 4, quarter * count / 4)));
      });
}

// Builds the rows in the order in which the list shows them. A null action marks a label that
// shows but does nothing.
Actions listedActions() {
  Actions all{
      {"次回起動時広告", showAppOpenAdNextTime},
      {"広告テスト", [] { Director::replaceScene(make<SetupTestAdScene>()); }},
      {"onsenポーズ確認", [] { Director::replaceScene(make<WatchOnsenPoseScene>()); }},
      {"パーティースクリプト確認", checkPartyScript},
      {"パーティー結果確認", nullptr},
      {"スクリプト確認", pushTool<ScriptChoiceScene>},
      {"友情ポイント+100", addFriendPoints},
      {"会話時間増やす", fillTalkPoints([](const QString& text) { Toast::show(text, 2); })},
  };
  // The row captures its number by value: for 15 it calls addDate(0, 15), and in the loop below 3
  // becomes addDate(3, 0).
  for (int minutes : {5, 10, 15, 30}) {
    all.emplace_back(QString::number(minutes) + "分を進める",
                     [=] { DebugTimeHelper::addDate(0, minutes); });
  }
  for (int hours = 1; hours <= 10; ++hours) {
    all.emplace_back(QString::number(hours) + "時間を進める",
                     [=] { DebugTimeHelper::addDate(hours, 0); });
  }
  Actions rest{
      {"インタースティシャル表示", [] { AdInterstitialManager::show(true); }},
      {"Admobインタースティシャル表示", nullptr},
      {"全素材を捨てる", nullptr},
      {"アイテム画像書き出し(差分)", exportPictures("アイテム画像書き出し(差分)", true)},
      {"アイテム画像書き出し(ALL)", exportPictures("アイテム画像書き出し(ALL)", false)},
      {"シリーズ名とファイル名書き出し", exportSeries},
      {"レビュー", [] { ReviewHelper::induceReview(); }},
      {"テストプレイ初期化", afterAsking("テストプレイ用の初期化をしますか？", resetForTestPlay)},
      {"イベントアイテム未所持にする",
       afterAsking("イベントアイテムとそのレシピを破棄しますか？", discardEventItems)},
  };
  all.insert(all.end(), rest.begin(), rest.end());
  // Goes to the top of the list. With neither flag set, run() doesn't know this text either, since
  // it searches the same list.
  if (DebugConfig::isDevelopment || DebugConfig::isAdjustDecoItemPosition) {
    all.emplace(all.begin(), "24時間を進める", [] { DebugTimeHelper::addDate(24, 0); });
  }
  return all;
}

Actions unlistedActions() {
  Actions all{
      {"チュートリアル完了",
       [] {
         HandleFutureUtil::syncNormal(DebugUtil::completeTutorial()).then(app(), [] {
           tell("初期化完了！");
         });
       }},
      {"パフォーマンスチェック",
       [] {
         ReserveScripts::push(DebugScript::perfomanceCheck());
         TransitSceneUtil::transitHome();
       }},
      {"はなせる回数を100回にする", fillTalkPoints(tell)},
      {"リソースのキャッシュクリア",
       [] {
         $cache().deleteCaches();
         tell("キャッシュをクリアしました");
       }},
      {"バイトアニメ確認", pushTool<SelectWorkAnimeScene>},
      {"ぽむる名", pushTool<InputPomulNameScene>},
      {"ユーザー名", pushTool<InputUserNameScene>},
  };
  for (int quarter = 1; quarter <= 4; ++quarter) {
    all.emplace_back("組み合わせチェック" + QString::number(quarter),
                     [=] { checkCombinations(quarter); });
  }
  return all;
}

}  // namespace

// Builds both lists anew and runs the first match that has an action, listed ones first. A label
// used twice would therefore hide the later action.
void DebugScene::run(const QString& text) {
  for (const Actions& actions : {listedActions(), unlistedActions()}) {
    for (const auto& [label, action] : actions) {
      if (label == text && action) return action();
    }
  }
}

void DebugScene::initialize() {
  DevelopmentListScene::initialize();
  addDebugBar();
}

void DebugScene::fillLists() {
  Rows rows;
  for (const auto& listed : listedActions()) {
    rows.push_back({listed.first, [this, text = listed.first] {
                      // Comes before run(), since the action may replace this scene.
                      rebuildOnReturn();
                      run(text);
                    }});
  }
  // These rows only log a reward, and run() doesn't find them, as they are added here and not in
  // listedActions().
  for (QString reward :
       {"SHOP_FREE_TOLMI", "BOTTAKURI", "FREE_TRAVEL", "GIFT_SHUFFLE", "PETIT_FRIEND_BADGE",
        "WORK_TOLMI", "KURAGE_KMONEY", "HIDE_BANNER", "FREE_RECOVERY"}) {
    rows.push_back({"Analytics:" + reward, [reward] { Analytics::logAdReward(reward); }});
  }
  fill(0, std::move(rows));
}
