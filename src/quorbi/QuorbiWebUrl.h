#pragma once

#include <QString>

/// Pages of the platform's web site that the game opens or shares. Names left out are the game's
/// and the player's own.
class QuorbiWebUrl {
 public:
  QuorbiWebUrl() = delete;

  static QString GAME_LIST();
  static QString RANKING();
  static QString GAME_PLACE(const QString& gameId = {});
  static QString USER_ROOM(const QString& userId = {});
  static QString STORE(const QString& gameId = {});
  static QString ROOM_PHOTO(const QString& keyString);
  static QString INQUIRY();
  static QString TAMVELO_INQUIRY();
  static QString CONFIG();
};
