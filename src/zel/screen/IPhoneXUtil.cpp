/*
 * Looks up the running device in a fixed table of iPhone models and hands out its name, safe area
 * and screen size. A device that isn't listed gives an empty string, rectangle or size, so callers
 * must take empty as "unknown" and not as a screen without room.
 */
#include "zel/screen/IPhoneXUtil.h"

#include "platform/device/Device.h"

namespace {

// Sizes are for a screen held sideways. The first row is 812 by 375 with a safe area of 724 by 354
// that starts 44 from the left: this leaves 44 at the right too, and 21 below.
struct Model {
  const char* name;
  int left, safeWidth, safeHeight, width, height;
};

constexpr Model Models[] = {
    {"iPhone10,3", 44, 724, 354, 812, 375}, {"iPhone10,6", 44, 724, 354, 812, 375},
    {"iPhone11,2", 44, 724, 354, 812, 375}, {"iPhone11,4", 44, 808, 393, 896, 414},
    {"iPhone11,6", 44, 808, 393, 896, 414}, {"iPhone11,8", 44, 808, 393, 896, 414},
    {"iPhone12,1", 48, 800, 393, 896, 414}, {"iPhone12,3", 44, 724, 354, 812, 375},
    {"iPhone12,5", 44, 808, 393, 896, 414}, {"iPhone13,1", 50, 712, 354, 812, 375},
    {"iPhone13,2", 47, 750, 369, 844, 390}, {"iPhone13,3", 47, 750, 369, 844, 390},
    {"iPhone13,4", 47, 832, 407, 926, 428}, {"iPhone14,4", 50, 712, 354, 812, 375},
    {"iPhone14,5", 47, 750, 369, 844, 390}, {"iPhone14,2", 47, 750, 369, 844, 390},
    {"iPhone14,3", 47, 832, 407, 926, 428}, {"iPhone14,7", 47, 750, 369, 844, 390},
    {"iPhone14,8", 47, 832, 407, 926, 428}, {"iPhone15,2", 59, 734, 372, 852, 393},
    {"iPhone15,3", 59, 814, 409, 932, 430}, {"iPhone15,4", 59, 734, 372, 852, 393},
    {"iPhone15,5", 59, 814, 409, 932, 430}, {"iPhone16,1", 59, 734, 372, 852, 393},
    {"iPhone16,2", 59, 814, 409, 932, 430}, {"iPhone17,1", 62, 750, 381, 874, 402},
    {"iPhone17,2", 62, 832, 419, 956, 440}, {"iPhone17,3", 59, 734, 372, 852, 393},
    {"iPhone17,4", 59, 814, 409, 932, 430},
};

const Model* current() {
  QString system = Device::get().system;
  for (const Model& model : Models) {
    // The name may stand anywhere in the system's text, and the first row that matches wins.
    if (system.contains(model.name)) return &model;
  }
  return nullptr;
}

}  // namespace

QString IPhoneXUtil::getDeviceName() {
  const Model* model = current();
  return model ? model->name : QString();
}

QRectF IPhoneXUtil::getSafeArea() {
  const Model* model = current();
  // The safe area starts at the top edge on each model.
  return model ? QRectF(model->left, 0, model->safeWidth, model->safeHeight) : QRectF();
}

QSizeF IPhoneXUtil::getLogicalResolution() {
  const Model* model = current();
  return model ? QSizeF(model->width, model->height) : QSizeF();
}
