/*
 * Drives buttons, sliders, inputs, lists and windows with simulated touches and typing, and checks
 * the events, geometry and pixels that result. A test builds a layout from XML with create(),
 * names the events to record with listen(), and reads them back with taken(). Each reading empties
 * the record, so an event left unread turns up in a later expectation. Time moves through pass()
 * and settle(), so their place between gestures is part of what is tested.
 */
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/container/UIRenderer.h"
#include "lumcomponents/container/UIWindow.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/navigation/UIBackButton.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/UISearch.h"
#include "lumcomponents/widget/UIButton.h"
#include "lumcomponents/widget/UISlider.h"
#include "platform/window/MouseCursor.h"
#include "support/Layouts.h"

namespace {

// GoogleTest builds a new fixture for each test, so the picture "plate" is registered before any
// layout names it as a skin.
struct ToolkitControls : LayoutTest {
  ToolkitControls() {
    UIImage::addPicture("plate", [] {
      auto plate = make<Shape>();
      plate->fill(0xFF9933).roundRect(0, 0, 80, 50, 30);
      return plate;
    });
  }
};

TEST_F(ToolkitControls, ShowInBothLooks) {
  // The %1 in style7 is the one placeholder, so the two arg() calls below put the same controls
  // side by side in both looks.
  const QString controls = R"(<vertical style7="%1" background="#F4F4F4">
      <search clearButton="true">さがす</search><search alt="true"/>
      <button>ボタン</button><button colour="#CC5544" width="400" height="60">おおきい</button>
      <button background="#224422,#66AA66,#AAFFAA,36" alt="true">まるい</button>
      <button skin="plate" width="300">え</button>
      <input prompt="なまえ" width="300"/><input password="true" width="300">ひみつ</input>
      <slider alignH="fill" value="0.3"/><slider alt="true" background="#FF9933"/></vertical>)";
  create("<columns>" + controls.arg("false") + controls.arg("true") + "</columns>");
  picture("controls");
  // The password ひみつ has three characters, so three asterisks stand in for it.
  EXPECT_TRUE(shows("***"));
  EXPECT_FALSE(shows("ひみつ"));
}

TEST_F(ToolkitControls, AButtonClicksOnlyForAPressThatEndsOnIt) {
  auto pages = create<UIPages>(R"(<pages><scrollVertical>
        <button id="go" goTo="end" transition="left" background="#000000,#111111,#222222">Go</button>
        <button id="lost" goTo="nowhere">a &amp; b</button><image>900</image>
      </scrollVertical><vertical id="end"/></pages>)");
  auto go = UI::findViewById<UIButton>("go"), lost = UI::findViewById<UIButton>("lost");
  listen(go, {UIButton::CLICKED});
  listen(lost, {UIButton::CLICKED});
  EXPECT_EQ(QSizeF(go->width(), go->height()), QSizeF(220, 38));

  // While pressed the button wears its third background colour. The finger then moves up 20, which
  // the page takes as a scroll, so the release is no click.
  press(200, 30);
  EXPECT_EQ(colourAt(200, 30), 0x222222u);
  moveTo(200, 10);
  pass(50ms);
  driver.release();
  settle();
  EXPECT_EQ(taken(), "") << "it has scrolled";

  // No page has the id "nowhere": the click is still reported, but the page number stays 0.
  tap(lost);
  EXPECT_EQ(taken(), "buttonClicked");
  EXPECT_EQ(lost->label()->text(), "a & b");
  EXPECT_EQ(pages->pageNumber(), 0);
  tap(go);
  EXPECT_EQ(taken(), "buttonClicked");
  EXPECT_EQ(pages->pageNumber(), 1);

  create(R"(<vertical><button id="plain"/></vertical>)");
  listen(UI::findViewById("plain"), {UIButton::CLICKED});
  Stage::get().hover(screen->toStage({50, 30}), 0);
  EXPECT_TRUE(MouseCursor::isHand());
  // The button is 220 wide, so x = 500 lies well outside it. The release there neither clicks nor
  // leaves the hand cursor behind.
  press(50, 30);
  moveTo(500, 30);
  driver.release();
  EXPECT_EQ(taken(), "");
  EXPECT_FALSE(MouseCursor::isHand());
}

TEST_F(ToolkitControls, ASliderFollowsTheFingerAndGoesBackWhenThePageScrolls) {
  create(R"(<scrollVertical border="false"><slider id="wide" width="228"/>
            <slider id="narrow" width="20"/><image>900</image></scrollVertical>)");
  auto wide = UI::findViewById<UISlider>("wide"), narrow = UI::findViewById<UISlider>("narrow");
  listen(wide, {UISlider::COMPLETE});
  // The value fits a travel of 200 that begins 14 in from the left: (64 - 14) / 200 = 0.25.
  press(64, 14);
  EXPECT_EQ(wide->value(), 0.25);
  // Far beyond the right end the value stops at 1, and the release reports a single "complete".
  moveTo(900, 14);
  driver.release();
  EXPECT_EQ(wide->value(), 1);
  EXPECT_EQ(taken(), "complete");

  // A press at 64 would mean 0.25, but the upward move scrolls the page, so the slider returns to
  // the 1 it had and reports nothing.
  press(64, 24);
  moveTo(64, 4);
  pass(50ms);
  driver.release();
  settle();
  EXPECT_EQ(wide->value(), 1);
  EXPECT_EQ(taken(), "");

  // With a width of 20 there is hardly room for a knob to travel; the value must still come out as
  // a plain 0.
  tap(narrow);
  EXPECT_EQ(narrow->value(), 0);
  // Text that is no number leaves the value as it was.
  wide->setText("loud");
  EXPECT_EQ(wide->value(), 1);
}

TEST_F(ToolkitControls, AnInputTakesTypingAndGetsItsPromptBack) {
  create(R"(<vertical><input id="name" prompt="なまえ" width="300"/>
            <input id="flat" style7="true"/><input id="roomy" style7="true" alt="true"/></vertical>)");
  auto input = UI::findViewById<UIInput>("name");
  EXPECT_EQ(UI::findViewById("flat")->height(), 24);
  EXPECT_EQ(UI::findViewById("roomy")->height(), 30);
  listen(input, {UIInput::TEXT_INPUT, UIBlueText::ENTER, NamedEvent::FocusOut});
  EXPECT_EQ(input->text(), "");

  tap("なまえ");
  seeNo("なまえ");
  // The newline ends the editing, so focusOut arrives before enter.
  type("ぽ\n");
  EXPECT_EQ(taken(), "textInput focusOut enter");
  EXPECT_EQ(input->text(), "ぽ");
  see("ぽ");

  // The prompt returns once the field is both empty and without focus; the tap at 800 lands beyond
  // its width of 300.
  tap(input);
  type("");
  tapAt({800, 500});
  see("なまえ");

  // Clearing the tree during editing must take the native text view away too.
  tap(input);
  UI::clear();
  EXPECT_TRUE(Driver::nativeViews().empty());
}

TEST_F(ToolkitControls, TheSearchBarFiltersItsListUntilItIsCleared) {
  auto list = create<UIList>(R"(<list><search id="find" field="label" clearButton="true"/>
      <data><Apple/><Pear/><Grape/></data></list>)");
  listen(list, {UIList::CLICK_START});
  tap("find");
  // Case is ignored: Apple and Grape contain "ap", Pear does not. Taps on the bar itself don't
  // count as row clicks.
  type("AP");
  EXPECT_EQ(list->length(), 2);
  tap("clearButton");
  EXPECT_EQ(list->length(), 3);
  EXPECT_EQ(taken(), "");
}

TEST_F(ToolkitControls, ARendererCentresItsLinesBesideItsPicture) {
  auto list = create<UIList>(R"(<list background="#FFFFFF"><renderer>
      <image id="face">80</image><unknown/><switch id="toggle" alignH="right"/>
      <label id="a"><font size="20"/></label><label id="b"><font size="20"/></label>
      </renderer></list>)");
  list->setData({ValueMap{{"face", "plate"}, {"a", "ぽむる"}, {"b", "レベル3"}},
                 ValueMap{{"face", "plate"}, {"a", "くらげ"}, {"b", "レベル9"}, {"toggle", "on"}}});
  list->doLayout();
  auto placeOf = [&](const char* id) {
    Ref<Node> view = list->findViewById(id, 1);
    return QPointF(view->x(), view->y());
  };
  // Two lines of 20 with a gap of 16 make 56, which leaves (80 - 56) / 2 = 12 above and below
  // beside the picture of 80. The second line starts at 12 + 20 + 16 = 48.
  EXPECT_EQ(placeOf("a"), QPointF(96, 12));
  EXPECT_EQ(placeOf("b"), QPointF(96, 48));
  EXPECT_EQ(placeOf("toggle"), QPointF(960 - 32 - 104, 12));
  picture("renderer");
}

TEST_F(ToolkitControls, AWindowHasButtonsAlongItsBottom) {
  create(R"(<vertical background="#FFFFFF"/>)");
  auto glossy = UI::createPopUp(
      R"(<vertical background="#8899CC" rightButton="OK"><label>つや</label></vertical>)", 420,
      200);
  auto flat = UI::createPopUp(R"(<vertical style7="true" leftButton="いいえ" rightButton="はい">
                                 <label>たいら</label></vertical>)",
                              420, 200);
  glossy->setPosition(30, 60);
  flat->setPosition(500, 360);
  picture("windows");
  const unsigned line = 0xBABABA, panel = 0xF5F5F5;
  // 210 is half of the window's 420, where a line divides the two buttons. Without a left button
  // that line goes, while the one above the buttons stays.
  EXPECT_EQ(colourAt(500 + 210, 360 + 190), line);
  flat->setLeftButtonText("");
  EXPECT_EQ(colourAt(500 + 210, 360 + 190), panel);
  EXPECT_EQ(colourAt(600, 360 + 174), line);

  flat->rightButton()->sigPointerUp().add(ear.get(), [&] { UI::removePopUp(flat); });
  tap("はい");
  seeNo("たいら");
  // The window now covers x 30 to 130, so x = 300 shows the white tree behind it at 60%: 255 * 0.6
  // = 153 = 0x99.
  glossy->resize(100, 100);
  EXPECT_EQ(colourAt(300, 100), 0x999999u) << "the dimmed tree";
}

}  // namespace
