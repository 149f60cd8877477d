/*
 * Times the sorts of 20,000 items and the turning of pages in the equipment picker. fillWardrobe()
 * swaps the master catalogue for clothes and their recipes and gives them to the viewer, and
 * wardrobeFrom() lists one of the two kinds by its first id. Both need a running HomeGame, whose
 * catalogue lends the names of the pictures. slowestSort() gives the largest of the medians of its
 * sorts, turnPage() the median of 21 turns.
 */
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <algorithm>
#include <random>

#include "HomeGame.h"
#include "Measures.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfo.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "platform/time/Clock.h"
#include "scenes/select/SelectItemScene.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/util/DisplayObjectContainerUtil.h"

namespace {

constexpr int GridItems = 20'000, FirstClothes = 100'000, FirstRecipe = 200'000;

/// Puts clothes in the catalogue's place, which look like those that it had, and a recipe for each.
/// The player has them all.
void fillWardrobe() {
  // Has to be fetched before Master::set() below replaces the catalogue. It mustn't be empty,
  // since i % looks.size() divides by its size.
  auto looks = Master::itemInfoManager()->findItemInfoByType<ItemInfoClothes>();
  QJsonObject entries;
  for (int i = 0; i < GridItems; ++i) {
    // 7919 has no factor in common with 20,000, so scattered takes each value from 0 to 19,999
    // once, out of order: i = 3 gives 23,757 % 20,000 = 3,757. The largest product, about 158
    // million, fits an int.
    int id = FirstClothes + i, scattered = i * 7919 % GridItems;
    entries[QString::number(id)] =
        QJsonObject{{"id", id},
                    {"type", "ItemInfoClothes"},
                    {"swfName", looks[i % looks.size()]->swfName},
                    {"needLv", scattered % 50},
                    {"unlockShopLevel", scattered % 40},
                    {"rare", scattered % 3},
                    {"releaseDate", 1.5e12 + scattered * 1e7},
                    {"paramMap", QJsonObject{{QString::number(i % 3), scattered % 90}}}};
    entries[QString::number(FirstRecipe + i)] =
        QJsonObject{{"id", FirstRecipe + i},
                    {"type", "ItemInfoRecipe"},
                    {"makeItemId", id},
                    {"needMin", scattered % 600},
                    {"unlockLevel", scattered % 60},
                    {"needItems", QJsonArray{QJsonArray{FirstClothes + i % 300, 3},
                                             QJsonArray{FirstClothes + scattered % 300, 7}}}};
    for (int owned : {id, FirstRecipe + i}) {
      Ref<Item> item = UserData::viewer()->getOrCreateItem(owned);
      // From 1 to 9, never 0, so that the player really has each of them.
      item->num = 1 + scattered % 9;
      item->getDate = Json::read<QDateTime>(QJsonValue(1.6e12 + scattered * 6e5));
    }
  }
  QJsonObject table{{"version", 1},
                    {"paramNames", QJsonArray{"クール", "キュート", "和風"}},
                    {"itemInfoMap", entries}};
  Master::set(*ItemInfoManager::parse(QJsonDocument(table).toJson()));
}

ValueList wardrobeFrom(int firstId) {
  ValueList items;
  for (int i = 0; i < GridItems; ++i) {
    items.emplace_back(UserData::viewer()->getOrCreateItem(firstId + i));
  }
  return items;
}

/// The slowest of the sorts, each of a list in no order.
double slowestSort() {
  HomeGame game;
  fillWardrobe();
  auto event = make<PartyEventInfo>();
  // One of the paramNames that fillWardrobe() puts in the catalogue.
  event->param = "クール";
  Sort::List ofItems = Sort::getPartyEventItemSceneSorts(event);
  ofItems.insert(ofItems.end(), {Sort::ITM_ID_DESCENT, Sort::RANK_DESCENT, Sort::HAS_NUM_DESCENT,
                                 Sort::LEVEL_DESCENT, Sort::GOT_NEW, Sort::RARERITY_DESCENT});
  Sort::List ofRecipes{Sort::RELASE_DATE_DESCENT, Sort::INFO_LEVEL_DESCENT, Sort::NEED_MIN_DESCENT,
                       Sort::ATELIER_LEVEL_DESCENT, Sort::COLLECT_SCORE_ASCENT};
  double slowest = 0;
  for (const auto& [sorts, firstId] :
       {std::pair(ofItems, FirstClothes), {ofRecipes, FirstRecipe}}) {
    ValueList items = wardrobeFrom(firstId);
    // The fixed seed gives the same disorder in every run, so figures can be compared.
    std::ranges::shuffle(items, std::mt19937(1));
    for (const Ref<Sort>& sort : sorts) {
      std::vector<double> times;
      for (int round = 0; round < 11; ++round) {
        // Each round sorts a fresh copy; the list of the round before would already be in order.
        ValueList sorted = items;
        // Emptied so that no round profits from the scores of the one before.
        SortFunctions::partyItemReccomendScore.clear();
        double before = processorMs();
        if (!sort->doSort(sorted, /*byReleaseDate=*/true)) std::abort();
        times.push_back(processorMs() - before);
      }
      std::ranges::sort(times);
      // The sixth of eleven sorted times is the median, which a single disturbed round doesn't
      // move.
      slowest = std::max(slowest, times[times.size() / 2]);
    }
  }
  return slowest;
}

enum class Turn {
  ToNewPage,    // five pages a second
  WithoutRest,  // the same with no frame in between, so that nothing is made ready ahead
  ToKnownPage,  // its pictures are in the picker's pool
};

/// The processor's time from the arrow until the next page of the equipment picker is drawn with
/// its pictures, which are on the device.
double turnPage(Turn turn) {
  constexpr int Pages = 21;
  HomeGame game;
  game.goHome();
  // An empty scene takes the home's place, so that the home's own work isn't measured along with
  // the picker.
  Director::replaceScene(make<Scene>());
  game.frame();
  fillWardrobe();
  auto picker = make<SelectItemScene>();
  Director::pushScene(picker);
  game.driver.settle();
  picker->changeItems(wardrobeFrom(FirstClothes));
  auto arrow = game.driver.get<TmButton>("cursorRight");
  for (int page = 0; page <= Pages; ++page) {  // fetches the pictures
    game.driver.run(0.2);
    game.frame();
    arrow->sigTouch.dispatch(arrow.get());
  }
  // Known pages begin again at 0, where the loop above has just been. The others begin at 42,
  // beyond its 22 turns.
  picker->changeItems(picker->datas(), turn == Turn::ToKnownPage ? 0 : 2 * Pages);
  std::vector<double> times;
  for (int page = 0; page < Pages; ++page) {
    // Without this rest the turns follow each other directly, and the picker has no frame in which
    // to prepare the next page.
    if (turn != Turn::WithoutRest) {
      game.driver.run(0.2);
      game.frame();
    }
    double before = processorMs();
    arrow->sigTouch.dispatch(arrow.get());
    // Handles what is due now without moving the clock on, so the pictures get no extra game time
    // to arrive.
    Clock::runUntil(Clock::now());
    GameWindow::current()->present();
    times.push_back(processorMs() - before);
    auto icons = DisplayObjectContainerUtil::getAllChildrenRecursive<LoaderWrapper>(*picker);
    auto shown = std::ranges::count_if(icons, [](const auto& icon) { return icon->isComplete(); });
    // A page that lacks pictures would be drawn too quickly and give a false figure. The check
    // comes after the time is taken, so it costs nothing there.
    if (shown < SelectItemScene::BUTTON_NUM) std::abort();
  }
  std::ranges::sort(times);
  return times[times.size() / 2];
}

}  // namespace

static AddMeasure gridSort("grid.sort", slowestSort);
static AddMeasure gridPage("grid.page", [] { return turnPage(Turn::ToNewPage); });
static AddMeasure gridPageCold("grid.pageCold", [] { return turnPage(Turn::WithoutRest); });
static AddMeasure gridPageAgain("grid.pageAgain", [] { return turnPage(Turn::ToKnownPage); });
