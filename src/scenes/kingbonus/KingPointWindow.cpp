/*
 * Shows the player's points and the first gain of the next tier in a window on a drop layer.
 * `show` ties the buttons that need the layer, while `setUp` fills in the texts and ties the
 * status button.
 */
#include "scenes/kingbonus/KingPointWindow.h"

#include "model/player/UserData.h"
#include "scenes/kingbonus/DropLayer.h"
#include "scenes/kingbonus/ExplainKingBonusWindow.h"
#include "scenes/kingbonus/KingBonusListWindow.h"
#include "scenes/kingbonus/KingBonusUtil.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/LayoutConst.h"

Future<> KingPointWindow::show(const Ref<Container>& container, double offsetX) {
  auto window = make<KingPointWindow>();
  DropLayer* layer = DropLayer::open(container, window, {.offsetX = offsetX, .fromY = -346}).get();
  window->btnBonusList->sigTouch.add(layer,
                                     [=] { KingBonusListWindow::show(layer->parent(), offsetX); });
  // Captures the bare pointer, so that the button's listener doesn't hold the window that owns the
  // button.
  window->hatena->sigTouch.add(layer, [layer, window = window.get()] { window->showHelp(*layer); });
  return layer->closeOn(*window->btnClose);
}

void KingPointWindow::setUp() {
  View::setUp();
  const UserData& player = *UserData::viewer();
  Ref<KingBonus> next = player.nextKingBonus();
  ctfCurKingPoint->setValue(player.kingPoint);
  ctfNextBonusKingPoint->setValue(next ? QString::number(next->point) : "−");
  tfBonusExplain->set(&TextStyle::shrink, true);
  tfBonusExplain->setText(KingBonusUtil::getBonusText(player.kingBonus(), next));
  btnStatus->sigTouch.add(this, [this] { showStatus(0); });
}

// Calls itself when a dialog completes, so the pages come one after another until `page` reaches
// their count. Without a tier there are no pages, and nothing opens.
void KingPointWindow::showStatus(size_t page) {
  Ref<KingBonus> tier = UserData::viewer()->kingBonus();
  std::vector<QString> pages = tier ? tier->explains() : std::vector<QString>();
  if (page >= pages.size()) return;
  TamveloDialog::showAllMessage("現在の状態", pages[page], {.wide = true}).then(this, [this, page] {
    showStatus(page + 1);
  });
}

void KingPointWindow::showHelp(DropLayer& layer) {
  ExplainKingBonusWindow::sigHide.add(this, [&layer] {
    layer.hide();
    sigHide.dispatch();
  });
  ExplainKingBonusWindow::sigShow.add(this, [&layer] {
    layer.showAgain();
    sigShow.dispatch();
  });
  // The help's signals are static and outlive this window. Left on, the listeners would run again
  // at the next help, with a reference to an old layer.
  ExplainKingBonusWindow::show(layer.parent(), -LayoutConst::GLOBAL_TAB_WIDTH / 2).then(this, [] {
    ExplainKingBonusWindow::sigHide.removeAll();
    ExplainKingBonusWindow::sigShow.removeAll();
  });
}
