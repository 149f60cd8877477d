#include "util/WebViewUtil.h"

#include "model/ContentPath.h"
#include "platform/base/App.h"
#include "platform/device/Device.h"
#include "platform/display/Container.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/ui/touch/TouchManager.h"

void WebViewUtil::show(const QString& url, Container& container) {
  auto listen = [container = WeakRef<Container>(&container)](bool on) {
    if (Container* alive = container.get()) {
      alive->setMouseEnabled(on);
      alive->setMouseChildren(on);
    }
    TouchManager::setEnableTouchArea(on);
  };
  listen(false);
  InfomationWindow::show(url);
  // Touch comes back whatever becomes of the container meanwhile.
  InfomationWindow::sigClose.addOnce(app(), [listen] {
    TouchManager::setEnableMouseEvent(true);
    Clock::after(app(), 0.2, [listen] { listen(true); });
  });
}

void WebViewUtil::showDetail(const QString& name, Container& container) {
  show(Servers::content() + contentPath("/tamvelo_info/detail/", name, ".html"), container);
}

void WebViewUtil::openOutside(const QString& address) {
  if (!Device::openAddress(address)) TamveloDialog::showAlert("エラー", "ページを開けませんでした");
}
