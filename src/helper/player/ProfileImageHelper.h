#pragma once

#include "async/Future.h"
#include "platform/display/Node.h"

class ProfileImageSprite;

/// The pictures of players, wherever a screen shows some. There is always one: whoever has none, or
/// whose picture can't be had, gets one of ten of the game's own.
class ProfileImageHelper {
 public:
  ProfileImageHelper() = delete;

  /// Starts to load the pictures of people who will be on the screen soon. Nobody waits for it.
  static void preloadProfileImages(const std::vector<QString>& personIds);
  /// The same for one whose picture is known, such as the player's own new one.
  static void setPreloadProfileImage(const QString& personId, const QString& url);

  /// The game starts anew: pictures that couldn't be had get another try.
  static void reset();

  /// Never fails. Without an id it is nobody's picture, or the operators' own.
  static Future<Ref<Node>> getProfileImage(const QString& personId, bool enableUnnei = false,
                                           bool noCache = false);
  /// A provider's name would pass for a flag.
  static void getProfileImage(const QString&, const char*, bool = false) = delete;

  struct Options {
    bool enableUnnei = false;
    bool friendMark = false;
    bool finger = false;  // of the tutorial
  };
  /// A square that gets the picture as soon as it's there.
  static Ref<ProfileImageSprite> createProfileImage(const QString& personId, double size,
                                                    const Options& options);
  static Ref<ProfileImageSprite> createProfileImage(const QString& personId, double size) {
    return createProfileImage(personId, size, {});
  }
  /// Puts on it who has sent the thing that it stands for, once its picture has come.
  static void addFromIcon(const Ref<ProfileImageSprite>& sprite, const QString& senderId,
                          double x = 0, double y = 0);

  /// Which of the ten it is.
  static QString fallbackName(const QString& personId);
};
