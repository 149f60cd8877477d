#pragma once

#include "helper/player/ProfileImageHelper.h"
#include "model/player/UserData.h"

/// A player as a row of a list: his picture, his name, a line of figures and his message.
class UserRow {
 public:
  UserRow() = delete;

  using Users = std::vector<Ref<UserData>>;

  static constexpr int PICTURE_SIZE = 88;
  static const QString LAYOUT;

  /// With his name, level, number of friends and message for everyone; a list puts in what it shows
  /// otherwise, and hearts as "favo".
  static ValueMap record(const Ref<UserData>& user, const ProfileImageHelper::Options& marks = {});
  /// Goes to the room of the record's player.
  static void visit(const Value& record);

  static Ref<Node> picture(const UserData& user, const ProfileImageHelper::Options& marks = {});
  static QString firstLine(const QString& message);
};
