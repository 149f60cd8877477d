/*
 * Places the clips that were attached to the script when its lines were converted. ShowClipCommand
 * gets a clip for the path and passes it to show(), which does nothing but work out the position.
 * Clips on the scene use the stage's units. Those in the room lie in a scaled container, so the
 * edges of the screen and the clip's size are both divided by its scale.
 */
#include "script/commands/ClipCommands.h"

#include "scenes/room/RoomContainerBase.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/MovieClipUtil.h"

namespace {

constexpr double RoomScale = LayoutConst::ROOM_OBJECT_SCALE;

double xAtLeftEdge() {
  return ScreenResolutionUtil::getMainScreenRect().left();
}

// The x at which the clip's right side meets the edge: a clip 100 wide at an edge of 640 gets 540.
double xAtRightEdge(const Loader& clip) {
  return ScreenResolutionUtil::getMainScreenRect().right() - clip.contentBounds().width();
}

void putOnTop(Container& scene, const Ref<Loader>& clip, double x, double y) {
  MovieClipUtil::setPlaying(*clip, true);
  scene.addChild(clip)->setPosition(x, y);
}

void putInRoom(Container& room, const Ref<Loader>& clip, double x, double y, int index) {
  MovieClipUtil::setPlaying(*clip, true);
  // Cancels the room's scale. If that were 0.5, the clip would get 2 and show at its full size.
  clip->setScale(1 / RoomScale);
  room.addChildAt(clip, std::clamp(index, 0, room.numChildren()))->setPosition(x, y);
}

}  // namespace

void ShowLoaderCommand::show(const Ref<Loader>& clip, int x, int y) {
  putOnTop(*scene(), clip, x, y);
}

void ShowLoaderAlignLeft::show(const Ref<Loader>& clip, int offsetX, int y) {
  putOnTop(*scene(), clip, xAtLeftEdge() + offsetX, y);
}

void ShowLoaderAlignRight::show(const Ref<Loader>& clip, int offsetX, int y) {
  // The offset leads inward from the edge: 540 with an offset of 10 gives 530.
  putOnTop(*scene(), clip, xAtRightEdge(*clip) - offsetX, y);
}

void ShowLoaderInRoomContainerCommand::show(const Ref<Loader>& clip, int x, int y, int index) {
  putInRoom(*room(), clip, x, y, index);
}

void ShowLoaderInRoomContainerAlignLeftCommand::show(const Ref<Loader>& clip, int offsetX, int y,
                                                     int index) {
  // Only the edge is converted, as offsetX is in the room's units already. At a room scale of 0.5,
  // an edge at -20 and an offset of 10 give -30.
  putInRoom(*room(), clip, xAtLeftEdge() / RoomScale + offsetX, y, index);
}

void ShowLoaderInRoomContainerAlignRightCommand::show(const Ref<Loader>& clip, int offsetX, int y,
                                                      int index) {
  putInRoom(*room(), clip, xAtRightEdge(*clip) / RoomScale - offsetX, y, index);
}

void HideLoaderCommand::run(QString path) {
  // A hidden clip has no parent and is passed over from then on, so a second line with the same
  // path hides the next copy.
  for (const LoaderWithUsedFlag& clip : script()->attachedLoader) {
    bool isShown = clip.used && clip.loader && clip.loader->parent();
    if (isShown && clip.path == path) return clip.loader->removeFromParent();
  }
}
