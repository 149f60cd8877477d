#pragma once

#include <map>
#include <tuple>

#include "lumcomponents/container/UIScrollVertical.h"

class Strip;
class UIInput;
class UILabel;
class UIRefresh;
class UISearch;

/// The tag "list": one row for each record, built from the element inside the tag. A record is a
/// map whose keys are the ids of that element's views; other keys are the screen's own.
///
///     list->setData({ValueMap{{"name", user->name}, {"toggle", "on"}, {"user", user}}, …});
///     list->sigClicked().add(this, [this] { open(list->row()["user"].toObject<UserData>()); });
///     list->findViewById<UIImage>("face", 3)->setImage(picture);
///
/// Labels show a text as it is, unless it is `Markup`. Pictures take a node, pixels or an address.
/// These keys speak to the list itself: `$colour` and `$lines` of the row's band, `$highlight`, and
/// `$renderer`, another element for this row. A list without an element shows one label a row.
///
/// The first colour of `background` fills the list, and the others the rows in turn.
/// `arrows="true"` puts an arrow at the end of each.
class UIList : public UIScrollVertical {
 public:
  // Events. All but the last two bubble. They carry nothing: read `index` or `row`.
  static constexpr auto CLICK_START = "clickStart", CLICKED = "clicked",
                        CLICKED_END = "listClickedEnd", CLICK_CANCEL = "listClickCancel",
                        LONG_CLICK = "longClick", REFRESH = "pullRefresh";

  static inline unsigned HIGHLIGHT = 0x9999FF;  // of the pressed row, in lists made from now on
  static inline int LONG_CLICK_THRESHOLD = 20;  // ticks
  static inline QString PULL_DOWN_TEXT = "pull down to refresh", REFRESH_TEXT = "refreshing...";

  UIList(Container* parent, LayoutXml xml, const Attributes& attributes);
  ~UIList() override;

  // Records.

  /// Builds all rows anew. `index` and the scroll position stay as they are.
  virtual void setData(ValueList records);
  const ValueList& data() const { return data_; }
  /// Fills the rows that are there, from that one on; `data` stays as it is. True when the rows
  /// were too few.
  virtual bool updateRows(const ValueList& records, int first = 0);
  /// One record for each child element: its attributes, or without any its tag as "label".
  virtual void setXmlData(const LayoutXml& xml);
  /// Shows only the records in whose value of that key the text stands, or all for an empty text.
  /// Unless case counts, the text must be in lower case.
  virtual void filter(const QString& text, const QString& key = {}, bool caseSensitive = false,
                      bool begins = false);
  /// The records that have rows.
  const ValueList& filteredData() const { return filteredData_; }
  virtual void setFilteredData(ValueList records);
  virtual int length() const { return static_cast<int>(separators_.size()); }
  /// What the rows cover while nobody scrolls, in the list's own units.
  QRectF rowsAtRest() const { return {0, 0, attributes_.width, length() ? contentHeight_ : 0}; }
  void clear() override { setData({}); }

  // The chosen row.

  /// A row was tapped. A control in the row, such as a switch, keeps its taps to itself.
  Signal<NamedEvent&>& sigClicked() { return sigEvent(CLICKED); }
  /// The row that was pressed or set last, or -1.
  int index() const { return index_; }
  /// Its record, or nothing.
  virtual Value row() const;
  /// Its form, or null.
  Ref<Container> rowContainer() const;
  /// Highlights the row only in a list that shows the pressed one.
  void setIndex(int value) { setIndex(value, false, false, showPressed_); }
  /// `move` scrolls there at once; `animate` alone lets the content spring there.
  void setIndex(int value, bool animate, bool move = false, bool highlight = false,
                double offset = 0);
  /// The scroll position at which that row stands at the top.
  virtual double indexToScrollPosition(int index) const;
  std::optional<QRectF> rowRectangle(double y) const override;

  void clearPressed();
  /// Ends the click, now or when its highlight has had its time.
  void endPressed(bool delay = false);
  /// Presses the row under the pointer and leaves it highlighted. True when that was reported.
  virtual bool doClickRow(bool dispatch = true);

  // Settings. They show at the next `setData` or layout.

  /// Off: the rows don't react, and the list only scrolls.
  void setClickRow(bool clickRow) { clickRow_ = clickRow; }
  /// On: the clicked row stays highlighted.
  bool showPressed() const { return showPressed_; }
  void setShowPressed(bool show) { showPressed_ = show; }
  void setHighlightPressed(bool highlight) { highlightPressed_ = highlight; }
  void setLabelField(const QString& key) { labelField_ = key.isEmpty() ? "label" : key; }
  void setColours(Colours colours) { colours_ = std::move(colours); }
  void setArrows(bool arrows) { arrows_ = arrows; }
  /// So many of the first rows never react.
  int header() const { return header_; }
  void setHeader(int rows) { header_ = rows; }
  const LayoutXml& rendererXML() const { return renderer_; }
  virtual void setRendererXML(const LayoutXml& xml);
  void setSearchVisible(bool visible);
  void setScrollEnabled(bool enabled) override;
  Ref<Model> model() const override;

  void layout(const Attributes& attributes) override;
  void doLayout() override { layout(Attributes(attributes_)); }
  /// The list's own fill. With seeThrough="true", what lies behind shows where no row is.
  void drawComponent() override;
  Node* findView(const QString& id, int row, int group) const override;
  void touchCancel() override;
  void destructor() override;

 protected:
  void setUp() override;
  void createSlider() override;
  void adjustMaximumSlide() override {}
  void doLayoutHandler(NamedEvent& event) override;

  // Rows and their bands.
  virtual void clearCells();
  virtual void initDraw();
  /// Makes the rows of `filteredData_`, and draws their bands.
  virtual void createRows();
  /// Fits them to a new slot.
  virtual void layOutRows();
  /// The band from the last separator down to this one.
  virtual void drawCell(double separator, int index, const Value& record);
  virtual void redrawCells();
  virtual void calculateMaximumSlide();
  virtual Node* rowAt(int index) const;

  /// A row that shows the record, as the content's last child.
  Ref<Node> createRow(const Value& record, const QString& name);
  void fillInValues(Node& row, const Value& record);
  void layOutRow(Node& row);
  static void removeRow(const Ref<Node>& row);
  /// Between a row and the separators above and below it.
  double rowInset() const { return (renderer_ ? 1 : 2) * attributes_.paddingV; }
  /// Takes all bands away but that of the refresh header.
  void clearBands();
  void drawBand(double top, double separator, int index, const Value& record);
  void drawColumnLines(double top, double bottom, Node* row, const Value& record);
  void stampRect(const QRectF& area, unsigned colour);
  void stampArrow(QPointF tip);
  /// The record's `$colour`.
  static std::optional<unsigned> ownColour(const Value& record);
  double lineGap() const;
  /// The content is so high, and can be scrolled that much beyond.
  void setContentHeight(double height, double beyond = 0);

  // Presses.
  void mouseDown() override;
  void mouseMove() override;
  void pressButton(bool show) override;
  void mouseUp(bool cancelled) override;
  void stopMovement() override;
  void clickUp() override;
  /// Makes that row the pressed one, or without one the row under the pointer.
  virtual void illuminate(int given = -1, bool dispatch = true, bool show = true);
  /// False, and the row that was chosen before, when `index` names none that reacts.
  virtual bool pressedCellLimits();
  bool isHighlighted(const Value& record) const;
  virtual void activate(bool dispatch);
  virtual void dispatchClickedEnd();
  virtual void doCancel();

  Ref<Strip> strip_;  // the content
  Ref<Shape> highlight_;
  LayoutXml renderer_;
  Attributes rendererAttributes_;
  ValueList data_, filteredData_;
  Colours colours_;
  double top_ = 0;  // where the rows begin, below the search field
  int cellHeight_ = -1;
  int index_ = -1;
  int savedIndex_ = -1;  // before this press
  unsigned highlightColour_ = HIGHLIGHT;
  bool clickRow_ = true, arrows_ = false;
  bool rowPressed_ = false;
  bool building_ = false;  // rows are being made, and their pictures ask for no layout

 private:
  void readSettings();
  void createSearch(const LayoutXml& xml);
  void measureRows();
  void buildRows();
  void autoLayoutRows();
  Ref<Container> newRow(const LayoutXml& xml);
  Ref<UILabel> newLabel();
  double bandTop(int index) const { return index == 0 ? top_ : separators_[index - 1]; }
  int indexAt(double y) const;
  void coverStillRows();
  void checkPull();
  Ref<UIInput> inputUnderFinger();

  std::vector<double> separators_;  // below each row
  // Bands of one size and colour share their drawing.
  std::map<std::tuple<double, double, unsigned>, Ref<Shape>> rects_;
  Ref<Shape> arrow_;
  Ref<Shape> stillRows_;  // unseen; takes the presses beyond the slot
  Ref<UISearch> search_;
  Ref<UIRefresh> refresh_;
  Ref<Model> model_;
  QString labelField_;
  int header_ = 0;
  bool showPressed_ = false, highlightPressed_ = true;
  bool refreshing_ = false;
  Clock::Timer highlightTimer_ = 0;
};
