#pragma once

#include "lumcomponents/list/UIList.h"

/// The tag "groupedList": a list whose rows stand in blocks with round ends. Its data are read in
/// order: a list of records is a group, and a text or a node before it is that group's heading.
///
///     list->setData({"くだもの", ValueList{"りんご", "みかん"}, "おやつ", ValueList{"だんご"}});
///     list->sigClicked().add(this, [this] { open(list->group(), list->index()); });
///
/// In a layout, `<data>` holds `<group label="…">` or `<group icon="…">` elements. `index`, `row`
/// and `length` speak of the current `group`. The data are never sorted.
class UIGroupedList : public UIList {
 public:
  /// A tap beside all rows. `group` is then the first one below the finger.
  static constexpr auto HEADING_CLICKED = "headingClicked";

  using UIList::UIList;

  void setData(ValueList elements) override;
  void setXmlData(const LayoutXml& xml) override;
  void setFilteredData(ValueList elements) override;
  /// Groups without a match go, with their headings.
  void filter(const QString& text, const QString& key = {}, bool caseSensitive = false,
              bool begins = false) override;
  /// Changes the headings' texts and the rows that are there, from that group on.
  bool updateRows(const ValueList& elements, int first = 0) override;
  void refresh() { setFilteredData(data_); }
  void clear() override { setData({Value(ValueList())}); }

  int group() const { return group_; }
  void setGroup(int group) { group_ = group; }
  int length() const override;
  Value row() const override;
  double indexToScrollPosition(int index) const override;
  std::optional<QRectF> rowRectangle(double y) const override;

  /// For the headings made from now on.
  void setHeadingTextColour(unsigned colour) { headingTextColour_ = colour; }
  void setHeadingShadowColour(unsigned colour) { headingShadowColour_ = colour; }

  void drawComponent() override;
  Node* findView(const QString& id, int row, int group) const override;
  void touchCancel() override;
  void destructor() override;

  /// Add to the present fill a rectangle whose upper, or lower, corners are round.
  static void curvedTop(Shape& shape, double left, double top, double right, double bottom,
                        bool style7 = true);
  static void curvedBottom(Shape& shape, double left, double top, double right, double bottom,
                           bool style7 = true);

 protected:
  struct Row {
    Value record;
    Ref<Node> node;
    double top = 0, bottom = 0;  // of its cell
  };
  struct Group {
    Ref<Node> heading, shadow;
    std::vector<Row> rows;
    double top = 0, bottom = 0;  // of its cells
  };

  void setUp() override;
  void initDraw() override { clearBands(); }
  void createRows() override;
  void layOutRows() override;
  void redrawCells() override;
  void calculateMaximumSlide() override;
  Node* rowAt(int index) const override;

  /// Draws what lies behind a heading, between these heights.
  virtual void headingChrome(double /*top*/, double /*bottom*/) {}
  virtual void drawGroupCell(const Group& group, int index);
  virtual void drawHighlight(const Group& group, int index);
  /// Each cell is as high as its own row.
  bool hasAutoLayout() const { return renderer_ && xml_.says("autoLayout", "true"); }
  double groupsBottom() const { return groups_.empty() ? top_ : groups_.back().bottom; }

  void mouseDown() override;
  void mouseUp(bool cancelled) override;
  void illuminate(int given, bool dispatch, bool show) override;
  void doCancel() override;

 private:
  const Group* currentGroup() const;
  const Row* currentRow() const;
  void addHeading(const Value& heading, Group& group);
  void placeHeading(Group& group, double y);
  void placeInEqualCells();
  void placeInOwnCells();
  QRectF cellOf(const Row& row) const;
  Paint innerFill(const Row& row, const QRectF& inner, unsigned colour) const;
  /// Finds the group and the row under the pointer.
  bool isPressButton();

  ValueList elements_;  // those that show, with the headings
  std::vector<Group> groups_;
  int group_ = -1, savedGroup_ = -1;
  bool headingClicked_ = false;
  int groupSpacing_ = 45;
  double topGroupSpacing_ = 0;
  unsigned headingTextColour_ = 0x555566, headingShadowColour_ = 0xFCFCFC;
};
