#pragma once

#include "lumcomponents/core/LayoutXml.h"
#include "platform/display/Container.h"

class Shape;
class UIForm;

/// The bands on which the rows of a "group" form stand, and the presses on those of a
/// "clickableGroup". It is the form's first child.
class FormGroup : public Container {
 public:
  FormGroup(UIForm* form, bool clickable, bool classic)
      : form_(form), clickable_(clickable), classic_(classic) {}

  void clearBands();
  void addBand(const QRectF& area, const Ref<Node>& row, const LayoutXml& xml, bool begin,
               bool end);

  int index() const { return index_; }
  void disableRows(std::vector<int> rows) { disabled_ = std::move(rows); }
  void insideScroller() { insideScroller_ = true; }
  void touchCancel();

 protected:
  void setUp() override;

 private:
  struct Band {
    QRectF area;
    Ref<UIForm> row;  // null when it is no form
    bool begin, end, lines;
  };

  void drawBand(int index, bool pressed);
  void redraw(int pressed);
  void onDown(PointerEvent& event);
  void onUp(PointerEvent& event);
  void endPress();

  UIForm* form_;
  bool clickable_, classic_;
  bool insideScroller_ = false, pressing_ = false;
  int index_ = -1;
  std::vector<int> disabled_;
  std::vector<Band> bands_;
  Ref<Shape> shape_;
};
