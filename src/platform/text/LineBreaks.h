#pragma once

#include <QString>
#include <vector>

/// Where a text that is too wide for one line is best broken. Lines end after a mark or a phrase,
/// as far as the letters tell, and none holds just the end of a word.
class LineBreaks {
 public:
  LineBreaks() = delete;

  /// `advances` has the width of each letter. `known` are breaks that will do, since a word may be
  /// wider than a line. It takes no more lines than it must, unless it `mayGrow` to keep a word
  /// whole. Gives back where each line but the first begins.
  static std::vector<int> choose(const QString& text, const std::vector<double>& advances,
                                 double width, const std::vector<int>& known, bool mayGrow = false);

  /// For what breaks its lines itself: where none should begin, though it may.
  static std::vector<int> insidePhrases(const QString& text);
};
