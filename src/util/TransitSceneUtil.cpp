#include "util/TransitSceneUtil.h"

#include "scenes/common/ErrorScene.h"
#include "util/DisplayErrorUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::transitErrorScene(const Error& error) {
  Director::replaceScene(make<ErrorScene>(error));
}

void TransitSceneUtil::transitErrorScene(const QString& what, const Error& error) {
  transitErrorScene(Error(what + " " + DisplayErrorUtil::toString(error)));
}
