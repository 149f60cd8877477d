#include <algorithm>

#include "Measures.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/window/GameWindow.h"
#include "quorbi/model/QuorbiApplication.h"
#include "quorbi/model/Setting.h"
#include "service/MasterService.h"
#include "service/Services.h"
#include "support/StandIn.h"
#include "ui/item/ItemIconButton.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class GridRoot : public ZelRootSprite {
  void start() override { Director::run(make<Scene>()); }
};

/// The processor's time from asking for 15 cells until they are drawn with their pictures, which
/// are on the device but were never shown. They are clothes, whose icons are the largest.
double iconsPage() {
  Driver driver;
  StandIn server;
  auto root = Stage::get().addChild(make<GridRoot>());
  Services::init({.id = "Tamvelo", .defaultApplication = make<QuorbiApplication>()});
  $master().syncMaster();
  auto clothes = [] { return Master::itemInfoManager()->findItemInfoByType<ItemInfoClothes>(); };
  // The cells use infos[1] to infos[15], so at least 16 clothes are needed.
  if (!driver.until([&] { return clothes().size() > 15; })) std::abort();
  auto infos = clothes();
  std::vector<double> times;
  for (int round = 0; round < 21; ++round) {
    // Draws what is still outstanding, so that it doesn't fall into the measured time.
    GameWindow::current()->present();
    double before = processorMs();
    auto page = make<Container>();
    int loaded = 0;
    for (int i = 0; i < 15; ++i) {
      auto cell = page->addChild(ItemIconButton::create(Item::create(infos[i + 1]->id, i)));
      cell->setPosition(100 + 130 * (i % 5), 100 + 130 * (i / 5));
      cell->icon()->sigCompleteLoad.add(page.get(), [&] { ++loaded; });
    }
    Director::runningScene()->addChild(page);
    if (round == 0) driver.until([&] { return loaded == 15; });  // from the server
    // From the second round on there is no waiting: the pictures must be complete with what is due
    // now, or the check below aborts.
    Clock::runUntil(Clock::now());
    if (loaded < 15) std::abort();
    GameWindow::current()->present();
    if (round > 0) times.push_back(processorMs() - before);
    page->removeFromParent();
    page->dispose();
    driver.run(0.1);
  }
  Stage::get().removeChild(root);
  std::ranges::sort(times);
  // Twenty rounds count, and this takes the upper of the two middle times.
  return times[times.size() / 2];
}

}  // namespace

static AddMeasure page("icons.page", iconsPage);
