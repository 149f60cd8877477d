#pragma once

#include <QSize>
#include <QStringList>

class QImage;

/// The pictures that the tests take, for people to look at. `./check --album` names the folder in
/// ALBUM and the screen in ALBUM_SCREEN; each test adds its pictures, and at the end they are
/// bound.
class Album {
 public:
  Album() = delete;

  static bool isBeingMade();
  /// The screen on which journeys play.
  static QSize screen();

  static void add(const QString& suite, const QString& test, int number, const QString& name,
                  const QImage& picture, const QStringList& flaws);

  /// Makes a contact sheet for each feature in the folder, and `index.html`. False without
  /// pictures.
  static bool bind(const QString& folder);
};
