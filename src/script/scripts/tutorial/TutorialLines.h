#pragma once

#include <QHash>
#include <functional>

class ScriptBuilder;

/// The words of the tutorials, which lie in `assets/script/tutorial/`. A passage has a name, and a
/// row for each page, balloon or question:
///
///     [whence]
///     pomul  | hatena | どこから におって/くるんだろう？
///     answer |        | きみからだよ,言いにくいけど…
///     pomul  | shock  | (1.5) ええーっ！？
///
/// Without a pose the speaker keeps the one that he has; he stands again when another one speaks.
/// Seconds in brackets make it a balloon, which doesn't wait. A page that ends in "+" goes on in
/// the next row. Both answers lead to the next row.
class TutorialLines {
 public:
  TutorialLines() = delete;

  /// Whom scripts mean by these numbers: the room's creature, and its visitors.
  enum Speaker : int { Answer = -1, Creature, Jellyfish, Universe };

  struct Row {
    Speaker speaker = Creature;
    QString pose, words;
    double balloonLife = 0;
    bool goesOn = false;
  };
  static const QHash<QString, std::vector<Row>>& all();

  /// For `ScriptBuilder::passage`. Afterwards the script addresses whoever spoke last. Throws when
  /// there is no such passage.
  static std::function<void(ScriptBuilder&)> say(const QString& passage);
};
