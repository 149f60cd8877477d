#include "ui/window/BonusWindow.h"

#include "ui/window/ModalLayer.h"

Future<> BonusWindow::show(const Ref<Container>& container, int kmoney) {
  auto window = make<BonusWindow>();
  window->ctfKmoney->setValue(kmoney);
  return ModalLayer::open(container, window, {.darkness = 0})->closeOn(*window->btnOk);
}

Future<> AlreadyGetBonusWindow::show(const Ref<Container>& container) {
  auto window = make<AlreadyGetBonusWindow>();
  return ModalLayer::open(container, window, {.darkness = 0})->closeOn(*window->btnOk);
}
