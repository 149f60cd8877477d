/*
 * Exercises lists from filling and drawing their rows to clicks, scrolling, sorting, filtering and
 * life inside other containers. Most tests call build(), which makes a list with bands of known
 * height, fills it and starts recording its events; gestures then run against a clock that moves
 * by pass(). Positions on screen can therefore be worked out from row numbers, and timing limits
 * are pinned from both sides, just before and just after. What a press turns into, a click, a
 * cancel or a scroll, depends on how long the finger rests and how far it moves.
 */
#include <QApplication>
#include <QWheelEvent>

#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/Markup.h"
#include "lumcomponents/text/UILabel.h"
#include "lumcomponents/widget/UISwitch.h"
#include "platform/display/Drawing.h"
#include "platform/window/GameWindow.h"
#include "support/Layouts.h"

namespace {

// Area, White and Rule repeat the colours that build() gives its list, so change them together.
// Pressed is the highlight of a touched row.
constexpr unsigned Area = 0xD2F4FF, White = 0xFFFFFF, Rule = 0xCCCCCC, Pressed = 0x8EE1FF;

ValueList people(int count) {
  ValueList records;
  for (int i = 0; i < count; ++i) {
    // The field "own" has no view in the layout, so reading it from row() shows that the record
    // itself comes back.
    records.push_back(ValueMap{{"name", QString("ポムル %1").arg(i)}, {"level", i}, {"own", -i}});
  }
  return records;
}

struct ToolkitList : LayoutTest {
  /// Rows of 60 in bands of 108.
  void build(int rows, const QString& attributes = {}) {
    // A band is 24 + 60 + 24 = 108: the gap above, the picture, and the gap below.
    list = create<UIList>(QString(R"(
      <list id="list" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC" arrows="true" %1>
        <horizontal>
          <image id="face" background="#F7C873">60</image>
          <label id="name" alignV="centre"><font color="#663333" size="32"/></label>
          <label id="level" alignV="centre"><font color="#999999" size="20"/></label>
        </horizontal>
      </list>)")
                              .arg(attributes));
    list->setData(people(rows));
    // Listening starts after the first data is in, so filling the list can't leave events in the
    // record.
    listen(list, {UIList::CLICK_START, UIList::CLICKED, UIList::CLICKED_END, UIList::CLICK_CANCEL,
                  UIList::LONG_CLICK, UIList::REFRESH});
  }
  /// Moves the finger so far in each tick.
  void swipe(double from, double step, int ticks) {
    // The finger stays down afterwards, so the caller decides whether it rests before the release.
    // For example, swipe(500, -10, 21) ends at y = 290 after 211 ms.
    press(500, from);
    pass(1ms);
    for (int i = 1; i <= ticks; ++i) {
      moveTo(500, from + i * step);
      pass(10ms);
    }
  }
  Ref<UIList> list;
};

TEST_F(ToolkitList, DrawsItsRowsOnBands) {
  build(60);
  // The extra 1 is the rule that closes the last band.
  EXPECT_EQ(list->maximumSlide(), 60 * 108 + 1 - 640);
  // The label of 32 is centred beside the picture of 60, which adds (60 - 32) / 2 = 14.
  EXPECT_EQ(list->findViewById("name", 2)->toStage({}).y(), 24 + 2 * 108 + 14);
  EXPECT_EQ(UI::findViewById<UILabel>("level", 59)->text(), "59");
  // A row past the end finds nothing, and neither does a search without a row number.
  EXPECT_FALSE(list->findViewById("name", 60) || list->findViewById("name"));
  // A band begins with one pixel of rule and one of area colour, and the row's own colour follows
  // from the third pixel on.
  for (auto [y, colour] : {std::pair{0, Rule},
                           {1, Area},
                           {2, White},
                           {107, White},
                           {108, Rule},
                           {109, Area},
                           {110, White}}) {
    EXPECT_EQ(colourAt(700, y), colour) << y;
  }
  EXPECT_EQ(colourAt(940, 162), Rule) << "the arrow";
  EXPECT_EQ(colourAt(946, 162), White);

  // The first colour lies behind the list and the others alternate by row. The fourth record
  // brings its own $colour in place of 0x222222, and y = 482 lies below the four bands, which end
  // at 432.
  list->setColours({Area, 0x111111, 0x222222});
  list->setData({"a", "b", "c", ValueMap{{"$colour", 0x333333}}});
  for (auto [y, colour] :
       {std::pair{50, 0x111111u}, {158, 0x222222}, {266, 0x111111}, {374, 0x333333}, {482, Area}}) {
    EXPECT_EQ(colourAt(700, y), colour) << y;
  }
}

TEST_F(ToolkitList, WhatLiesBehindShowsBelowTheRowsAndNotBetweenThem) {
  build(2, R"(seeThrough="true")");
  EXPECT_EQ(colourAt(700, 1), Area);
  EXPECT_EQ(colourAt(700, 109), Area);
  // Two bands end at 216, so y = 300 is below the rows, where the area colour is no longer
  // painted.
  EXPECT_NE(colourAt(700, 300), Area);
}

TEST_F(ToolkitList, AQuickTapAndAHeldPressEachClickOnce) {
  build(60);
  press(500, 250);
  pass(50ms);
  EXPECT_EQ(taken(), "clickStart");
  // At 50 ms the press is known but not yet shown, so a touch that becomes a scroll doesn't flash.
  EXPECT_EQ(colourAt(700, 250), White);
  driver.release();
  EXPECT_EQ(taken(), "clicked");
  EXPECT_EQ(list->row()["own"], Value(-2));
  // A quick tap is highlighted after the release, so that it is seen at all. The highlight and its
  // closing event end between 160 and 170 ms later.
  pass(160ms);
  EXPECT_EQ(colourAt(700, 250), Pressed);
  pass(10ms);
  EXPECT_EQ(taken(), "listClickedEnd");
  EXPECT_EQ(colourAt(700, 250), White);

  press(500, 350);
  // A held press lights up between 75 and 85 ms. As it has been seen by then, the release ends it
  // at once, without the wait after a quick tap.
  pass(75ms);
  EXPECT_EQ(colourAt(700, 350), White);
  pass(10ms);
  EXPECT_EQ(colourAt(700, 350), Pressed);
  picture("pressed");
  pass(300ms);
  driver.release();
  EXPECT_EQ(taken(), "clickStart longClick clicked listClickedEnd");
  EXPECT_EQ(list->index(), 3);
  EXPECT_EQ(colourAt(700, 350), White);

  // A device that was busy hands both over together.
  press(500, 250);
  driver.release();
  EXPECT_EQ(taken(), "clickStart clicked");
}

TEST_F(ToolkitList, AClassicListClicksWhileTheFingerIsStillDown) {
  build(60, R"(classic="true")");
  press(500, 250);
  // A classic list reports no clickStart: the click itself comes between 25 and 35 ms after the
  // press, and the release brings only the end.
  pass(25ms);
  EXPECT_EQ(taken(), "");
  pass(10ms);
  EXPECT_EQ(taken(), "clicked");
  EXPECT_EQ(colourAt(700, 250), Pressed);
  driver.release();
  pass(200ms);
  EXPECT_EQ(taken(), "listClickedEnd");
  EXPECT_EQ(colourAt(700, 250), White);

  hold(500, 350, 300ms);
  EXPECT_EQ(taken(), "clicked listClickedEnd") << "it takes the next press too";
  EXPECT_EQ(list->index(), 3);
}

TEST_F(ToolkitList, WhatIsNoTapDoesntClick) {
  build(4, R"(header="1")");
  // Gives the index a value that the cancelled presses below must leave alone.
  list->setIndex(3);
  press(500, 250);
  moveTo(500, 230);
  driver.release();
  EXPECT_EQ(taken(), "clickStart listClickCancel") << "flicked in a moment";
  pass(1s);
  // This drag covers 30 slowly and rests before the release; it is still a cancel, not a click.
  swipe(250, 3, 10);
  pass(100ms);
  driver.release();
  EXPECT_EQ(taken(), "clickStart listClickCancel") << "dragged";
  pass(1s);
  // y = 50 falls in row 0, which header="1" takes out of clicking; y = 600 is past the four bands,
  // which end at 432.
  hold(500, 50, 100ms);
  hold(500, 600, 100ms);
  EXPECT_EQ(taken(), "") << "on the header, and below the rows";

  press(500, 250);
  pass(50ms);
  TouchEvent broken;
  broken.phase = TouchEvent::Phase::Cancel;
  Stage::get().touch(broken);
  driver.release();
  EXPECT_EQ(taken(), "clickStart listClickCancel") << "broken off by the device";
  EXPECT_EQ(list->index(), 3);

  list->setClickRow(false);
  hold(500, 250, 100ms);
  EXPECT_EQ(taken(), "");

  list->setClickRow(true);
  press(500, 250);
  pass(50ms);
  // Taking the screen off the stage ends the press with a cancel, and the later release adds
  // nothing to it.
  screen->removeFromParent();
  driver.release();
  EXPECT_EQ(taken(), "clickStart listClickCancel") << "its screen has gone";
}

TEST_F(ToolkitList, IsDraggedFlungAndBounces) {
  build(60);
  swipe(500, -10, 21);
  // The first 10 count as 3 and the other 20 ticks in full: 3 + 20 * 10 = 203.
  EXPECT_EQ(list->scrollPositionY(), 203) << "the first tick leaves an end, and is damped";
  EXPECT_NE(colourAt(955, 40), White) << "the bar";
  picture("dragged");
  // Resting before the release uses up the speed, so no fling follows.
  pass(30ms);
  driver.release();
  pass(1s);
  EXPECT_EQ(list->scrollPositionY(), 203) << "the finger had come to rest";
  EXPECT_EQ(colourAt(955, 40), White);

  swipe(600, -40, 10);
  driver.release();
  pass(3s);
  // The finger brings 203 + 400 = 603, this time without damping as the list is away from its
  // ends; the fling adds about 443.
  EXPECT_NEAR(list->scrollPositionY(), 603 + 443, 15);

  list->setScrollPositionY(9999);
  EXPECT_EQ(list->scrollPositionY(), list->maximumSlide());
  // From 500 before the end the finger covers 400, so the fling runs past the last row and has to
  // come back.
  list->setScrollPositionY(list->maximumSlide() - 500);
  swipe(600, -40, 10);
  driver.release();
  double furthest = 0;
  for (int tick = 0; tick < 10; ++tick) {
    pass(10ms);
    furthest = std::max(furthest, list->scrollPositionY());
  }
  EXPECT_GT(furthest, list->maximumSlide());
  pass(1s);
  EXPECT_EQ(list->scrollPositionY(), list->maximumSlide());

  swipe(200, 40, 5);
  driver.release();
  pass(50ms);
  // Setting a position must also stop the flight that is under way, or the list would drift on
  // from 0.
  list->setScrollPositionY(0);
  pass(1s);
  EXPECT_EQ(list->scrollPositionY(), 0) << "other rows begin at their top";

  list->glideTo(300);
  pass(300ms);
  press(500, 300);
  double held = list->scrollPositionY();
  EXPECT_GT(held, 50);
  pass(1s);
  EXPECT_EQ(list->scrollPositionY(), held) << "under the finger";
  driver.release();
  EXPECT_TRUE(taken().contains("clicked")) << "which rested";

  // A position above the top is kept as given, so the list starts out pulled down by 100.
  list->setScrollPositionY(-100);
  press(500, 50);
  picture("pulled");
  driver.release();
  pass(1ms);
  // The way back halves with each 10 ms and ends at 0 once the rest would be less than 1.
  for (double expected : {-50.0, -25.0, -12.5, -6.25, -3.125, -1.5625, 0.0}) {
    pass(10ms);
    EXPECT_EQ(list->scrollPositionY(), expected);
  }
  EXPECT_FALSE(taken().contains("clicked"));
}

TEST_F(ToolkitList, APressStopsAFlightAndClicksOnlyWhenItRests) {
  build(60);
  // Leaves the list in flight 50 ms after the release and throws away the events so far, so that
  // what follows belongs to the next press.
  auto fling = [&] {
    swipe(600, -40, 5);
    driver.release();
    pass(50ms);
    taken();
  };
  fling();
  // A press of 50 ms stops the flight but is too short to count as a click; the one of 100 ms
  // below does click, though without a clickStart.
  hold(500, 300, 50ms);
  double stopped = list->scrollPositionY();
  pass(1s);
  EXPECT_EQ(list->scrollPositionY(), stopped);
  EXPECT_EQ(taken(), "");

  fling();
  hold(500, 300, 100ms);
  EXPECT_EQ(taken(), "clicked listClickedEnd");
  // The touched row follows from where the list came to rest: at a position of 500, for example,
  // (500 + 300) / 108 gives row 7.
  EXPECT_EQ(list->index(), int(list->scrollPositionY() + 300) / 108);

  fling();
  press(500, 300);
  pass(100ms);
  moveTo(500, 200);
  pass(100ms);
  driver.release();
  EXPECT_EQ(taken(), "listClickCancel") << "it rested, and then scrolled on";
}

TEST_F(ToolkitList, FindsRowsByTheirSeparators) {
  build(1);
  ValueList records = people(50);
  list->setData(records);
  list->setIndex(49, false, true);
  // At the very bottom the last band begins at 640 - 1 - 108 = 531, so y = 535 is just inside it.
  hold(500, 640 - 105, 100ms);
  EXPECT_EQ(list->index(), 49);

  // This record brings its own layout, and its band becomes 24 + 252 + 24 = 300 high.
  records[0] = ValueMap{{"$renderer", LayoutXml("<image>10,252</image>").toValue()}};
  list->setData(records);
  EXPECT_EQ(list->scrollPositionY(), 50 * 108 + 1 - 640) << "new data moves nothing";
  list->setScrollPositionY(0);
  list->doLayout();
  list->setShowPressed(true);
  // With even bands y = 305 would be row 2. The separators put it in row 1, which runs from 300 to
  // 408.
  hold(500, 305, 100ms);
  EXPECT_EQ(list->index(), 1);
  for (auto [y, colour] : {std::pair{299, White}, {301, Pressed}, {407, Pressed}, {408, Rule}}) {
    EXPECT_EQ(colourAt(700, y), colour) << y;
  }
  EXPECT_EQ(list->indexToScrollPosition(2), 408);
}

TEST_F(ToolkitList, ATextIsPlainUnlessItIsMarked) {
  build(0);
  QString tagged = R"(<font size="90" color="#FF0000">NEW</font>)";
  list->setData({ValueMap{{"name", tagged}}, ValueMap{{"name", Markup::of(tagged)}}});
  auto plain = list->findViewById<UILabel>("name", 0),
       marked = list->findViewById<UILabel>("name", 1);
  // A plain string keeps its tags as text at the list's own size of 32; one wrapped by Markup::of
  // is read, and its font overrides size and colour.
  EXPECT_EQ(plain->text(), tagged);
  EXPECT_EQ(plain->height(), 32);
  EXPECT_EQ(marked->text(), "NEW");
  EXPECT_EQ(marked->height(), 90);
  EXPECT_EQ(marked->field()->textColor(), 0xFF0000u);

  // The label found before the update shows the new text, so rows are refilled here and not
  // rebuilt; Refs to their views stay useful.
  EXPECT_TRUE(list->updateRows(people(3)));
  EXPECT_EQ(marked->text(), "ポムル 1");
}

TEST_F(ToolkitList, SortsAndFiltersTheRecordsOfItsLayout) {
  list = create<UIList>(R"(
    <list labelField="name" sortBy="n" sortMode="numeric descending">
      <data><a name="xab" n="9"/><a name="Abc" n="10"/><a name="ABD" n="2"/></data>
      <font size="30"/>
    </list>)");
  // Numeric order gives 10, 9, 2. Compared as text, "9" would come before "10".
  EXPECT_EQ(textOf(list), "Abc xab ABD");
  EXPECT_EQ(list->indexToScrollPosition(1), 4 * 16 + 30);
  // With these flags case is ignored and the match has to be at the start, so "xab" drops out.
  list->filter("ab", "name", false, true);
  EXPECT_EQ(textOf(list), "Abc ABD");
  // ABD is now the second row, but its $index still gives its place among the unfiltered records.
  EXPECT_EQ(list->filteredData()[1]["$index"], Value(2));
  EXPECT_EQ(list->findViewById<UILabel>("label", 1)->text(), "ABD");
  list->filter("");
  EXPECT_EQ(list->length(), 3);
}

TEST_F(ToolkitList, AsksOnceForARefreshWhenItIsPulledDown) {
  build(3, R"(pullDownRefresh="true")");
  // The pull of 400 cancels the press and asks for the refresh; the text remains until new data
  // arrives through setData().
  swipe(50, 20, 20);
  see("refreshing...");
  driver.release();
  EXPECT_EQ(taken(), "clickStart listClickCancel pullRefresh");
  list->setData(people(4));
  EXPECT_TRUE(textOf(list).contains("pull down to refresh"));
}

TEST_F(ToolkitList, StandsStillInAScrollerThatReachesItsLastRow) {
  auto scroller = create<UIScrollVertical>(R"(<scrollVertical border="false" gapV="0">
      <image>10,100</image><list id="list" gapV="20"><image>60</image></list></scrollVertical>)");
  list = UI::findViewById<UIList>("list");
  list->setClickable(false);
  list->setScrollEnabled(false);
  list->setData(people(10));
  scroller->doLayout();
  // The picture takes 100 and the ten rows 20 + 60 + 20 = 100 each, so the scroller, not the list,
  // has all the way to go: 461.
  EXPECT_EQ(scroller->maximumSlide(), 100 + 10 * 100 + 1 - 640);
  hold(500, 250, 50ms);
  EXPECT_EQ(list->index(), 1);

  swipe(600, -40, 14);
  driver.release();
  pass(1s);
  EXPECT_EQ(scroller->scrollPositionY(), scroller->maximumSlide());
  EXPECT_EQ(list->scrollPositionY(), 0);
  // Scrolled by 461, y = 600 is 1061 in the scroller and 961 in the list, which is row 9.
  hold(500, 600, 50ms);
  EXPECT_EQ(list->index(), 9) << "far below the list's own slot";
}

TEST_F(ToolkitList, AListenerMayClearTheTree) {
  build(5);
  list->sigClicked().add(ear.get(), [this] { create("<vertical/>"); });
  // Drops the test's own reference, so once the listener replaces the tree nothing here keeps the
  // list alive. It must survive its own click and be freed afterwards, and its closing event no
  // longer comes.
  WeakRef<UIList> gone = std::exchange(list, nullptr);
  hold(500, 250, 50ms);
  pass(1s);
  EXPECT_EQ(taken(), "clickStart clicked");
  EXPECT_FALSE(gone);
}

TEST_F(ToolkitList, RowsOutOfSightAreNotDrawn) {
  auto bytesFor = [&](int rows) {
    build(rows);
    list->setScrollPositionY(1000);
    // Rendering a picture makes the rows draw, so the byte count covers this scroll position.
    driver.picture();
    return Drawing::rasterBytes();
  };
  size_t few = bytesFor(30);
  // Ten times the rows may cost at most a tenth more memory.
  EXPECT_LT(bytesFor(300), few * 1.1);
  list->setScrollPositionY(200 * 108 + 50);
  // Row 200 starts 50 above the screen, so y = 5 is 55 into its band, on the picture that spans 24
  // to 84.
  EXPECT_EQ(colourAt(40, 5), 0xF7C873u) << "a row that begins above the screen";
  EXPECT_EQ(colourAt(40, 635), 0xF7C873u);
}

TEST_F(ToolkitList, TheMouseWheelScrollsIt) {
  build(60);
  for (auto [steps, position] : {std::pair(-2, 160), {-1, 240}, {9, 0}}) {
    // Qt counts 120 for one notch of a wheel, and a notch moves the list by 80: two give 160, one
    // more 240. Nine notches back stop at the top.
    QWheelEvent wheel({500, 300}, {}, {}, {0, 120 * steps}, {}, {}, Qt::NoScrollPhase, false);
    QApplication::sendEvent(GameWindow::current(), &wheel);
    settle();
    EXPECT_EQ(list->scrollPositionY(), position);
  }
}

TEST_F(ToolkitList, ATouchpadScrollsItWhileTheFingersMove) {
  build(60);
  for (int i = 0; i < 50; ++i) {
    QWheelEvent wheel({500, 300}, {}, {}, {0, -12}, {}, {}, Qt::NoScrollPhase, false);
    QApplication::sendEvent(GameWindow::current(), &wheel);
    pass(7ms);
  }
  // Fifty events of 12 make 600, or five notches, so 400 in the end. More than 300 must be there
  // already while events still come in.
  EXPECT_GT(list->scrollPositionY(), 300);
  settle();
  EXPECT_EQ(list->scrollPositionY(), 400);
}

TEST_F(ToolkitList, ASettingsPageMovesItsSwitchesAndSlidesOn) {
  auto pages = create<UIPages>(R"(
    <pages id="pages">
      <list id="sound" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC">
        <horizontal>
          <label id="label" alignV="centre"><font color="#663333" size="32"/></label>
          <switch id="toggle" alignH="right">ON,OFF</switch>
        </horizontal>
      </list>
      <vertical id="about"><label><font color="#663333" size="32">つぎのページ</font></label></vertical>
    </pages>)");
  list = UI::findViewById<UIList>("sound");
  list->setData({ValueMap{{"label", "BGM"}, {"toggle", "on"}},
                 ValueMap{{"label", "効果音"}, {"toggle", "off"}}});
  auto music = list->findViewById<UISwitch>("toggle", 0);
  auto effects = list->findViewById<UISwitch>("toggle", 1);
  listen(list, {UIList::CLICKED});
  listen(music, {UISwitch::CHANGE});
  // The row's click flips its switch by hand; a touch on the switch itself doesn't click the row.
  list->sigClicked().add(ear.get(),
                         [&] { list->findViewById<UISwitch>("toggle", list->index())->change(); });
  picture("switches");
  EXPECT_EQ(colourAt(855, 55), 0x4CD263u);

  hold(930, 55, 400ms);
  EXPECT_TRUE(music->state()) << "held long on its right half";
  tap(music);
  // The hold reports a change although the switch stays on, and the tap then turns it off.
  EXPECT_EQ(taken(), "change change") << "and the row reports nothing";
  EXPECT_FALSE(music->state());
  drag(music, {5, 60});
  EXPECT_EQ(taken(), "") << "by a finger that scrolls";
  EXPECT_FALSE(music->state());
  tap("効果音");
  EXPECT_EQ(taken(), "clicked");
  // The knob glides, so right after the tap it is still in the first half of its way.
  EXPECT_GT(effects->knobPosition(), 0);
  EXPECT_LT(effects->knobPosition(), 0.5);
  pass(500ms);
  EXPECT_EQ(effects->knobPosition(), 1);
  EXPECT_EQ(music->knobPosition(), 0);
  picture("flipped");

  listen(pages, {UIPages::CHANGE, UIPages::COMPLETE});
  EXPECT_TRUE(pages->goToPageId("about", UIPages::SLIDE_LEFT));
  pass(85ms);
  // Halfway through the slide both pages are 960 / 2 = 480 from their places.
  EXPECT_EQ(pages->pages()[0]->x(), -480);
  EXPECT_EQ(pages->pages()[1]->x(), 480);
  // A page change during a slide is ignored: the slide goes on to page 1 and completes once.
  pages->goToPage(0);
  EXPECT_EQ(taken(), "change");
  pass(80ms);
  EXPECT_EQ(taken(), "changeComplete");
  EXPECT_EQ(pages->pageNumber(), 1);
  EXPECT_FALSE(shows("BGM"));
  EXPECT_EQ(see("about")->toStage({}), screen->toStage({10, 10}));
}

}  // namespace
