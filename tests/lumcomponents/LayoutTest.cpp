/*
 * Checks how layout XML becomes a tree of placed views, and how forms, labels, pictures, pages,
 * scrollers and pop-ups behave once it stands. Tests build a tree with create(), act on it by
 * touch or by method, and compare positions, pixels and recorded events. There is one tree at a
 * time: building another replaces the last, so views that a test still holds may be detached from
 * the screen. Animated changes are sampled by letting a set time pass, which makes the durations
 * in these tests part of the expectation.
 */
#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/container/UIWindow.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImageLoader.h"
#include "lumcomponents/text/UILabel.h"
#include "lumcomponents/widget/UIActivity.h"
#include "lumcomponents/widget/UISwitch.h"
#include "platform/display/Drawing.h"
#include "platform/display/Pixels.h"
#include "support/Layouts.h"
#include "support/Site.h"

namespace {

struct ToolkitLayout : LayoutTest {
  /// Where the views "a", "b" and "c" stand.
  QString places() {
    QStringList all;
    for (const char* id : {"a", "b", "c"}) {
      if (Ref<Node> view = UI::findViewById(id)) {
        // The origin goes to the stage and back into the screen's coordinates, so nested views are
        // compared on one scale however deep they stand. An id that isn't found adds nothing,
        // which shortens the result.
        QPointF place = screen->fromStage(view->toStage({}));
        all << QString("%1,%2").arg(place.x()).arg(place.y());
      }
    }
    return all.join(' ');
  }
};

TEST_F(ToolkitLayout, FormsPlaceTheirChildren) {
  // The default gap is 16 and the box is 400 x 300. In the first case c stands at 50 + 16 = 66 and
  // b at 300 - 40 = 260. In the columns, 400 - 100 - 2 * 16 = 268 is shared as 134 each, so c
  // begins at 116 + 134 + 16 = 266. In the nested vertical the inner gap stays 16 (50 + 16 = 66),
  // and the outer 24 puts c at 76 + 24 = 100. Its b begins at 350 like a, because the right
  // alignment moves the inner container and not its children.
  const std::pair<const char*, const char*> cases[] = {
      {R"(<vertical border="false"><image id="a">50</image><image id="b" alignV="bottom">40</image>
          <image id="c">60</image></vertical>)",
       "0,0 0,260 0,66"},
      {R"(<horizontal border="false"><label id="a"/><image id="b" alignH="right">80</image>
          <image id="c" alignH="right">10</image></horizontal>)",
       "0,0 320,0 294,0"},
      {R"(<columns border="false" widths="100,50%,50%"><image id="a"/><image id="b"/>
          <image id="c"/></columns>)",
       "0,0 116,0 266,0"},
      {R"(<rows border="false" gapV="0"><image id="a"/><image id="b"/><image id="c"/></rows>)",
       "0,0 0,100 0,200"},
      {R"(<frame border="false"><image id="a" x="7" y="9"/><image id="b"/></frame>)", "7,9 0,0"},
      {R"(<vertical><image id="a" includeInLayout="false">50</image><image id="b"/></vertical>)",
       "10,10 10,10"},
      // A gap doesn't carry over, and neither does an alignment into a container's children.
      {R"(<vertical border="false" gapV="24"><vertical alignH="right"><image id="a">50</image>
          <image id="b">10</image></vertical><image id="c"/></vertical>)",
       "350,0 350,66 0,100"},
      {R"(<vertical border="false"><label id="a" alignH="centre"/><label id="b" alignH="center"/>
          <image id="c" size="1x1c">20</image></vertical>)",
       "100,0 0,32 190,172"},
      {R"(<scrollVertical><image id="a">50</image><vertical border="true"><image id="b"/></vertical>
          </scrollVertical>)",
       "10,10 20,94"},
      {R"(<group border="false"><horizontal><image id="a">60</image>
          <image id="b" alignV="centre">20</image></horizontal><image id="c"/></group>)",
       "10,18 86,38 10,94"},
  };
  for (auto [xml, expected] : cases) {
    create(xml, 400, 300);
    EXPECT_EQ(places(), expected) << xml;
    // A second layout at the same size must change nothing; offsets that added up from one pass to
    // the next would show here.
    UI::layout(400, 300);
    EXPECT_EQ(places(), expected) << "laid out again: " << xml;
  }
}

TEST_F(ToolkitLayout, ReadsColoursAndNumbers) {
  // Spaces are trimmed and decimal works beside hex: 16777215 is 0xFFFFFF. The word "red" yields
  // 0x9999AA, #FFF is taken as the number 0xFFF and not widened, bad digits give 0, and a seventh
  // digit is dropped.
  EXPECT_EQ(UI::toColourVector(" # D2F4FF ,16777215,red,#FFF,#xyz,#1234567"),
            (Colours{0xD2F4FF, 0xFFFFFF, 0x9999AA, 0xFFF, 0, 0x123456}));
  // Channels are clamped one by one: 0x80 falls to 0x40 while 0x10 stops at 0 and borrows nothing
  // from its neighbour. In the same way 0xF0 stops at 0xFF when lightened.
  EXPECT_EQ(Colour::darken(0x801010), 0x400000u);
  EXPECT_EQ(Colour::lighten(0xFFFFF0), 0xFFFFFFu);
  Attributes read = Attributes().copy(R"(<a gapV="12px" gapH="7.5" width="50%"/>)");
  // "12px" is no number, so the default gap of 16 stays; 7.5 is cut to 7.
  EXPECT_EQ(std::tuple(read.paddingV, read.paddingH, read.widthH()), std::tuple(16, 7, 50.0));

  create(R"(<pages background="#000000,#FF0000,40,0"/>)");
  // The pixels fit a gradient 40 wide that starts again at each repeat: x = 41 is 1 into the
  // second strip and almost black, x = 78 is 38 into it and almost full red.
  EXPECT_LT(colourAt(41, 300), 0x200000u);
  EXPECT_GT(colourAt(78, 10), 0xE00000u);
  create(R"(<scrollVertical background="#000000,#FF0000"/>)");
  // Without a width the gradient runs down the whole height of 640, so halfway, at 320, red is
  // about 128.
  EXPECT_NEAR(colourAt(10, 320) >> 16, 128, 2);
}

TEST_F(ToolkitLayout, RefusesWhatIsNoLayoutAndLeavesNoTree) {
  // In turn: tags that don't match, an entity that points to an external file, elements nested 33
  // deep, and a null string.
  for (const QString& text :
       {QString("<a><b></a>"),
        QString(R"(<!DOCTYPE a [<!ENTITY e SYSTEM "file:///x">]><a>&e;</a>)"),
        QString("<a>").repeated(33) + QString("</a>").repeated(33), QString()}) {
    EXPECT_THROW(LayoutXml{text}, LayoutError) << text.toStdString();
  }
  // The switch before the refused tag is valid, so a tree left half built would show up as a root
  // or as a child of the screen.
  EXPECT_THROW(create("<vertical><switch/><TmButton/></vertical>"), LayoutError);
  EXPECT_FALSE(UI::root());
  EXPECT_EQ(screen->numChildren(), 0);
}

TEST_F(ToolkitLayout, ThereIsOneTree) {
  auto first = create<UIPages>(R"(<pages id="pages"><list id="one"/><list/></pages>)");
  EXPECT_EQ(UI::findViewById("pages"), Ref<Node>(first));
  auto list = UI::findViewById<UIList>("one");
  listen(first, {UIPages::COMPLETE});
  // Starts a slide that is still running when the next tree is built. Its "complete" must not
  // arrive later from the detached pages.
  first->nextPage(UIPages::SLIDE_LEFT);
  int children = screen->numChildren();

  auto second = create<UIList>(R"(<list id="two"/>)", 854, 564);
  pass(1s);
  EXPECT_EQ(taken(), "");
  EXPECT_FALSE(first->parent() || UI::findViewById("one"));
  // An equal count shows that the new tree took the old one's place rather than being added to it.
  EXPECT_EQ(screen->numChildren(), children);
  // The test's Ref keeps the old list alive, but once it is off the tree it takes no more data.
  list->setData({"late"});
  EXPECT_EQ(list->length(), 0);

  // The size was given to create(), so resizing the window doesn't change it.
  driver.resize({1408, 640});
  EXPECT_EQ(second->attributes().width, 854);
}

TEST_F(ToolkitLayout, LabelsTakeTheirLookFromTagsAndMarkup) {
  create(R"(<vertical>
      <label id="date" alignH="right" right="true"><font color="#999999" size="20">2000/12/31</font></label>
      <label id="text_multiline" change_values="true"><font size="32"/></label></vertical>)");
  auto date = UI::findViewById<UILabel>("date"), text = UI::findViewById<UILabel>("text_multiline");
  EXPECT_EQ(std::tuple(date->text(), date->height(), date->x(), date->field()->fieldWidth()),
            std::tuple("2000/12/31", 20.0, 740.0, 200.0));
  // Twenty characters of 20 need 400 in a field of 200, so the text is shrunk by half to a height
  // of 10.
  date->setText(QString("あ").repeated(20));
  EXPECT_EQ(date->height(), 10);
  EXPECT_EQ(text->text(), " ");
  // 26 characters of 32 wrap here into two lines with 8 between them, instead of shrinking like
  // the date.
  text->setText(QString("あ").repeated(26));
  EXPECT_EQ(text->height(), 32 + 8 + 32);

  // Text that doesn't parse as elements is shown as it stands, so "&amp;" keeps its letters. An
  // element without text shows as a single space.
  for (auto [markup, shown] : {std::pair{"a < b", "a < b"},
                               {"&amp;", "&amp;"},
                               {"", ""},
                               {"<b/>", " "},
                               {R"(<font size="9"/>x<font size="12">y</font>)", "xy"}}) {
    text->setXmlText(markup);
    EXPECT_EQ(text->text(), shown);
  }
  EXPECT_EQ(text->height(), 12);
}

TEST_F(ToolkitLayout, PicturesFitTheirBox) {
  // The smaller of the two ratios wins: 316 / 400 = 0.79 and 28 / 40 = 0.7 give 0.7 both ways. A
  // picture that fits is not enlarged unless stretch is set, and then each side goes its own way:
  // 128 / 64 = 2 and 128 / 32 = 4.
  const std::tuple<const char*, QSize, QPointF> cases[] = {
      {"<image>316,28</image>", {400, 40}, {0.7, 0.7}},
      {"<image>316,28</image>", {100, 20}, {1, 1}},
      {R"(<image stretch="true">128</image>)", {64, 32}, {2, 4}},
      {R"(<image width="50"/>)", {100, 900}, {0.5, 0.5}},
      {R"(<image scale="false">10</image>)", {100, 20}, {1, 1}}};
  for (auto [xml, size, scale] : cases) {
    auto box = create<UIImage>(xml);
    box->setPixels(make<Pixels>(size.width(), size.height()));
    EXPECT_EQ(QPointF(box->image()->scaleX(), box->image()->scaleY()), scale) << xml;
  }
  UIImage::addPicture("mark", [] { return make<Container>(); });
  auto box = create<UIImage>("<image>20,20,mark</image>");
  EXPECT_TRUE(box->image());
  // No picture is found under this name, so the old one is taken away while the box keeps its
  // size.
  box->setText("TmButton");
  EXPECT_FALSE(box->image());
  EXPECT_EQ(box->width(), 20);
}

TEST_F(ToolkitLayout, ALoaderShowsOnlyThePictureThatIsStillWanted) {
  Site site;
  site.pages = {{"/red.png", make<Pixels>(30, 30, 0xFFFF0000)->toPng()},
                {"/blue.png", make<Pixels>(30, 50, 0xFF0000FF)->toPng()},
                {"/art.png", "<svg/>"}};
  create(QString(R"(<vertical border="false" autoLayout="true">
      <imageLoader id="a" base="%1" cache="true" queue="true"/><imageLoader id="b" base="%1"/>
      </vertical>)")
             .arg(site.address("/")));
  auto a = UI::findViewById<UIImageLoader>("a"), b = UI::findViewById<UIImageLoader>("b");
  listen(a, {UIImageLoader::LOADED, UIImageLoader::FAILED});
  a->setText("blue.png");
  settle();
  // The blue picture is 50 high, so b moves to 50 + 16 = 66.
  EXPECT_EQ(places(), "0,0 0,66") << "the form has made room";

  a->setText("red.png");
  a->setText("blue.png");  // from the cache, and so before the red one
  a->setText("art.png");
  b->setText("red.png");
  b->setText("");
  settle();
  // The first event belongs to the blue picture loaded before this sequence, the second to the
  // cached one, and the error to art.png, whose content is no picture. The red one was replaced
  // while it loaded and reports nothing.
  EXPECT_EQ(taken(), "imageLoaded imageLoaded error");
  // A failed load leaves the last picture on show.
  EXPECT_EQ(colourAt(5, 5), 0x0000FFu);
  // The text was emptied before the red picture came, so its arrival must not fill the box.
  EXPECT_FALSE(b->image());
  EXPECT_EQ(site.asked.count("/blue.png"), 1);
}

TEST_F(ToolkitLayout, PagesChangeInAllTheirWays) {
  auto pages = create<UIPages>(R"(<pages easing="true" lazyRender="true" recycle="true">
      <vertical id="a"/><vertical id="b"/><vertical id="c"/></pages>)",
                               400, 300);
  auto all = pages->pages();
  // With lazyRender a page's views can't be found until it is shown; with recycle those of the
  // page that was left can't be found either.
  EXPECT_FALSE(UI::findViewById("b"));
  // Page numbers out of range are ignored, as is going back from the first page.
  pages->goToPage(3);
  pages->goToPage(-1, UIPages::SLIDE_LEFT);
  pages->previousPage();
  EXPECT_EQ(pages->pageNumber(), 0);

  pages->nextPage(UIPages::SLIDE_LEFT_OVER);
  pass(1ms);
  // The positions fit a quadratic ease over 160 ms: after a quarter of the time 2 * 0.25² = 0.125
  // of 400 is covered, which leaves 350. The page beneath moves a fifth as far, to -10 at that
  // moment and -80 at the end.
  for (double x : {350, 200, 50, 0}) {
    pass(40ms);
    EXPECT_EQ(all[1]->x(), x);
    EXPECT_NEAR(all[0]->x(), (x - 400) / 5, 1e-9);
  }
  EXPECT_TRUE(UI::findViewById("b") && !UI::findViewById("a"));

  pages->goToPage(2, UIPages::DRAWER_UP);
  pass(200ms);
  // The drawer stops 80 short of the top, so the page under it stays visible.
  EXPECT_EQ(all[2]->y(), 80);
  EXPECT_TRUE(all[1]->visible());
  pages->goToPage(2, UIPages::DRAWER_DOWN);
  pass(200ms);
  pages->previousPage();
  EXPECT_EQ(pages->pageNumber(), 1);
  EXPECT_FALSE(all[2]->visible());
  pages->goToPage(0);
  EXPECT_TRUE(all[0]->visible() && !all[1]->visible());
}

TEST_F(ToolkitLayout, AScrollerPassesPressesOnUntilItScrolls) {
  auto scroller = create<UIScrollVertical>(R"(<scrollVertical background="#FFF6E0" colour="#C79A62">
      <switch id="toggle"/>
      <clickableGroup id="group"><label id="a">ひとつ</label><label id="b">ふたつ</label>
        <label id="c">みっつ</label></clickableGroup><image>10,900</image></scrollVertical>)");
  auto group = UI::findViewById<UIForm>("group");
  listen(group, {UIForm::CLICK_START, UIForm::CLICKED, UIForm::CLICKED_END, UIForm::CLICK_CANCEL});
  listen(UI::findViewById("toggle"), {UISwitch::CHANGE});
  tap("toggle");
  EXPECT_EQ(taken(), "change");

  int y = static_cast<int>(placeOf("みっつ").y());
  press(500, y);
  EXPECT_EQ(colourAt(500, y), UIList::HIGHLIGHT);
  picture("group");
  driver.release();
  EXPECT_EQ(taken(), "groupClickStart groupClicked groupClickedEnd");
  EXPECT_EQ(group->index(), 2);
  EXPECT_EQ(colourAt(500, y), 0xFFFFFFu);

  driver.drag(QPointF(500, y), QPointF(500, y - 100));
  // The press goes to the group first; once the finger has moved far enough for a scroll, the
  // group gets a cancel instead of a click.
  EXPECT_EQ(taken(), "groupClickStart groupClickCancel");
  EXPECT_GT(scroller->scrollPositionY(), 80);

  settle();
  scroller->setScrollPositionY(0);
  QPointF toggle = placeOf("toggle");
  driver.press(toggle);
  // Ending where it began doesn't turn a scroll back into a tap, so the switch must not change.
  for (double way : {-100, 0}) {
    pass(50ms);
    driver.moveTo(toggle + QPointF(0, way));
  }
  driver.release();
  EXPECT_EQ(taken(), "") << "the finger has scrolled, and come back to where it began";

  auto empty = create<UIList>(R"(<list alwaysScrollBar="true"/>)");
  driver.drag({500, 100}, {500, 300});
  // Past an end the list follows at about a third of the finger's way, 60 for 200, and springs
  // back after the release.
  EXPECT_NEAR(empty->scrollPositionY(), -60, 5);
  pass(1s);
  EXPECT_EQ(empty->scrollPositionY(), 0);
}

TEST_F(ToolkitLayout, APopUpDimsTheTreeAndTheIndicatorTurns) {
  create(R"(<vertical background="#FFFFFF"><switch id="toggle"/></vertical>)");
  auto toggle = UI::findViewById<UISwitch>("toggle");
  auto one = UI::createPopUp("<vertical/>"), other = UI::createPopUp("<vertical/>", 100, 100);
  // Centred in 960 x 640: (960 - 100) / 2 = 430 and (640 - 100) / 2 = 270.
  EXPECT_EQ(QPointF(other->x(), other->y()), QPointF(430, 270));
  UI::hidePopUp(one);
  // Hiding the same window twice must count once. Otherwise the dark would lift, and the switch
  // become reachable, while the other window is still open.
  UI::hidePopUp(one);
  hold(40, 40, 50ms);
  EXPECT_FALSE(toggle->state());
  EXPECT_EQ(colourAt(300, 300), 0x999999u);
  UI::removePopUp(other);
  settle();
  hold(40, 40, 50ms);
  EXPECT_TRUE(toggle->state());

  // The dark covers all of a wide window, and goes with its tree whoever builds the next.
  driver.resize({1280, 640});
  UI::createPopUp("<vertical><label>question</label></vertical>", 100, 100);
  const Ref<Container>& layer = UI::windowLayer();
  EXPECT_EQ(layer->stageMatrix().map(layer->drawing()->bounds()), Stage::get().screen().visible());
  auto above = push<Bare>();
  // The new tree stands in another scene, yet it still replaces the one below together with its
  // pop-up.
  UI::create(above->addChild(make<Container>()), "<vertical><label>page</label></vertical>");
  see("page");
  Director::popScene();
  seeNo("page");
  create("<vertical/>");
  EXPECT_FALSE(shows("question"));
  EXPECT_EQ(screen->numChildren(), 3) << "the tree and its two layers";

  auto indicator = screen->children().back().as<UIActivity>();
  UI::showActivityIndicator();
  pass(250ms);
  UI::hideActivityIndicator();
  pass(250ms);
  // The second 250 ms add nothing to the angle, because hiding stops the turning.
  EXPECT_EQ(indicator->rotation(), 60);
}

}  // namespace
