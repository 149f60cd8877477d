#pragma once

/// The codes with which the platform's services refuse a call.
struct ErrorCode {
  enum : int {
    UNAUTHORIZED = 401,
    INVALID_MIXI_AUTH = 1006,
    INVALID_TWITTER_AUTH = 1007,
    INVALID_FACEBOOK_AUTH = 1008,
    INVALID_REFRESH_TOKEN = 1100,
    INVALID_ACCESS_TOKEN = 1101,
    EXPIRED_ACCESS_TOKEN = 1102,
    ACCESS_TOKEN_USER_NOT_FOUND = 1103,
  };
};
