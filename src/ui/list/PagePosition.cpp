/*
 * Turns a page number and a page count into a text and the state of two arrows.
 */
#include "ui/list/PagePosition.h"

#include "platform/text/Text.h"
#include "ui/parts/PaleButton.h"

QString PagePosition::text() const {
  return pages > 0 ? QString("%1 / %2").arg(page + 1).arg(pages) : QString();
}

void PagePosition::enableArrows(TmButton& left, TmButton& right) const {
  enableOrPale(left, page > 0);
  // Of 3 pages, page 1 has both arrows and page 2 only the left one.
  enableOrPale(right, page + 1 < pages);
  if (pages == 0) {
    left.setAlpha(0);
    right.setAlpha(0);
  }
}

void PagePosition::show(TmButton& left, TmButton& right, Text& pageText) const {
  enableArrows(left, right);
  write(pageText, text());
}

void PagePosition::write(Text& pageText, const QString& text) {
  pageText.setText(text);
  // The plate is looked for from the text's parent, and a view without one is fine.
  if (Ref<Node> plate = pageText.parent()->find("pagePlate")) {
    plate->setVisible(!text.isEmpty());
  }
}
