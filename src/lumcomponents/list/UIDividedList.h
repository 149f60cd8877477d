#pragma once

#include "lumcomponents/list/UIGroupedList.h"

/// The tag "dividedList": groups of the plain list's rows, each under a bar across the whole width.
/// `headingColour` is that of the bars.
class UIDividedList : public UIGroupedList {
 public:
  UIDividedList(Container* parent, const LayoutXml& xml, const Attributes& attributes);

  /// From the next layout on.
  void setHeadingColour(unsigned colour) { headingColour_ = colour; }
  void drawComponent() override { UIList::drawComponent(); }

 protected:
  void headingChrome(double top, double bottom) override;
  void drawGroupCell(const Group& group, int index) override;
  void drawHighlight(const Group& group, int index) override;
  void calculateMaximumSlide() override { setContentHeight(groupsBottom() + 1); }

 private:
  unsigned headingColour_;
};
