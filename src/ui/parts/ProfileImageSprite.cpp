#include "ui/parts/ProfileImageSprite.h"

#include "platform/art/Art.h"
#include "platform/display/Bitmap.h"

void ProfileImageSprite::addDisplayObject(const Ref<Node>& picture) {
  picture_ = addChildAt(picture, 0);
  sigAddDisplayObject.dispatch(picture);
}

void ProfileImageSprite::setChecked(bool checked) {
  if (!check_) {
    if (!checked) return;
    check_ = addChild(Art::make("profile.svg#CheckSign"));
    check_->setPosition(55, -7);
  }
  check_->setVisible(checked);
}

void ProfileImageSprite::onRemovedFromStage() {
  MSprite::onRemovedFromStage();
  if (autoDispose) dispose();
}

/// Others may show the same picture, so only this one's hold on it goes.
void ProfileImageSprite::dispose() {
  if (auto bitmap = std::exchange(picture_, nullptr).as<Bitmap>()) bitmap->setPixels(nullptr);
  sigAddDisplayObject.removeAll();
  MSprite::dispose();
}
