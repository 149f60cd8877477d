/*
 * Drives menus, flippers and tab pages by touch, by the back key and by direct calls, then checks
 * the page number, the bar's title and what is on show. Pages change with a slide, so most steps
 * let 300 ms pass before they look at the result; checks made without that wait are about the
 * state during the slide. Layouts are built from XML text, and the places of labels are turned
 * from stage to screen coordinates before they are pressed.
 */
#include "lumcomponents/container/UIViewFlipper.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/navigation/UINavigationPages.h"
#include "lumcomponents/navigation/UITabPages.h"
#include "lumcomponents/picture/UIImage.h"
#include "support/Layouts.h"

namespace {

struct ToolkitNavigation : LayoutTest {
  // Presses the row at x 300 on the height of its label, then waits for the slide that the press
  // may start.
  void choose(const char* row) {
    hold(300, screen->fromStage(placeOf(row)).y(), 50ms);
    pass(300ms);
  }
  void goBackByKey() {
    KeyEvent key;
    key.key = Qt::Key_Back;
    // The key arrives with its default already prevented, and the menu must still go back without
    // stopping it.
    key.preventDefault();
    Stage::get().press(key, true);
    EXPECT_FALSE(key.isStopped());
    pass(300ms);
  }
};

TEST_F(ToolkitNavigation, LeadsDownByRowsAndBackByItsButton) {
  for (QString flat : {"false", "true"}) {
    auto navigation = create<UINavigation>(QString(R"(
        <navigation style7="%1" title="たべもの" autoTitle="label" autoFill="true" leftButton="とじる"
                    leftArrow="もどる" rightButton="OK" background="#FFFFFF">
          <list><data><a label="だんご" price="120"/><a label="もも" price="80"/></data></list>
          <vertical><label id="price"/></vertical><vertical title="さいご"/></navigation>)")
                                               .arg(flat));
    const auto& bar = navigation->navigationBar();
    picture("menu " + flat);
    EXPECT_FALSE(shows("もどる"));

    hold(300, screen->fromStage(placeOf("もも")).y(), 50ms);
    EXPECT_EQ(bar->text(), "もも");
    // The press has just started a slide to page 1, so this call must be ignored; otherwise the
    // page number below would be 2. The new layout, in contrast, has to take effect during the
    // slide: at width 900 the right button stands at 900 - 228 = 672.
    navigation->nextPage();
    navigation->layout(Attributes(0, 0, 900, 600).copy(navigation->xml()));
    pass(300ms);
    EXPECT_EQ(navigation->pageNumber(), 1) << "asked for during the slide";
    EXPECT_EQ(bar->rightButton()->x(), 900 - 228);
    // autoFill puts the price of the pressed row into the label with that id, so 80 is shown for
    // もも. The left button changes from its first-page text to the arrow text.
    EXPECT_TRUE(shows("80") && shows("もどる") && !shows("とじる"));
    picture("detail " + flat);

    navigation->nextPage();
    EXPECT_EQ(bar->text(), "さいご");
    goBackByKey();
    // This page has no title of its own; the bar must remember the label of the row that led here.
    EXPECT_EQ(bar->text(), "もも");
    tap("もどる");
    pass(300ms);
    EXPECT_EQ(bar->text(), "たべもの");
    EXPECT_TRUE(shows("とじる"));
  }
}

TEST_F(ToolkitNavigation, ItsBarMayStandBelowAndHoldAnything) {
  auto navigation = create<UINavigation>(R"(<navigation alt="true" background="#FFFFFF" title="1">
      <list><data><one/></data></list><vertical title="2"><label>two</label></vertical>
      <vertical/></navigation>)");
  auto disc = make<Shape>();
  disc->fill(0xFF0000).rect(0, 0, 30, 30);
  navigation->navigationBar()->setCentrePanel(disc);
  // The bar is 46 high and stands at the bottom of the 640 high screen, so its middle is at 640 -
  // 23 = 617.
  EXPECT_EQ(disc->boundsIn(*screen).center(), QPointF(480, 640 - 23));
  choose("one");
  EXPECT_LT(screen->fromStage(placeOf("two")).y(), 46);
  EXPECT_EQ(navigation->navigationBar()->text(), "2");
  tap("Back");
  see("one");
  EXPECT_EQ(navigation->navigationBar()->text(), "1");

  // SLIDE_DOWN with the number of the page that is up takes that page away again and does not open
  // it a second time.
  for (UIPages::Slide slide : {UIPages::SLIDE_UP, UIPages::SLIDE_DOWN}) {
    navigation->goToPage(2, slide);
    pass(300ms);
  }
  choose("one");
  EXPECT_EQ(navigation->pageNumber(), 1) << "its rows lead on after a page has come up";
}

TEST_F(ToolkitNavigation, APageThatSlidUpGoesDownAgain) {
  auto navigation = create<UINavigation>(R"(
      <navigation title="1" autoForward="false" background="#FFFFFF">
        <list><data><one/></data></list><vertical title="2"><label>two</label></vertical>
      </navigation>)");
  // With autoForward off a row does not turn the page, so this listener does. It captures a plain
  // pointer, so that the navigation does not hold a reference to itself through its own signal.
  navigation->sigEvent(UIList::CLICKED).add(ear.get(), [navigation = navigation.get()] {
    navigation->goToPage(1, UIPages::SLIDE_UP);
  });
  // The second round shows that the first left nothing behind that would stop the page from
  // sliding up again.
  for (int time = 0; time < 2; ++time) {
    choose("one");
    EXPECT_EQ(navigation->pageNumber(), 1);
    EXPECT_EQ(navigation->navigationBar()->text(), "2");
    navigation->goToPage(1, UIPages::SLIDE_DOWN);
    pass(300ms);
    EXPECT_EQ(navigation->pageNumber(), 0);
    EXPECT_EQ(navigation->navigationBar()->text(), "1");
  }
}

TEST_F(ToolkitNavigation, BackMovesOnlyTheInnermostMenu) {
  create(R"(<navigationPages id="a"><list><data><one/><two/><three/></data></list><vertical/>
      <navigationPages id="b"><list><data><four/></data></list>
        <navigationPages id="c"><list><data><five/></data></list><vertical/></navigationPages>
      </navigationPages></navigationPages>)");
  // One digit for each menu from the outside in: "210" means a on page 2, b on page 1 and c on
  // page 0.
  auto pageNumbers = [] {
    QString all;
    for (const char* id : {"a", "b", "c"}) {
      all += QString::number(UI::findViewById<UIPages>(id)->pageNumber());
    }
    return all;
  };
  // The menus lie inside one another, and each back step must move the deepest one that is not on
  // its first page: 211, 210, 200, 000.
  for (const char* row : {"three", "four", "five"}) choose(row);
  EXPECT_EQ(pageNumbers(), "211");
  EXPECT_FALSE(UI::findViewById<UINavigation>("b")->navigationBar()->visible());
  tap("Back");
  pass(300ms);
  EXPECT_EQ(pageNumbers(), "210");
  goBackByKey();
  EXPECT_EQ(pageNumbers(), "200");
  goBackByKey();
  EXPECT_EQ(pageNumbers(), "000");
}

TEST_F(ToolkitNavigation, AFlipperSettlesOnAWholePage) {
  auto flipper = create<UIViewFlipper>(R"(<viewFlipper mask="true" background="#FFFFFF">
      <vertical><button id="button">いち</button></vertical><label>に</label><label>さん</label>
      </viewFlipper>)",
                                       320, 400);
  listen(flipper->findViewById("button"), {UIButton::CLICKED});
  struct Drag {
    double by;
    Seconds time;
    int page;
  };
  // The drags build on each other, each starting from the page the last one reached. Pages are 320
  // wide, so a slow drag of 100 falls back and one of 170 passes the half at 160. Within 20 ms a
  // drag of 60 is enough to turn the page. At the first and last page a drag outwards changes
  // nothing.
  for (auto [by, time, page] : {Drag{60, 20ms, 0},
                                {-100, 200ms, 0},
                                {-170, 200ms, 1},
                                {-60, 20ms, 2},
                                {-200, 200ms, 2},
                                {60, 20ms, 1}}) {
    press(250, 200);
    moveTo(250 + by, 200);
    pass(time);
    driver.release();
    pass(500ms);
    EXPECT_EQ(flipper->pages().front()->toStage({}).x(), screen->toStage({-320.0 * page, 0}).x())
        << by;
  }
  picture("second page");
  EXPECT_NE(colourAt(160, 380), 0xFFFFFFu);
  EXPECT_EQ(colourAt(144, 380), 0xFFFFFFu);

  flipper->setPageNumber(0);
  tap("button");
  // A single click is expected, which also proves that none of the drags counted as a press of the
  // button.
  EXPECT_EQ(taken(), "buttonClicked");
}

TEST_F(ToolkitNavigation, TabsTurnTheirPages) {
  for (const char* name : {"small", "large"}) {
    UIImage::addPicture(name, [name] {
      auto icon = make<Shape>();
      icon->fill(0xFFCC33).circle(9, 9, 9);
      icon->setName(name);
      return icon;
    });
  }
  for (QString flat : {"false", "true"}) {
    auto tabs = create<UITabPages>(QString(R"(
        <tabPages style7="%1" colour="#556699" background="#FFFFFF">
          <data size="120dpi"><no/></data>
          <data size="320DPI"><a label="おへや" ldpi="small" hdpi="large"/><みせ/></data>
          <label>いち</label><label>に</label><label>さん</label></tabPages>)")
                                       .arg(flat),
                                   960, 600);
    // The 320DPI set is chosen over the 120dpi one, whatever the case of its letters, and with it
    // the hdpi picture. Each picture carries its own name, so shows() can find it.
    EXPECT_TRUE(shows("おへや") && shows("みせ") && shows("large") && !shows("small"));
    // The data names two tabs for three pages, and the third tab shows its index as its label.
    tap("2");
    see("さん");
    picture("tabs " + flat);
    press(400, 590);
    moveTo(100, 590);
    driver.release();
    tabs->goToPage(1);
    EXPECT_TRUE(tabs->button(2)->state());
    EXPECT_FALSE(tabs->button(0)->state() || tabs->button(1)->state());
    tabs->setPageNumber(0);
    EXPECT_TRUE(shows("いち") && tabs->button(0)->state() && !tabs->button(2)->state());
  }

  auto attached = create<UITabPages>("<tabPages/>", 960, 600);
  // Attaching twice must replace the tabs and not add to them: two tabs on a width of 960 put the
  // second at 480, and there is no third.
  for (int time = 0; time < 2; ++time) {
    attached->attachPages({make<Container>(), make<Container>()}, true);
  }
  EXPECT_FALSE(attached->button(2));
  EXPECT_EQ(attached->button(1)->boundsIn(*screen).topLeft(), QPointF(480, 600 - 38));
}

TEST_F(ToolkitNavigation, TheLastRowOnATabPageCanBeSeen) {
  auto tabs =
      create<UITabPages>(R"(<tabPages><list id="list" gapV="8"/><vertical/></tabPages>)", 960, 600);
  auto list = UI::findViewById<UIList>("list");
  list->setData(ValueList(40, "row"));
  list->setScrollPositionY(list->maximumSlide());
  Ref<Node> last = list->findViewById("label", 39);
  // The bottom of the last row, with its gap of 8, has to end above the top edge of the tabs.
  EXPECT_LT(last->toStage({0, last->height() + 8}).y(), tabs->button(0)->toStage({}).y());
}

}  // namespace
