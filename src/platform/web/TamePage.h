#pragma once

#include <QString>
#include <QStringList>
#include <functional>
#include <optional>

/// A page from outside, written anew so that laying it out ends soon, whatever it said. The layout
/// never sees a page's own markup: only known elements, closed in order, with known attributes and
/// styles and small numbers. What is nested too deeply keeps its words and loses its form.
struct TamePage {
  static constexpr int MaxSheetBytes = 256 << 10;
  static constexpr int MaxDepth = 32, MaxTableDepth = 4, MaxPictures = 100, MaxSheets = 8;

  /// Gives the text of the style sheet that a page links to; empty while it isn't there.
  using Sheets = std::function<QString(const QString& link)>;

  /// Nothing when the page is too long to be laid out.
  static std::optional<TamePage> fromHtml(const QString& html, const Sheets& sheets);
  static std::optional<TamePage> fromPlainText(const QString& text);

  QString html;
  /// The links to its pictures. `html` calls them "picture:0", "picture:1" and so on.
  QStringList pictures;
};
