/*
 * An ordinary item window is turned into the notice of a guest's bonus, then slid in over the
 * container. The future lets the caller wait until it has left.
 */
#include "scenes/guest/GuestBonusWindow.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "platform/base/App.h"
#include "platform/text/Text.h"
#include "ui/item/GetItemWindow.h"
#include "ui/window/SlideIn.h"
#include "zel/display/text/FTETextField.h"

Ref<GetItemWindow> GuestBonusWindow::createWindow(const GuestBonus& bonus, const Guest& guest,
                                                  const QString& title) {
  Ref<ItemInfo> item = Master::getItemInfoById(guest.guestInfo()->rewards.at(0)->itemInfoId);
  // Two numbers are in play: the window is made with `num`, while the explanation names the
  // increase, `numRel`. With 5 and 2, the text ends in ＋2個.
  auto window = make<GetItemWindow>(item, nullptr, bonus.num, title);
  window->find<Text>("tfType")->setText("お礼の個数アップ");
  window->removeOkButton();
  window->ftfExplain->setText("お礼でもらえる" + item->name + "の個数＋" +
                              QString::number(bonus.numRel) + "個");
  return window;
}

Future<> GuestBonusWindow::show(const Ref<Container>& container, const GuestBonus& bonus,
                                const Guest& guest, const QString& title, double offsetX) {
  // An `offsetX` of 50 moves the start from x 189 to 239. The pause of 0.3 seconds after leaving
  // belongs to `app()`, so it doesn't depend on the container.
  return SlideIn{.from = {189 + offsetX, -360}, .inSeconds = 0.5}
      .play(container, createWindow(bonus, guest, title))
      .left.chain(app(), [] { return Futures::delayed(0.3); });
}
