#include "model/ClientStatus.h"
#include "scenes/home/FreeMode.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/care/MenuMode.h"
#include "scenes/room/modes/LevelupMode.h"
#include "scenes/room/modes/ScriptMode.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "script/ScriptRuntime.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "ui/parts/LoadingIcon.h"

namespace {

struct CareJourney : Journey {
  static constexpr QPointF Floor{700, 300};

  static Ref<MyRoomScene> home() { return Director::runningScene().as<MyRoomScene>(); }
  template <class Mode>
  static bool isIn() {
    return home() && home()->currentMode().as<Mode>();
  }

  /// When all that plays is over, and has given everything back.
  void rest(Line line = Line::current()) {
    until(isIn<FreeMode>, Patience, line);
    EXPECT_TRUE(GlobalTab::instance().enable()) << line.line();
    EXPECT_TRUE(TouchManager::enableTouchArea()) << line.line();
    EXPECT_FALSE(LoadingIcon::isShown()) << line.line();
  }
  void talkThrough(Line line = Line::current()) {
    for (int taps = 0; taps < 200 && !isIn<FreeMode>(); ++taps) {
      shows("choice0") ? tap("choice0") : tapAt(Floor);
      pass(0.4s);
    }
    rest(line);
  }
  void openMenu(Line line = Line::current()) {
    rest(line);
    tapUntil("btnBath", line);
    pass(0.4s);
  }
  /// From the menu, or from the fatigue window.
  void give(const char* button, const QString& item, Line line = Line::current()) {
    tap(button, line);
    reach<SelectItemBaseScene>(Patience, line);
    for (int cell = 0; !shows(item); ++cell) tap("cell" + QString::number(cell), line);
    tap("btnChange", line);
  }
  std::string meter(const char* name) {
    return textOf(QString("tfMeter") + name).section(' ', 0, 0).toStdString();
  }
  std::string onServer(const char* field) { return std::to_string(player.number(field)); }
};

TEST_F(CareJourney, ADayWithTheCreature) {
  startAs("novice", {.with = "{'hungry': 10, 'clean': 20, 'exp': 0, 'fatigue': 30}"});
  pass(5.5s);
  tapAt(Floor);
  pass(0.5s);
  EXPECT_TRUE(isIn<FreeMode>());
  tapAt(Floor);
  until(isIn<MenuMode>);
  pass(0.5s);
  glimpse("menu");

  give("btnFood", "きのみ");
  pass(6s);
  glimpse("meal");
  EXPECT_FALSE(GlobalTab::instance().enable());
  see("ごちそうさま");
  EXPECT_EQ(meter("Food"), "10");
  seeNo("btnSkip");
  EXPECT_EQ(meter("Food"), "40");
  pass(0.7s);
  glimpse("fed");

  openMenu();
  give("btnBath", "いつものおふろ");
  see("Bath01");
  pass(2s);
  glimpse("bath");
  tap("btnSkip");
  until(isIn<FreeMode>, 0.5s);
  EXPECT_FALSE(shows("Bath01"));

  // The new level takes all fatigue away, and the stroke shows only its own share of that.
  player.change("{'exp': 99}");
  openMenu();
  tap("btnNaderu");
  see("Nadenade");
  pass(1s);
  glimpse("stroke");
  see("てへへ〜");
  EXPECT_EQ(textOf("fatigue_change_value").right(2), "-5");
  EXPECT_EQ(meter("Tired"), "25");
  pass(0.3s);
  glimpse("stroked");
  until(isIn<LevelupMode>);
  pass(1.7s);
  glimpse("new level");
  EXPECT_EQ(textOf("tfLevel"), "3");
  EXPECT_EQ(meter("Tired"), "0");
  talkThrough();

  restart();
  openMenu();
  EXPECT_EQ(textOf("tfLevel"), "3");
  EXPECT_EQ(meter("Food"), "40");
  EXPECT_EQ(meter("Bath"), "50");
  tap("btnNaderu");
  see("しばらく時間がたたないと効果がありません");
  openMenu();
  tapAt(Floor);
  rest();
}

}  // namespace
