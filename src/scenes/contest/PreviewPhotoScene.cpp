/*
 * Scales the picture to the screen's height and centres it over a transparent pane that closes the
 * scene.
 */
#include "scenes/contest/PreviewPhotoScene.h"

#include "platform/display/Bitmap.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"

void PreviewPhotoScene::initialize() {
  // Once only, so that a quick second tap doesn't pop another scene.
  addChild(TransparentTouchButton::createPane(1))->sigTouch.addOnce(this, [] {
    Director::popScene();
  });
  auto photo = addChild(make<Bitmap>(picture_));
  photo->setScale(LayoutConst::SCREEN_HEIGHT / picture_->height());
  photo->setX((LayoutConst::SCREEN_WIDTH - photo->width()) / 2);
}
