/*
 * Follows one text box through the life of its scene and checks the native field laid over it.
 * Typing goes from the field to the box, refreshing goes the other way, and the field is dropped
 * when the scene is covered or the box is removed.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/display/text/XStageText.h"
#include "zel/display/text/XStageTextManager.h"

namespace {

class FormScene : public Scene {
 public:
  Ref<XStageText> box = make<XStageText>("a", 24, 300);

 private:
  void initialize() override {
    addChild(box)->setPosition(100, 200);
    box->setText("12.7");
  }
};

class StageTextRoot : public ZelRootSprite {
  void start() override { Director::run(make<FormScene>()); }
};

TEST(StageText, ANativeFieldLiesOverTheBoxWhileItsSceneIsInFront) {
  Driver driver;
  Stage::get().addChild(make<StageTextRoot>());
  Ref<XStageText> box = Director::getScene<FormScene>()->box;
  ASSERT_TRUE(box->stageText);
  // The field is inset by 6 on the left and right: 100 + 6 = 106, and 300 - 2 * 6 = 288.
  EXPECT_EQ(box->stageText->viewPort(), QRectF(106, 206, 288, 28));
  EXPECT_EQ(box->stageText->text(), "12.7");
  EXPECT_EQ(box->textAsInt(), 12);

  box->stageText->setText("typed");
  EXPECT_EQ(box->text(), "typed");
  EXPECT_EQ(box->textAsInt(), 0);
  EXPECT_TRUE(std::isnan(box->textAsNumber()));
  box->setX(300);
  // Moves the field to 300 + 6 and puts back the text given by setText, replacing what was typed.
  box->refreshStageText();
  EXPECT_EQ(box->text(), "12.7");
  EXPECT_EQ(box->stageText->viewPort().x(), 306);

  XStageTextManager::hideAll();
  EXPECT_FALSE(box->stageText->visible());
  XStageTextManager::showAll();
  EXPECT_TRUE(box->stageText->visible());

  Director::pushScene(classOf<Scene>());
  // The scene change reaches the field once a frame has run.
  Stage::get().runFrame();
  EXPECT_FALSE(box->stageText);
  Director::popScene();
  Stage::get().runFrame();
  EXPECT_TRUE(box->stageText);
  box->removeFromParent();
  EXPECT_FALSE(box->stageText);
}

}  // namespace
