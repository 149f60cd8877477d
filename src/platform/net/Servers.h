#pragma once

#include <QString>

/// The addresses at which the game finds its servers: by default those that `./play` starts on this
/// machine.
class Servers {
 public:
  Servers() = delete;

  /// The game's calls; ends with "/".
  static QString platform();
  /// Pictures, sounds and talk scripts, in two places that hold the same. No "/" at the end.
  static QString content();
  static QString contentBucket();

  /// The pages that open in the browser; ends with "/".
  static QString web();
  /// The page that the law asks of whoever sells on line.
  static QString legalNotice();

  /// Whether that address leads to this machine, and no further.
  static bool isOnThisMachine(const QString& address);

  /// The daily comic strip's own servers. Only that of its pictures ends with "/".
  static QString comicService();
  static QString comicPictures();
  static QString comicSite();

  /// One machine that plays all of these, such as "http://127.0.0.1:8640".
  static void set(const QString& address);
};
