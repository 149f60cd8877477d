#pragma once

#include <QString>
#include <QUrl>

/// The addresses of the game's servers: by default of the one that `./play` starts on this machine.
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

  /// Where the game and the browser find an address. `./play` starts its server at whichever port
  /// is free and with a new key, but the game knows it by one address for good, since it names
  /// after that what it keeps.
  static QUrl placeOf(QUrl address);
  /// Whether the game plays at the server that was started for it.
  static bool isOwn();
  /// Whether that address leads to this machine, and no further.
  static bool isOnThisMachine(const QString& address);

  /// The daily comic strip's own servers. Only that of its pictures ends with "/".
  static QString comicService();
  static QString comicPictures();
  static QString comicSite();

  /// One machine that plays all of these, such as "https://game.example". A server on this one has
  /// a new key in its address at each start; the game knows it without, and so finds its login
  /// again.
  static void set(const QString& address);
};
