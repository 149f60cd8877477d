#include "ui/window/BonusWindow.h"

#include "ui/window/ModalLayer.h"
#include "zel/display/LayoutConst.h"

namespace {

/// In the middle of the page, which stands beside the navigation bar. Both stay bright.
constexpr ModalOptions OverPage{.darkness = 0, .offsetX = -LayoutConst::GLOBAL_TAB_WIDTH / 2};

}  // namespace

Future<> BonusWindow::show(const Ref<Container>& container, int kmoney) {
  auto window = make<BonusWindow>();
  window->ctfKmoney->setValue(kmoney);
  return ModalLayer::open(container, window, OverPage)->closeOn(*window->btnOk);
}

Future<> AlreadyGetBonusWindow::show(const Ref<Container>& container) {
  auto window = make<AlreadyGetBonusWindow>();
  return ModalLayer::open(container, window, OverPage)->closeOn(*window->btnOk);
}
