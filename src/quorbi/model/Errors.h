#pragma once

#include "platform/base/Error.h"

/// The codes with which the game's own server refuses a call.
struct Errors {
  enum : int {
    TOO_MUCH_CONTENTION = -32001,
    GENERAL = 10000,
    NO_TOLMI = 10001,
    NO_KMONEY = 10002,
    NO_SHOP_ITEM = 10003,
    SHOP_ITEM_CHANGED = 10004,
    NO_ITEM = 10005,
    ALREADY_HAVE = 10006,
    WISHLIST_IS_FULL = 10007,
    NO_STROKE_POWER = 10008,
    STROKE_INTERVAL_ERROR = 10009,
    UNAVAILABLE_WORK = 10010,
    NOT_WORKING = 10011,
    WORKING = 10012,
    NOT_WORK_ENDED = 10013,
    WORK_ENDED = 10014,
    ALREADY_USING = 10015,
    NO_SLOT_TICKET = 10016,
    NO_TALK_POINT = 10017,
    NO_USER_DATA = 10018,
    NG_WORD = 10019,
    ALREADY_GOT_FOURKOMA_BONUS = 10020,
    ALREADY_GOT_SHARE_BONUS = 10021,
    MAKING = 10022,
    NOT_MAKING = 10023,
    MAKE_ENDED = 10024,
    NOT_MAKE_ENDED = 10025,
    NO_RECIPE = 10026,
    UNAVAILABLE_TRAVEL = 10027,
    NOT_TRAVELING = 10028,
    TRAVELING = 10029,
    NOT_TRAVEL_ENDED = 10030,
    TRAVEL_ENDED = 10031,
    NO_MILE = 10032,
    MAX_MATERIAL_NUM = 10033,
    ACTION_RESTRICTION = 10034,
    ALREADY_STAMPED = 10035,
    NO_VIDEO_VIEWING_RIGHTS = 10036,
    ALREADY_REWARDED = 10037,
    TRAVEL_CANCEL_IS_NOT_ALLOW = 10038,
    ROOM_LAYOUT_IS_FULL = 10040,
    ALREADY_RENTED = 10050,
    ROOM_UNAVAILABLE = 10051,
    ROOM_IS_NOT_RENTING = 10052,
    GUEST_IS_STAYING = 10053,
    INVALID_PARAM_ITEM = 10054,
    MAX_SHUFFLE_COUNT = 10055,
    MAX_KMONEY_PARTY = 10056,
    MASTER_UPDATED = 10057,
    MAX_BUY = 10058,
    NOT_AGREE_MONITORING = 10059,
    REWARD_LIMIT = 10060,
  };

  /// The game itself is in order: mostly the world has moved on since the screen was drawn, or the
  /// player has done something on another device.
  static bool isRefusal(const Error& error) {
    return error.kind == Error::Kind::Server && error.code >= GENERAL;
  }
};
