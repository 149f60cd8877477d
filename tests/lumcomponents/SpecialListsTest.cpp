/*
 * Tests grouped, divided and long lists and pickers: which events a touch tells, which group and
 * row it selects, and where scrolling comes to rest. The tests fill a list from XML or by
 * setData(), touch it or move it, and then read its selection and the events gathered by listen().
 * Reading the events empties them, so an empty result means that nothing was told since the last
 * check. Touches use screen coordinates, while driver.drag() takes stage coordinates.
 */
#include "lumcomponents/list/UIDividedList.h"
#include "lumcomponents/list/UILongList.h"
#include "lumcomponents/list/UIPicker.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/UIInput.h"
#include "lumcomponents/text/UILabel.h"
#include "platform/display/Pixels.h"
#include "support/Layouts.h"
#include "support/Site.h"

namespace {

struct ToolkitSpecialLists : LayoutTest {
  /// With the finger at rest when it lets go.
  void slowDrag(QPointF from, double down) {
    press(from.x(), from.y());
    moveTo(from.x(), from.y() + down);
    pass(100ms);
    driver.release();
    pass(1s);
  }
};

// The second group is empty and the last has no label, but both still count: ごはん is row 1 of group
// 3.
const QString Groups = R"(<data><group label="くだもの"><りんご/><みかん/><もも/></group><group/>
    <group label="おやつ"><だんご/></group><group><パン/><ごはん/></group></data>)";

TEST_F(ToolkitSpecialLists, GroupedAndDividedOnesShowInBothLooks) {
  QString lists;
  for (const char* kind : {"groupedList", "dividedList"}) {
    for (const char* look : {"false", "true"}) {
      lists += QString(R"(<%1 style7="%2" gapV="8" gapH="20" groupSpacing="24" arrows="true"
          colour="#BBBBCC" background="#CCCCDD,#FFFFFF" mask="true">%3</%1>)")
                   .arg(kind, look, Groups);
    }
  }
  create("<columns>" + lists + "</columns>");
  picture("groups");
}

TEST_F(ToolkitSpecialLists, AGroupedListTellsGroupAndRow) {
  for (QString rows : {QString("<groupedList gapV='8'>"),
                       QString("<dividedList gapV='8' autoLayout='true'><horizontal>"
                               "<label id='label'/></horizontal>")}) {
    SCOPED_TRACE(rows.toStdString());
    // Both list names have 11 letters, so mid(1, 11) cuts the name for the closing tag out of
    // either opening tag.
    auto list = create<UIGroupedList>(rows + Groups + "</" + rows.mid(1, 11) + ">");
    listen(list, {UIList::CLICKED, UIGroupedList::HEADING_CLICKED});
    auto tapOn = [&](const char* text) {
      QPointF place = screen->fromStage(placeOf(text));
      hold(300, place.y(), 50ms);
      pass(300ms);
    };
    tapOn("ごはん");
    EXPECT_EQ(taken(), "clicked");
    EXPECT_EQ(QPoint(list->group(), list->index()), QPoint(3, 1));
    EXPECT_EQ(list->row()["label"], Value("ごはん"));

    tapOn("おやつ");
    EXPECT_EQ(taken(), "headingClicked");
    EXPECT_EQ(list->group(), 2);
    // A drag that starts on a heading or on a row must tell nothing and leave the selected group
    // as it was.
    slowDrag(screen->fromStage(placeOf("くだもの")), 40);
    slowDrag(screen->fromStage(placeOf("もも")), 40);
    EXPECT_EQ(taken(), "");
    EXPECT_EQ(list->group(), 2);

    list->updateRows({"あまいもの", ValueList{"ようかん"}}, 2);
    EXPECT_TRUE(shows("あまいもの") && shows("ようかん"));
    list->filter("ん", "label");
    EXPECT_FALSE(shows("もも"));
    EXPECT_TRUE(shows("おやつ") && shows("ごはん"));
    // Each filter starts from all rows, not from what the last one left: パン has no hiragana ん and
    // was hidden before, yet is found now. A group without a match loses its heading too.
    list->filter("ン", "label");
    EXPECT_FALSE(shows("くだもの"));
    tapOn("パン");
    EXPECT_EQ(list->row()["$index"], Value(0));
    EXPECT_EQ(taken(), "clicked");
    list->clear();
    hold(300, 100, 50ms);
    EXPECT_FALSE(list->row());
    taken();
  }
}

TEST_F(ToolkitSpecialLists, ALongListMakesOnlyTheRowsInViewAndReusesThemWithoutATrace) {
  auto list = create<UILongList>(R"(<longList recycle="true" background="#FFFFFF,#FFFFFF,#EEF8FF">
      <columns><label id="name"/><label id="note">なし</label></columns></longList>)");
  list->setData({});
  ValueList records;
  for (int i = 0; i < 2000; ++i) {
    ValueMap record{{"name", i}};
    if (i % 3 == 0) record["note"] = "あり";
    records.push_back(record);
  }
  list->setData(records);
  // Rows are 48 high, with 1 more for the whole list, and the view is 640 high: 96001 - 640 =
  // 95361.
  EXPECT_EQ(list->maximumSlide(), 2000 * 48 + 1 - 640);

  // The positions mix small steps, long jumps and a return to the top, so rows are reused in both
  // directions. At 300 the rows from 6 to 19 are checked.
  for (double position : {47.0, 300.0, 50'000.0, 49'900.0, list->maximumSlide(), 0.0}) {
    list->setScrollPositionY(position);
    for (int i = position / 48; i < std::min((position + 640) / 48, 2000.0); ++i) {
      ASSERT_TRUE(list->findViewById<UILabel>("name", i)) << position << " " << i;
      EXPECT_EQ(list->findViewById<UILabel>("name", i)->text(), QString::number(i));
      // Records without a note must bring back the text from the layout; a reused row could
      // otherwise still show あり from its last record.
      EXPECT_EQ(list->findViewById<UILabel>("note", i)->text(), i % 3 == 0 ? "あり" : "なし");
    }
    // About 14 rows fill the view, so fewer than 20 children shows that rows out of view are not
    // kept.
    EXPECT_LT(list->pages().front()->numChildren(), 20);
  }
  list->setScrollPositionY(48 * 1500);
  list->setData(records);
  picture("long");
  hold(300, 60, 50ms);
  // New data must not move the list: (72000 + 60) / 48 is 1501.25, so row 1501 is under the
  // finger. Back at the top it would be row 1.
  EXPECT_EQ(list->index(), 1501);
}

TEST_F(ToolkitSpecialLists, ALongListTakesKeptPicturesIntoItsNewRows) {
  Site site;
  site.pages["/a.png"] = make<Pixels>(10, 10, 0xFFFF0000)->toPng();
  auto list = create<UILongList>(R"(<longList autoLayout="true"><horizontal>
      <imageLoader id="face" cache="true"/><label id="name"/></horizontal></longList>)");
  list->setData(ValueList(100, ValueMap{{"face", site.address("/a.png")}, {"name", "row"}}));
  settle();
  list->setScrollPositionY(1000);
  // No time passes after the scroll, so the picture has to be there at once, from the cache and
  // not from a new request.
  EXPECT_TRUE(list->findViewById<UIImage>("face", 20)->image());
}

TEST_F(ToolkitSpecialLists, AnInputInARowTakesTyping) {
  for (const char* rows :
       {"<list><horizontal><input id='name' width='300'/></horizontal></list>",
        "<groupedList><renderer><input id='name' width='300'/></renderer></groupedList>"}) {
    SCOPED_TRACE(rows);
    auto list = create<UIList>(rows);
    listen(list, {UIList::CLICKED});
    ValueList records{ValueMap{{"name", "a"}}, ValueMap{{"name", "b"}}};
    // A grouped list needs one more level, so the same records become the rows of a single group.
    list->setData(list.as<UIGroupedList>() ? ValueList{Value(records)} : records);
    auto input = list->findViewById<UIInput>("name", 1, 0);
    tapAt(input->toStage({20, 12}));
    type("ぽ");
    // The typed letter replaces the b from the record, and the tap on the input does not count as
    // a click on the row.
    EXPECT_EQ(input->text(), "ぽ");
    EXPECT_EQ(taken(), "");
  }
}

TEST_F(ToolkitSpecialLists, AClassicPickerTurnsToTheValueThatIsPressed) {
  create(R"(<vertical><picker id="wheel" classic="true" gapV="5" jogable="true"><font size="20"/>
      <data><a/><b/><c/></data></picker></vertical>)");
  auto picker = UI::findViewById<UIPicker>("wheel");
  listen(picker, {UIPicker::CHANGE, UIList::CLICKED, UIList::CLICKED_END});
  QPointF next = screen->fromStage(picker->toStage({100, 120}));
  hold(next.x(), next.y(), 100ms);
  pass(1s);
  EXPECT_EQ(picker->index(), 1);
  // Values are 40 apart and the slider stands at 20 for index 0, so index 1 gives -20.
  EXPECT_EQ(picker->sliderY(), 20 - 40);
  EXPECT_EQ(taken(), "change");
}

TEST_F(ToolkitSpecialLists, APickerAlwaysComesToRestOnAValue) {
  create(R"(<vertical background="#FFFFFF"><columns gapH="0" width="600">
      <picker id="month" gapV="5" jogable="true"><font size="20"/>
        <data><a label="1月"/><a label="2月"/><a label="3月"/><a label="4月"/></data></picker>
      <picker gapV="5"><font size="20"/><data><あさ/><ひる/></data></picker>
      <picker id="last" gapV="5"><font size="20"/><data><はれ/></data></picker></columns></vertical>)");
  auto picker = UI::findViewById<UIPicker>("month");
  listen(picker, {UIPicker::CHANGE, UIList::CLICKED});
  QPointF band = screen->fromStage(picker->toStage({100, 80}));
  EXPECT_EQ(picker->index(), -1);

  // Pulling 70 down from the first value springs back to it, and a press without movement leaves
  // it there. Both tell a change, even when the index stays at 0.
  const std::pair<double, int> drags[] = {{70, 0}, {0, 0}};
  for (auto [down, index] : drags) {
    slowDrag(band, down);
    EXPECT_EQ(taken(), "change");
    EXPECT_EQ(picker->index(), index);
  }
  hold(band.x(), band.y() + 40, 50ms);
  pass(1s);
  EXPECT_EQ(picker->row()["label"], Value("2月"));
  // From index 1, a drag of 20 is exactly half of the 40 between values and falls back; 21 goes on
  // to index 2.
  slowDrag(band, -20);
  EXPECT_EQ(picker->index(), 1) << "halfway is the earlier one";
  slowDrag(band, -21);
  EXPECT_EQ(picker->index(), 2);
  EXPECT_EQ(picker->sliderY(), 20 - 2 * 40);
  // Quick enough to be thrown, but the wheel must stop at the last value, index 3.
  driver.drag(screen->toStage(band), screen->toStage(band - QPointF(0, 70)), 0.05);
  pass(2s);
  EXPECT_EQ(picker->index(), 3);
  picker->setIndex(1, true);
  pass(1s);
  UI::findViewById<UIPicker>("last")->setScrollEnabled(false);
  picture("wheels");

  taken();
  // With scrolling off, a press on the next value still tells a change, but the wheel stays on
  // index 1.
  picker->setScrollEnabled(false);
  hold(band.x(), band.y() + 40, 50ms);
  pass(1s);
  EXPECT_EQ(taken(), "change");
  EXPECT_EQ(picker->index(), 1);
  // Index 1 lies beyond the new single value, so the selection has to move to it, and without
  // telling a change.
  picker->setData({"だけ"});
  EXPECT_EQ(picker->row(), Value("だけ"));
  EXPECT_EQ(taken(), "");
}

TEST_F(ToolkitSpecialLists, APickerOnAScrollingPageTurnsAndMayBeSorted) {
  create(R"(<scrollVertical><picker id="wheel" gapV="5" sortBy="label">
      <data><d/><c/><b/><a/></data></picker><image>1200</image></scrollVertical>)");
  auto wheel = UI::findViewById<UIPicker>("wheel");
  driver.drag(wheel->toStage({100, 130}), wheel->toStage({100, 30}), 0.5);
  pass(1s);
  // The drag must turn the wheel although the page around it scrolls too.
  EXPECT_GT(wheel->index(), 0);
  // The index counts in sorted order: the data starts with d, yet index 1 has to give b.
  EXPECT_EQ(wheel->row()["label"].toText(), QString("abcd").mid(wheel->index(), 1));
}

}  // namespace
