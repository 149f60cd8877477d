#pragma once

#include "async/Future.h"
#include "model/deco/DecoLayout.h"
#include "model/player/Equipments.h"

class Pixels;

/// What somebody has said about a photo. The server tells neither its id nor his name.
struct RoomPhotoComment {
  int id = 0;
  QString userId, userName, comment;
  FIELDS(userId, comment)
};

/// A photo of a room that a player has entered for a contest.
class RoomPhoto : public Object {
 public:
  QString userId, userName;
  bool hideName = false;
  QString title, comment;
  QString url;        // of the full picture
  QString thumbnail;  // a JPEG in Base64
  int like = 0;       // in all; the screens show this and not `likeAll`
  int like24 = 0, like72 = 0, likeAll = 0;
  int rank24 = 0, rank72 = 0, rankAll = 0;
  bool liked = false;  // by the player
  // The room as it was then.
  std::optional<Equipments> equipments;
  std::optional<DecoLayout> decoLayout;
  std::vector<RoomPhotoComment> comments;
  QString keyString;
  QDateTime date;
  FIELDS(userId, userName, hideName, title, comment, url, thumbnail, like, like24, like72, likeAll,
         rank24, rank72, rankAll, liked, equipments, decoLayout, comments, keyString, date)

  // The pictures are another player's: all but a JPEG of modest size fails.

  /// Null when it has none.
  Future<Ref<Pixels>> createThumbnailBitmap() const;
  Future<Ref<Pixels>> loadPicture() const;
};
