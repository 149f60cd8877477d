#pragma once

#include "lumcomponents/core/IContainerUI.h"
#include "lumcomponents/core/LumMasking.h"

class FormGroup;
class Model;

/// The general container. Its tag says how its children stand:
///
///     vertical, horizontal    one after the other; `alignV="bottom"` and `alignH="right"` stack
///                             from the other end
///     rows, columns           in equal shares, or by `heights` and `widths` such as "100,50%,50%"
///     frame                   each at its `x` and `y`
///     group, clickableGroup   one under the other, on bands with round ends
///
/// In a list, each row is such a form: it is as high as its highest child, and aligns the others
/// within that height. With `lazyRender` a form is built when it is first shown, and with `recycle`
/// it is emptied whenever it is hidden.
class UIForm : public LumMasking, public IContainerUI {
 public:
  // Events of the form itself.
  static constexpr auto CLICK_START = "groupClickStart", CLICK_CANCEL = "groupClickCancel",
                        CLICKED = "groupClicked", CLICKED_END = "groupClickedEnd",
                        LOAD = "lazyLoad", UNLOAD = "lazyUnload";

  UIForm(Container* parent, LayoutXml xml, const Attributes& attributes, bool row = false,
         bool inGroup = false);

  /// Each value goes to the component whose id is its key. Texts are plain unless they are
  /// `Markup`.
  void setData(const ValueMap& values);
  /// Shows the component and gives it room, or takes both away.
  void includeComponent(const QString& id, bool state);
  /// Builds other content, in the same manner of standing.
  void setXml(const LayoutXml& xml);

  void layout(const Attributes& attributes) override;
  void doLayout() { layout(Attributes(slot_)); }

  /// The group's row that was pressed last, or -1.
  int index() const;
  void disableClickableGroupRows(std::vector<int> rows);
  /// The scroller decides which presses reach the rows.
  void insideScroller();
  void touchCancel() override;

  /// What was built of the elements, in their order, and where each stood at the last layout.
  std::vector<Ref<Node>> components() const;
  const std::vector<double>& positions() const { return positions_; }
  const Ref<Model>& model() const { return model_; }
  bool hasPickerBackground() const { return pickerBackground_; }
  virtual void drawBackground(const Colours& colours = {});

  /// How far the children reach, by their layout sizes.
  double width() const override;
  double height() const override;

  Node* findView(const QString& id, int row, int group) const override;
  std::vector<Ref<Container>> pages() override { return {Ref<Container>(this)}; }
  const LayoutXml& xml() const override { return xml_; }
  void clear() override;
  void destructor() override;

 protected:
  void setUp() override;
  void onVisibleChanged() override;
  void onShownAgain() override { onVisibleChanged(); }
  void addBounds(const Matrix& matrix, QRectF& bounds) const override;

 private:
  enum class Mode : unsigned char { Vertical, Horizontal, Columns, Rows, Frame };
  enum class Kind : unsigned char { Component, Form, Picker, Other };
  struct Child {
    LayoutXml xml;
    Kind kind;
    Ref<Node> node;
    IComponentUI* component = nullptr;  // the node, if it is one
  };
  class Cursor;

  void readMode();
  void takeSlot(const Attributes& slot, bool wantsBorder);
  void build();
  void buildChild(Child& child, const Attributes& slot, bool isFirst, bool isLast);
  void layOutChild(const Child& child, const Attributes& slot);
  void drawBehindChildren();
  void drawPickerBackground();

  Attributes slot_;  // as it was given, before the border and the element's own size
  Mode mode_ = Mode::Vertical;
  bool startsAtY_ = false;
  bool scrolls_ = false;  // it is a scroller's content, and that paints the background
  bool row_, inGroup_;
  bool built_ = false, lazy_ = false, recycle_ = false;
  bool pickerBackground_ = false;
  std::vector<Child> laidOut_;
  std::vector<double> positions_;
  Ref<FormGroup> group_;
  Ref<Model> model_;
};
