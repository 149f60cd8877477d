#pragma once

#include <QString>
#include <cstddef>

class Text;
class TmButton;

/// Where the player is among the pages of a list, and how that shows between two arrows:
///
///     PagePosition::of(page, jobs.size(), 6).show(*view->cursorLeft, *view->cursorRight,
///     *view->tfPage);
struct PagePosition {
  int page = 0;  // counted from 0
  int pages = 0;

  static int pagesFor(size_t entries, int perPage) {
    return (int(entries) + perPage - 1) / perPage;
  }
  static PagePosition of(int page, size_t entries, int perPage) {
    return {page, pagesFor(entries, perPage)};
  }
  /// For lists that say "1 / 1" when they are empty.
  PagePosition atLeastOne() const { return {page, pages > 0 ? pages : 1}; }

  /// "2 / 5"; nothing without pages.
  QString text() const;
  /// The arrows stop at the first and at the last page. An empty list has none.
  void enableArrows(TmButton& left, TmButton& right) const;
  void show(TmButton& left, TmButton& right, Text& pageText) const;

  /// An empty text also hides its "pagePlate", if the view has one.
  static void write(Text& pageText, const QString& text);
};
