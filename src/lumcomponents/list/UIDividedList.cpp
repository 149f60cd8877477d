/*
 * Draws a grouped list in the look of the plain one: each group's rows become the base list's
 * bands, and the space above a group becomes a bar. UIGroupedList places the groups, then calls
 * these hooks in turn while it redraws.
 */
#include "lumcomponents/list/UIDividedList.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/core/Shading.h"
#include "platform/display/Strip.h"

static const bool hasDividedListTag = UI::extend<UIDividedList>("dividedList");

UIDividedList::UIDividedList(Container* parent, const LayoutXml& xml, const Attributes& attributes)
    : UIGroupedList(parent, xml, attributes),
      headingColour_(xml.has("headingColour") ? UI::toColourValue(xml["headingColour"])
                                              : attributes.colour) {}

void UIDividedList::headingChrome(double top, double bottom) {
  double width = attributes_.width, height = bottom - top;
  bool isAuto = hasAutoLayout(), isFlat = attributes_.style7;
  auto bar = make<Shape>();
  bar->fill(isFlat ? Paint::solid(headingColour_)
                   : Shading::of(headingColour_, {isAuto ? 64 : 0, isAuto ? 0 : 64}, 0, height))
      .rect(0, 0, width, height);
  // In equal cells a bar 30 high has this line at 0. One at most 2 high and not topmost has it
  // just beneath, at its own height.
  double line = isAuto ? height - 1 : height <= 2 && top > 0 ? height : 0;
  bar->fill(attributes_.colour).rect(0, line, width, 1);
  bar->fill(isFlat ? headingColour_ : Colour::lighten(attributes_.colour, 32))
      .rect(0, height - 1, width, isFlat ? 2 : 1);
  strip_->stamp(*bar, {0, top});
}

void UIDividedList::drawGroupCell(const Group& group, int index) {
  const Row& row = group.rows[index];
  drawBand(row.top, row.bottom, index, row.record);
}

void UIDividedList::drawHighlight(const Group& group, int index) {
  const Row& row = group.rows[index];
  // Rows from 40 to 80 are lit from 41 to 80, which leaves the separators at both ends uncovered.
  highlight_->fill(highlightColour_)
      .rect(0, row.top + 1, attributes_.width, row.bottom - row.top - 1);
}
