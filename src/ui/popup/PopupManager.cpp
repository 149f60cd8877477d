/*
 * Keeps the waiting popups in order of arrival, and the time when the last one was taken out.
 * showNextPopup doesn't check the 40 seconds itself, so callers have to ask isNeedShow first.
 */
#include "ui/popup/PopupManager.h"

#include <deque>

#include "model/PerRun.h"
#include "platform/time/Clock.h"
#include "zel/util/TimeUtil.h"

namespace {

std::deque<Ref<Popup>>& waiting() {
  // Never deleted, so it can still be used while the program shuts down.
  static auto* popups = new PerRun<std::deque<Ref<Popup>>>;
  return **popups;
}

PerProgram<qint64> lastShowDate = 0;

}  // namespace

void PopupManager::addPopup(const Ref<Popup>& popup) {
  waiting().push_back(popup);
}

void PopupManager::removeAllPopup() {
  waiting().clear();
}

int PopupManager::num() {
  return static_cast<int>(waiting().size());
}

bool PopupManager::isNeedShow() {
  return num() > 0 && Clock::epochMs() - lastShowDate >= TimeUtil::sec(40);
}

Future<> PopupManager::showNextPopup() {
  if (num() == 0) {
    Completer<> done;
    done.complete();
    return done.future();
  }
  // Counted from the start of a popup, even if it then finds that it isn't due.
  lastShowDate = Clock::epochMs();
  Ref<Popup> next = waiting().front();
  waiting().pop_front();
  return next->show();
}
