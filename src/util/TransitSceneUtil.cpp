#include "util/TransitSceneUtil.h"

#include "util/DisplayErrorUtil.h"

void TransitSceneUtil::transitErrorScene(const QString& what, const Error& error) {
  errorScene_(Error(what + " " + DisplayErrorUtil::toString(error)));
}

/// Other players' rooms can't be visited yet.
void TransitSceneUtil::transitDirectRoomAccess() {
  directRoomAccessId.clear();
  transitHome();
}
