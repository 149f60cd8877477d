#pragma once

#include "lumcomponents/container/UIScrollVertical.h"

/// The tag "viewFlipper": each child element is a page, and they stand side by side. The player
/// drags them, and they settle on the nearest one, or after a flick on the next. Dots tell which
/// one shows; `STOPPED` is sent when that is final. Only `mask="true"` hides the pages beside it.
class UIViewFlipper : public UIScrollVertical {
 public:
  UIViewFlipper(Container* parent, LayoutXml xml, const Attributes& attributes);

  int pageNumber() const;
  /// At once.
  void setPageNumber(int page);
  /// For a flipper whose element has no pages.
  void attachPages(std::vector<Ref<Container>> pages);
  /// Goes to every page, as for a form.
  void setData(const ValueMap& values);

  void layout(const Attributes& attributes) override;
  Node* findView(const QString& id, int row, int group) const override;
  std::vector<Ref<Container>> pages() override { return pages_; }
  void clear() override;

 protected:
  void setUp() override;
  void createSlider() override;
  void adjustMaximumSlide() override;
  void mouseDown() override;
  void followPointer() override;
  void onWheel(NamedEvent&) override {}  // for a list around it
  bool startMovement0() override;
  void movement() override;
  void drawScrollBar() override;
  void clearScrollBar() override {}

 private:
  double pageWidth() const { return std::max(attributes_.width, 1.0); }
  Attributes slotOfPage(const LayoutXml& content) const;

  std::vector<Ref<Container>> pages_;
  double startX_ = 0, startSlider_ = 0;  // the pointer and the pages when the press began
  double target_ = 0;
  std::optional<int> drawnPage_;
};
