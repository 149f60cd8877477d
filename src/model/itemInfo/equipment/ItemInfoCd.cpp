/*
 * Derives a CD's sound address and icon from mp3; a packaged sound is used as it stands and gets a
 * fixed icon.
 */
#include "model/itemInfo/equipment/ItemInfoCd.h"

#include "model/ContentPath.h"
#include "platform/net/Servers.h"

QString ItemInfoCd::mp3Url() const {
  if (isPackaged(mp3)) return mp3;
  return contentPath(Servers::content() + "/item/bgm/", mp3, ".mp3");
}

QString ItemInfoCd::iconName() const {
  return isPackaged(mp3) ? "funny_piano" : mp3;
}
