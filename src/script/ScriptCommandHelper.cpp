/*
 * Works out the x, in room units, at which a character is wholly beyond the left or right edge.
 * The wider of the real screen and the standard one counts.
 */
#include "script/ScriptCommandHelper.h"

#include "scenes/room/Chara.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

double roomToVanish(const Chara* chara) {
  if (!chara) return 0;
  double width = std::trunc(chara->width());
  // A width of 50 counts as 118 and gives 67; 100.7 is cut to 100 and gives 58.
  return (width < 70 ? 118 : width) / 2 + 8;  // a narrow pose may be followed by a wide one
}

}  // namespace

double ScriptCommandHelper::getRightSideX(const Chara* chara) {
  double edge =
      std::max(ScreenResolutionUtil::getMainScreenRect().right(), LayoutConst::SCREEN_WIDTH);
  // The edge is in screen units and must be divided by the scale before the room-unit margin is
  // added.
  return edge / LayoutConst::ROOM_OBJECT_SCALE + roomToVanish(chara);
}

double ScriptCommandHelper::getLeftSideX(const Chara* chara) {
  double edge = std::min(ScreenResolutionUtil::getMainScreenRect().left(), 0.0);
  return edge / LayoutConst::ROOM_OBJECT_SCALE - roomToVanish(chara);
}
