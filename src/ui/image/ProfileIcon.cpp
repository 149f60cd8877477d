/*
 * Turns a player's id into a request to `FramedImage`; `setUp` makes the first one through
 * `replace`.
 */
#include "ui/image/ProfileIcon.h"

#include "helper/player/ProfileImageHelper.h"

void ProfileIcon::setUp() {
  FramedImage::setUp();
  replace(personId_);
}

void ProfileIcon::replace(const QString& personId, bool noCache) {
  personId_ = personId;
  if (personId.isEmpty()) return clear();
  show(ProfileImageHelper::getProfileImage(personId, false, noCache));
}
