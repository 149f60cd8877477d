/*
 * Lists the entries of the clothes test folder under a row that builds the list anew; a tap opens
 * one in WatchClothesScene.
 */
#include "scenes/development/viewers/TestClothesListScene.h"

#include "platform/files/AssetFolder.h"
#include "scenes/development/viewers/WatchClothesScene.h"
#include "zel/core/Director.h"

void TestClothesListScene::fillLists() {
  const QString folder = "test_clothes/";
  Rows rows;
  for (const AssetFolder::Entry& entry : AssetFolder::list(folder)) {
    // Folders get a row too. Their label ends in a slash, by which WatchClothesScene refuses them.
    rows.push_back({entry.label(), [this, file = QString(folder + entry.label())] {
                      rebuildOnReturn();
                      Director::pushScene(make<WatchClothesScene>(file));
                    }});
  }
  fill(0, framed({"更新", [] { Director::replaceScene(make<TestClothesListScene>()); }}, rows));
}
