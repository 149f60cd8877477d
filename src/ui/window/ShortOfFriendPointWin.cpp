#include "ui/window/ShortOfFriendPointWin.h"

#include "model/player/UserData.h"
#include "ui/window/ModalLayer.h"

void ShortOfFriendPointWin::show(int need, const Ref<Container>& container, double offsetX,
                                 int touchPriority) {
  auto window = make<ShortOfFriendPointWin>();
  window->ctfNeed->setValue(need);
  window->ctfHave->setValue(UserData::viewer()->friendPoint);
  ModalLayer::open(container, window, {.touchPriority = touchPriority, .offsetX = offsetX})
      ->closeOn(*window->btnOk);
}
