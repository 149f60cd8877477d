#pragma once

#include <QStringList>

#include "async/Future.h"

/// Short cuts that put the player's record into a wanted state, so that one needn't play up to a
/// feature. Few have a row in the console: call the others from wherever you are working. Their
/// calls go strictly one after another, and each step says in a toast what it has done.
class DebugUtil {
 public:
  DebugUtil() = delete;

  // Care, by the ordinary calls. Each does nothing when there is no need.
  static Future<> eatIfHungry();
  static Future<> bathIfDirty();
  static Future<> strokeIfEnable();
  static Future<> genkiWaterIfTired();

  // What a round of stroking and a friend's present might bring.
  static Future<> addTolmiLikeNadebonus();
  static Future<> addItemLikePresent();

  static Future<> completeTutorial();
  static Future<> completeAtelierTutorial();
  /// No common materials, 500 miles, 2000 friendship points, 99 waters, and a year without ads.
  static Future<> initializeForTestPlay();

  // One item by its exact name. A name that the catalogue lacks fails, but for `decItem`.
  static Future<> addItem(const QString& name, int num, bool allowRecipe = false,
                          bool allowVipShop = true);
  static Future<> decItem(const QString& name, bool isRecipe = false);  // all that he has
  static Future<> removeRecipe(const QString& name);

  /// Never fails: it stops at the first name that does, says so, and brings false.
  using Batch = Future<bool>;
  using Amounts = std::vector<std::pair<QString, int>>;
  static Batch addItems(const Amounts& records);
  static Batch addItemNames(const QStringList& names);  // one of each that he lacks
  static Batch decItems(const QStringList& names);      // and their recipes
  static Batch removeRecipes(const QStringList& names);
  static Batch decCurrentEventItemsAndRecipes();
  /// What it takes to make them; a name counts as often as it stands there.
  static Batch addMaterialsForMakeItem(const QStringList& names);

  // Levels, by playing the game's own actions. A failed call ends the run and is shown.
  static Future<> shopBuyAndCompleteRank(int rank);
  static Future<> changeShopLevel(int level);
  static Future<> shopBuyAndLevelup(int level);
  static Future<> travelAndMakeAndLevelup(int atelierLevel);

  static void showScreenSize();
  /// The fonts of this device, page by page.
  static void dumpAllFontNames();
  /// Traces the clothes whose bath pose isn't where it belongs.
  static Future<> checkAllOnsenPose();
  /// Copies a job and its certificates to the clipboard, as HTML.
  static void showWorkInfoAndCert(int workId);

  // The materials that an event or a level of the atelier needs.
  static Batch addItemsForNewYear2019();
  static Batch addItemsForShogatsu2020();
  static Batch addItemsForRevivalUminoIe();
  static Batch addItemsForAniv5th();
  static Batch addItemsForAniv19th();
  static Batch addItemsForAtelierLevel19_and_20();
  static Batch addItemsForRank51();

  // These take an event's things away again.
  static Batch removeItemsForIceCreamParadise();
  static Batch removeForIceCreamParadise();
  static Batch decHW2016Items();
  static Batch decXmas2017Items();
  static Batch decHW2019Items();
  static Batch decCollabItems();
  static Batch decVt2017Items();
  static Batch decPanFest();
  static Batch decHanamiOnsenItems();
  static Batch decDollCollections2();
  static Batch decHokkaidoR();
  static Batch decHalloween2018R();
  static Batch decVt2016R();
  static Batch decDolls2024();
  static Batch decHw2020Items();
  static Batch decChuchu();
};
