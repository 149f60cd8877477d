/*
 * Fills in the points needed and those the player has, and opens the window until OK is touched;
 * the caller gets nothing to wait for.
 */
#include "ui/window/ShortOfFriendPointWin.h"

#include "model/player/UserData.h"
#include "ui/window/ModalLayer.h"

void ShortOfFriendPointWin::show(int need, const Ref<Container>& container, double offsetX) {
  auto window = make<ShortOfFriendPointWin>();
  window->ctfNeed->setValue(need);
  window->ctfHave->setValue(UserData::viewer()->friendPoint);
  ModalLayer::open(container, window, {.offsetX = offsetX})->closeOn(*window->btnOk);
}
