/*
 * Runs a gauge, and the level display built on it, through simulated time and checks scale, label
 * and order of events at chosen moments. The fixture puts one meter with its text on the running
 * scene, and the second test hands that same meter to the level display. Callbacks append words to
 * a shared list, which taken() joins with spaces and empties.
 */
#include "async/Futures.h"
#include "support/Screen.h"
#include "ui/component/LevelComponent.h"

namespace {

struct GaugeTest : ScreenTest {
  GaugeTest() {
    meter->attachTextField(text);
    Director::runningScene()->addChild(meter);
    meter->initialize(40, 100);
  }
  Ref<Meter> meter = make<Meter>();
  Ref<Text> text = make<Text>();
};

TEST_F(GaugeTest, RunsFullFirstWhenALevelIsDone) {
  EXPECT_EQ(text->text(), "40 / 100");
  meter->immediatelyReflect = false;
  meter->setValue(90);
  // With immediatelyReflect off, setValue() leaves the bar at 40 of 100 until a refresh is asked
  // for.
  EXPECT_DOUBLE_EQ(meter->scaleX(), 0.4);
  meter->forcedIncreaseRefresh(true).then(ear.get(), [this] { heard << "full"; });
  driver.run(0.2);
  EXPECT_EQ(taken(), "");
  driver.run(0.1);
  EXPECT_EQ(taken(), "full");
  meter->setValue(20);
  meter->forcedIncreaseRefresh(true).then(ear.get(), [this] { heard << "over"; });
  // Going from 90 down to 20 counts as a gain here: the bar fills up, starts again from nothing
  // and stops at 20 / 100 = 0.2.
  EXPECT_TRUE(driver.until([&] { return meter->scaleX() > 0.92; }, 1));
  EXPECT_TRUE(driver.until([&] { return meter->scaleX() < 0.1; }, 1));
  driver.until([&] { return !heard.isEmpty(); });
  EXPECT_NEAR(meter->scaleX(), 0.2, 1e-9);
  meter->setDisableCauseMax(true);
  meter->setValue(30);
  meter->refresh(false);
  EXPECT_EQ(text->text(), "MAX");
  meter->setDisableCauseMax(false);
  EXPECT_EQ(text->text(), "30 / 100");
}

class Levels : public LevelComponent {
 public:
  using LevelComponent::LevelComponent;
  QStringList* heard = nullptr;
  int level = 5, value = 10;

 private:
  int initialLevel() const override { return level; }
  int currentDataValue() const override { return value; }
  int maxDataValue() const override { return getMaxValue(level); }
  bool isMaxLevel() const override { return level == 9; }
  int getMaxValue(int level) const override { return level == 3 ? 100 : level == 4 ? 120 : 150; }
  int maxLevel() const override { return 9; }
  int getCurrentLevel(const Object&) const override { return level; }
  int getCurrentValue(const Object&) const override { return value; }
  int getPrevLevel(const Object&) const override { return 3; }
  int getPrevValue(const Object&) const override { return 40; }
  // 60 to finish level 3 (100 - 40), 120 for all of level 4 and 10 into level 5.
  int getAddValue(const Object&) const override { return 190; }
  Future<> showLevelupAnime(int level) override {
    *heard << "up" + QString::number(level);
    // The animation lasts a second, which is why the label still reads "4: 0 / 120" 2.1 seconds
    // after the start.
    return Futures::delayed(1);
  }
};

TEST_F(GaugeTest, AGainPlaysThroughSeveralLevels) {
  auto field = [] {
    auto made = make<CachedTextField>();
    made->addChild(make<Text>());
    return made;
  };
  LevelComponent::Parts parts{field(), field(), meter};
  auto words = [&] { return parts.ctfLevel->textValue() + ": " + parts.ctfMeterText->textValue(); };
  auto levels = make<Levels>(*Director::runningScene(), parts,
                             LevelComponent::Start{.value = 40, .level = 3, .goal = 100});
  levels->heard = &heard;
  levels->sigAddValue.add(ear.get(), [this](int gain) { heard << "+" + QString::number(gain); });
  EXPECT_EQ(words(), "3: 40 / 100");
  levels
      ->addWithLevelupAnime(
          {.fromLevel = 3, .toLevel = 5, .fromValue = 40, .toValue = 10, .added = 190})
      .then(ear.get(), [this] { heard << "done"; });
  driver.run(0.6);
  EXPECT_EQ(words(), "3: 100 / 100");
  driver.run(1.5);
  EXPECT_EQ(words(), "4: 0 / 120");
  driver.until([&] { return heard.contains("done"); });
  EXPECT_EQ(words(), "5: 10 / 150");
  EXPECT_EQ(taken(), "+190 up4 up5 done");

  levels->level = 9;
  // The getters above ignore their argument, so any Object will do. At the highest level the bar
  // is full although the value is still 10.
  levels->setValue(*ear);
  EXPECT_EQ(words(), "9: MAX");
  EXPECT_EQ(meter->scaleX(), 1);
}

}  // namespace
