/*
 * Turns the taps of its tabs into a single choice. A tap arrives here after the tab has activated
 * itself; the group notes it, tells its listeners and only then deactivates the others. Choices
 * made by code take other ways, which send no signal.
 */
#include "zel/ui/component/TabButtonGroup.h"

void TabButtonGroup::addTabButton(const Ref<TabButton>& tab) {
  buttons_.push_back(tab);
  if (tab->isActive()) active_ = tab;
  tab->sigTap.add(this, &TabButtonGroup::onTap);
}

void TabButtonGroup::onTap(TabButton* tab) {
  if (active_ != tab) {
    // With A chosen, a tap on B leaves B in `active_` and A in `previous_`, ready for `rollback`.
    previous_ = std::exchange(active_, Ref<TabButton>(tab));
    sigChange.dispatch(tab->name());
    // Goes by `active_` as the listeners have left it, so a `rollback` made inside the signal
    // holds.
    deactivateOthers();
  } else if (enableDeactiveByTouch) {
    tab->deactivate();
    active_ = nullptr;
    sigChange.dispatch(QString());
  }
}

void TabButtonGroup::deactivateOthers() {
  for (const Ref<TabButton>& tab : buttons_) {
    if (tab != active_) tab->deactivate();
  }
}

void TabButtonGroup::setActiveTab(const Ref<TabButton>& tab) {
  active_ = tab;
  if (active_) active_->activate();
  deactivateOthers();
}

void TabButtonGroup::rollback() {
  if (previous_) setActiveTab(std::exchange(previous_, nullptr));
}

void TabButtonGroup::allDeselect() {
  if (Ref<TabButton> chosen = std::exchange(active_, nullptr)) chosen->deactivate();
}

void TabButtonGroup::addTouchArea() {
  for (const Ref<TabButton>& tab : buttons_) tab->addTouchArea();
}

void TabButtonGroup::removeTouchArea() {
  for (const Ref<TabButton>& tab : buttons_) tab->removeTouchArea();
}

void TabButtonGroup::dispose() {
  for (const Ref<TabButton>& tab : buttons_) tab->sigTap.removeAll();
  buttons_.clear();
  active_ = previous_ = nullptr;
  Object::dispose();
}
