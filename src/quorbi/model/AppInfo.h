#pragma once

#include "platform/base/Record.h"

/// News of the platform about one of its games.
struct AppInfo {
  QString applicationId, title, summary, content;
  std::vector<Value> images, relations;
  bool important = false, listed = false;
  QDateTime publicDate;
  FIELDS(applicationId, title, summary, content, images, relations, important, listed, publicDate)

  /// The date that counts comes as a text of its own.
  bool readJson(const QJsonValue& json) {
    if (!Json::readFields(json, *this)) return false;
    if (!json["publicDate"].isUndefined()) Json::read(json["formattedPublicDate"], publicDate);
    return true;
  }
};
