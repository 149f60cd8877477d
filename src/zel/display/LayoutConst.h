#pragma once

#include <QRectF>

/// The measures that screens share. Room units are those of a room's picture before it is scaled to
/// the screen; stored places in a room count from a header band above the wall.
struct LayoutConst {
  static constexpr double SCREEN_WIDTH = 960;
  static constexpr double SCREEN_HEIGHT = 640;
  static constexpr double MAX_SCREEN_WIDTH = 1296;  // what the widest screens show

  static constexpr double GLOBAL_TAB_WIDTH = 106;  // at the right edge
  static constexpr double MAIN_SCREEN_WIDTH = SCREEN_WIDTH - GLOBAL_TAB_WIDTH;
  static constexpr double MAIN_SCREEN_HEIGHT = SCREEN_HEIGHT;
  static constexpr double SCENE_BAR_HEIGHT = 76;  // the title bar of lists and pages

  static constexpr double ROOM_OBJECT_SCALE = 1.73;  // from room units to the screen
  static constexpr double PC_HEADER_HEIGHT = 35;
  static constexpr QPointF WALL_POINT{0, 35};
  static constexpr QPointF FLOOR_POINT{0, 228};
  static constexpr QPointF OBJECT_POINT{284, 159};
  static constexpr QPointF TABLE_POINT{6, 242};
  static constexpr QRectF WALL_AND_FLOOR_CONTAINER_AREA{0, 0, 498, 372};
  static constexpr QRectF SMALL_OBJ_CONTAINER_AREA{0, 192, 498, 180};
  static constexpr double WALL_AND_FLOOR_OFFSET_X = -3.77;
  static constexpr double ITEM_WALL_WIDTH = 498;
  static constexpr double ITEM_TO_SCREEN_FACTOR = MAIN_SCREEN_WIDTH / ITEM_WALL_WIDTH;

  // Where the room editor's switch between "behind" and "in front" stands, so that it doesn't cover
  // the chosen object; both count from the edge of what the screen shows.
  static constexpr double SMALL_OBJ_TOGGLE_X_LEFT = 18;
  static constexpr double SMALL_OBJ_TOGGLE_X_RIGHT = 704;
  /// Decoration items are drawn so many times larger than they are shown.
  static constexpr double DECOITEM_BITMAP_SCALE = 2;
};

/// The size of a room's picture, in room units.
struct PcLayoutConst {
  static constexpr double WIDTH = 498;
  static constexpr double WALL_HEIGHT = 192;
  static constexpr double FLOOR_HEIGHT = 180;
};
