#pragma once

#include "model/museum/Museum.h"
#include "model/social/StampInfo.h"

/// News that the creature tells at home, once, as a talk.
class NoticeInfo : public Object {
 public:
  int id = 0;
  QDateTime startDate, endDate;
  int needLv = 0;
  QString url;  // of the talk script
  FIELDS(id, startDate, endDate, needLv, url)

  bool isDuring(const QDateTime& date) const { return startDate <= date && date < endDate; }
};

/// A banner in the home room, and what a touch on it does.
class MyRoomBanner : public Object {
 public:
  int id = 0;
  QDateTime startDate, endDate;
  int needLv = 0;
  int needFlag = 0, notNeededFlag = 0;  // server flags
  QString swf;
  QString func, parameter;  // "push_scene", "info" or "web", and of what
  int showLimit = 0;
  FIELDS(id, startDate, endDate, needLv, needFlag, notNeededFlag, swf, func, parameter, showLimit)

  bool isNeedShow(const QDateTime& date) const;
};

class NoticeInfoManager : public Object {
 public:
  std::vector<Ref<NoticeInfo>> noticeInfoList;
  std::vector<Ref<MuseumScript>> museumScripts;
  std::vector<Ref<StampInfo>> stampInfoList;  // stamp 1 is the first
  std::vector<Ref<MyRoomBanner>> myRoomBannerList;
  int version = 0;
  FIELDS(noticeInfoList, museumScripts, stampInfoList, myRoomBannerList, version)
};
