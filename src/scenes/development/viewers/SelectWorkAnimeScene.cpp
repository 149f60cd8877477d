/*
 * Lists the job animations in two name forms and fetches the tapped one from the server. Only a
 * clip that has loaded within the time limit goes on to DebugWorkingScene, which plays it and
 * unloads it at the end.
 */
#include "scenes/development/viewers/SelectWorkAnimeScene.h"

#include "platform/base/App.h"
#include "platform/clip/Loader.h"
#include "scenes/development/viewers/DebugWorkingScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/FutureCreator.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/loader/ResourceUrl.h"
#include "zel/util/RandomUtil.h"

void SelectWorkAnimeScene::fillLists() {
  const QStringList jobs =
      QStringLiteral(
          "conbini_trial conbini conbini_pro icecream_shop_trial icecream_shop icecream_shop_pro "
          "pan_trial pan pan_pro flower flower_pro hikkoshi hikkoshi_pro post post_pro penki "
          "penki_pro maid maid_pro naisyoku conbini_kobito")
          .split(' ');
  Rows rows;
  // The 21 jobs are listed twice, first plain and then with "3_" in front: "pan" comes back later
  // as "3_pan".
  for (const char* together : {"", "3_"}) {
    for (const QString& job : jobs) {
      QString name = together + job;
      rows.push_back({name, [this, name] { fetch(name); }});
    }
  }
  fill(0, rows);
}

void SelectWorkAnimeScene::fetch(const QString& name) {
  // The random number after the question mark makes the address differ from earlier ones, so that
  // no cache answers with an old copy of the file.
  QString address = ResourceUrl::s3Url() + "/work_anime_test/" + name + ".svg?" +
                    QString::number(RandomUtil::generateInt(0, std::numeric_limits<int>::max()));
  Console::log(address);
  auto loader = make<Loader>();
  loader->load(address);
  auto failed = [](const Error& error) {
    TamveloDialog::showAlert("エラー", "ファイルの取得に失敗しました " + error.toString());
  };
  BusyWait::during(FutureCreator::loader(loader).within(20))
      .onError(app(), failed)
      .then(this, [this, loader] {
        rebuildOnReturn();
        Director::pushScene(make<DebugWorkingScene>(loader));
      });
}
