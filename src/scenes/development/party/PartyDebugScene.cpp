/*
 * A list of debug actions about parties, where a tap calls the party or debug service or writes to
 * the console. Short actions stand in the rows themselves, and longer ones are the functions above
 * the scene's methods. Most results are seen only in the console, while adding guest cards reports
 * by toast.
 */
#include "scenes/development/party/PartyDebugScene.h"

#include "async/Futures.h"
#include "helper/party/PartyHelper.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/ItemInfoGuestCard.h"
#include "model/player/FlagId.h"
#include "platform/base/App.h"
#include "scenes/development/InTurn.h"
#include "service/DebugService.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/toast/Toast.h"
#include "zel/core/Console.h"

namespace {

void traceChanges(const Ref<PartyResult>& result) {
  // A result may come without changed values, and then nothing is logged.
  if (result->changeValues) Console::log(result->changeValues->toString());
}

void addMoneyAndFriendship() {
  // The friend points are asked for only after the money call has succeeded, so a failure there
  // leaves both out.
  $debug().addKmoney(1000).then(app(), [] { $debug().addFriendPoint(1000); });
}

void completeFirstLevelUpTalk() {
  Console::log(UserData::viewer()->id);
  // The list is dumped in full, but only its first entry is completed: with 3 and 5 waiting, one
  // tap completes 3. An empty list completes nothing.
  std::vector<int> levels = $party().getLevelUpTalkScripts(0);
  Console::dumpArray(ValueList(levels.begin(), levels.end()));
  if (!levels.empty()) $party().completeLevelUpTalk(0, levels.front());
}

void addGuestCards() {
  // The toast appears as the card's turn comes, before the item has been added.
  auto add = [](const Ref<ItemInfoGuestCard>& card) {
    Toast::show(card->name + "を追加します", 2);
    return $debug().addItem(card->id, 1).withoutValue();
  };
  // The cards are added one after another. The second handler is for a failure on the way; cards
  // added before it are not taken back.
  inTurn(Master::itemInfoManager()->findItemInfoByType<ItemInfoGuestCard>(), add)
      .then(
          app(), [] { Toast::show("招待状の追加が完了しました", 3); },
          [] { Toast::show("招待状の追加を途中で中止しました", 3); });
}

void traceVisitedGuests() {
  for (const Ref<Guest>& guest : PartyHelper::currentEventData()->getAllEnableGuests()) {
    // Guests who never came are passed over, and so are those without guest info, whose name could
    // not be read below.
    if (guest->visitCount == 0 || !guest->guestInfo()) continue;
    Console::log(guest->guestInfo()->name +
                 QStringLiteral(" %1 %2").arg(guest->visitCount).arg(guest->level));
  }
}

}  // namespace

void PartyDebugScene::initialize() {
  DevelopmentListScene::initialize();
  addDebugBar();
  // The labels are plain text made when fillLists runs, so a changed state does not show until the
  // rows are built again.
  sigSceneDeactive.add(this, [this] { rebuildOnReturn(); });  // two labels tell a state
}

void PartyDebugScene::fillLists() {
  // For the simple party floor the flag is passed in negated, so "[true]" there means that the
  // flag is not set yet. The tutorial row passes its state as it is.
  auto state = [](bool is) { return QString(is ? "[true]" : "[false]"); };
  fill(0,
       {
           {"Maio再生"},
           {"Kマネーと友情ポイント追加", addMoneyAndFriendship},
           {"データ トレース", [] { $party().data()->dump(); }},
           {"製造可能なアイテム", [] { Master::findAvailableRecipe(); }},
           {"訪問可能なゲスト",
            [] {
              // Writes the names to the console; the screen itself does not change.
              for (const auto& guest : $party().getVisitableGuests())
                Console::log(guest->guestInfo()->name);
            }},
           {"パーティー終了", [] { $party().completeParty({0}, 1, 2).then(app(), &traceChanges); }},
           {"持ち帰り枠拡張",
            [] {
              // The slot is read inside the callback, so the logged size is the one after the call
              // succeeded.
              $party().expandGiftBagSize().then(
                  app(), [] { Console::log(QString::number($party().data()->slot->giftBagSize)); });
            }},
           {"清掃(Kマネー)", [] { $party().cleaningByKmoney(); }},
           {"清掃(トルミ)", [] { $party().cleaningByTolmi().then(app(), &traceChanges); }},
           {"スクリプトテスト", completeFirstLevelUpTalk},
           {"[DEBUG]パーティー終了時間にする", [] { $debug().leaveGuest(); }},
           {"[DEBUG]パーティー終了&清掃済みにする", [] { $debug().cleanRoom(); }},
           {"[DEBUG]データ 削除", [] { $debug().deletePartyData(); }},
           {"[DEBUG]イベントデータ 削除", [] { $debug().deletePartyEventData(); }},
           {"[DEBUG]ItemInfoGuestCard", addGuestCards},
           {state(!UserData::viewer()->flags.get(FlagId::GET_SIMPLE_PARTY_ITEM)) +
                "シンプルパーティー床付与",
            [] { $party().addTutorialItems(); }},
           {state($party().isInAddItemTutorial()) + "チュートリアルアイテム付与",
            [] { $party().addTutorialRecipeItems(); }},
           {"全ゲスト一覧",
            [] {
              for (const auto& guest : Master::partyManager()->guestInfoList) {
                // The list can have empty places, which are skipped.
                if (guest) Console::log(guest->name);
              }
            }},
           {"訪問したことのあるゲスト一覧", traceVisitedGuests},
       });
}
