/*
 * Shows web pages over a running screen and passes other addresses to the system. While a page is
 * open the screen beneath takes no pointer input; closing the page gives it back after a short
 * pause.
 */
#include "util/WebViewUtil.h"

#include "model/ContentPath.h"
#include "platform/device/Device.h"
#include "platform/display/Container.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/ui/touch/TouchManager.h"

void WebViewUtil::show(const QString& url, Container& container) {
  // Both switches are needed, as the children take input of their own. They are turned on again
  // whatever they were before.
  auto hearPointers = [](Container& container, bool on) {
    container.setMouseEnabled(on);
    container.setMouseChildren(on);
  };
  hearPointers(container, false);
  InfomationWindow::show(url);
  InfomationWindow::sigClose.addOnce(&container, [=, container = &container] {
    TouchManager::setEnableMouseEvent(true);
    // The screen stays deaf for 0.2 seconds more, so the tap that closes the page doesn't also hit
    // what lies beneath.
    Clock::after(container, 0.2, [=] { hearPointers(*container, true); });
  });
}

void WebViewUtil::showDetail(const QString& name, Container& container) {
  show(Servers::content() + contentPath("/tamvelo_info/detail/", name, ".html"), container);
}

bool WebViewUtil::openOutside(const QString& address) {
  if (Device::openAddress(address)) return true;
  QString what = address.startsWith("mailto:") ? "メールアプリ" : "ページ";
  TamveloDialog::showAlert("エラー", what + "を開けませんでした");
  return false;
}
