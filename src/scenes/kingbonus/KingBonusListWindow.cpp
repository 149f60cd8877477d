/*
 * Shows the tiers page by page, in a fixed set of rows that are filled anew at each turn. The
 * arrows call showPage with the neighbouring number, which wraps around at both ends, and showRow
 * marks what the player's points have reached.
 */
#include "scenes/kingbonus/KingBonusListWindow.h"

#include "helper/ad/AdBannerManager.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "scenes/kingbonus/DropLayer.h"
#include "scenes/kingbonus/KingBonusUtil.h"
#include "ui/list/PagePosition.h"

Future<> KingBonusListWindow::show(const Ref<Container>& container, double offsetX) {
  auto window = make<KingBonusListWindow>();
  KingBonusListWindow* list = window.get();
  list->showPage(0);
  list->btnLeft->sigTouch.add(list, [list] { list->showPage(list->page_ - 1); });
  list->btnRight->sigTouch.add(list, [list] { list->showPage(list->page_ + 1); });
  double top = 28 + AdBannerManager::instance().topBannerOverlapHeight();
  DropLayer::open(container, window, {.offsetX = offsetX, .fromY = -640, .restY = top})
      ->closeOn(*list->btnClose);
  return AnyFuture().withoutValue();
}

void KingBonusListWindow::showPage(int page) {
  // The first tier has no row, so size - 1 tiers are spread over the pages, rounded up. With 12
  // tiers and 5 rows, 10 / 5 + 1 makes 3 pages.
  int pages = (int(Master::getAllKingBonuses().size()) - 2) / Rows + 1;
  // Adding `pages` keeps the remainder from being negative: of 3 pages, -1 becomes 2 and 3 becomes
  // 0.
  page_ = (page + pages) % pages;
  tfPage->setText(PagePosition{page_, pages}.text());
  for (int row = 0; row < Rows; ++row) showRow(row, 1 + Rows * page_ + row);
}

void KingBonusListWindow::showRow(int row, size_t tier) {
  const auto& tiers = Master::getAllKingBonuses();
  auto part = [&](const char* name) { return find(name + QString::number(row)); };
  // Rows past the last tier are emptied, since they may still show the page before.
  for (const char* name : {"icon", "tfPoint", "tfExplain", "isGot"})
    part(name)->setVisible(tier < tiers.size());
  if (tier >= tiers.size()) return;

  bool reached = tiers[tier]->point <= UserData::viewer()->kingPoint;
  auto point = part("tfPoint").as<Text>(), explain = part("tfExplain").as<Text>();
  point->setText(QString::number(tiers[tier]->point));
  point->setColor(reached ? 0xFEFE65 : 0xFFFFFF);
  explain->set(&TextStyle::shrink, true);
  // The text is made from a tier and its predecessor, which exists because rows start at tier 1.
  explain->setText(KingBonusUtil::getBonusText(tiers[tier - 1], tiers[tier]));
  explain->setColor(reached ? 0xFF3300 : 0x53412C);
  part("isGot")->setVisible(reached);
  // Placed by the width of the text, so this has to follow setText.
  part("isGot")->setX(explain->x() + explain->textWidth() - 4);
}
