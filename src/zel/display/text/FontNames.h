#pragma once

#include <QStringList>
#include <array>
#include <functional>

/// The fonts among which the player can choose.
class FontNames {
 public:
  FontNames() = delete;

  /// The first entry is the automatic choice: several fonts, of which a device takes the first that
  /// it has.
  static const std::array<QString, 6> DEFAULT_FONT_LIST;

  /// The player's choice. Texts read it when they are made, so a new choice shows in later ones.
  static const QString& defaultFont();
  /// Who knows the number of the player's choice. Until someone says, it is the automatic one.
  static void setFontIndex(std::function<int()> fontIndex);

  static QStringList getAllFontNames();
  /// For whoever wants to know what a device offers.
  static void copyAllFontNamesToClipboard();
};
