#pragma once

#include "platform/base/Value.h"

class Container;
class Scene;
class UserData;

/// How jobs, outings and parties show the players whose creatures come along.
class CompanionDisplay {
 public:
  CompanionDisplay() = delete;

  /// Fills a card's "face" and "hearts"; without a player, as an empty place.
  static void showOnCard(Container& card, const Ref<UserData>& user, int faceSize);
  /// For a picker's list: "face", "name", "hearts" and "user".
  static ValueMap row(const Ref<UserData>& user, int faceSize);
  /// A picker without rows says so when it has opened, and closes.
  static void closeEmptyPicker(Scene& picker);
};
