/*
 * Leads from the list on page 0 straight to a row's page and back, and lets a menu nested in the
 * shown page go back first.
 */
#include "lumcomponents/navigation/UINavigationPages.h"

#include "lumcomponents/UI.h"
#include "platform/stage/Events.h"

static const bool hasNavigationPagesTag = UI::extend<UINavigationPages>("navigationPages");

namespace {

bool isPageOfMenu(const Container* page) {
  const Container* holder = page ? page->parent() : nullptr;
  return holder && dynamic_cast<UINavigationPages*>(holder->parent());
}

}  // namespace

UINavigationPages::UINavigationPages(Container* parent, LayoutXml xml, const Attributes& attributes)
    : UINavigation(parent, std::move(xml), attributes, !isPageOfMenu(parent)),
      isInner_(isPageOfMenu(parent)) {}

void UINavigationPages::goForward(NamedEvent& event) {
  // Stopped here, or a navigation around this menu could take the same click.
  event.stop();
  // With 3 pages, row 4 leads to min(5, 2) = 2, the last page.
  if (takeClick(event)) goToPage(std::min(index() + 1, numPages() - 1), SLIDE_LEFT);
}

bool UINavigationPages::backChain() {
  auto inner = contentOf(page_).as<UINavigationPages>();
  if (isSliding() || (inner && inner->backChain())) return true;
  if (!autoBack_ || page_ == 0) return false;
  goToPage(0, SLIDE_RIGHT);
  return true;
}
