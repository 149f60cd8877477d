/*
 * Builds a titled page whose rows come from a layout string, and passes a clicked row on to
 * `onRow`. The toolkit's tree is shared between screens, so the list is made when the page comes
 * onto the stage, and made again if it was destroyed meanwhile.
 */
#include "scenes/common/RowListPage.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class RowListBar : public ViewOf<RowListBar> {
 public:
  static constexpr auto File = "ui/row_list_bar.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnClose{this, "btnClose"};
};

}  // namespace

// Both are defined here, where `UIList` is a complete type; the header only declares it.
RowListPage::RowListPage() = default;
RowListPage::~RowListPage() = default;

void RowListPage::showList(const QString& title, const QString& rowLayout, ValueList rows) {
  using Layout = LayoutConst;
  addChild(Art::make("ui/list_page.svg#ground"));
  place_ = addChildWithMouseEnabled(make<Container>());
  place_->setY(Layout::SCENE_BAR_HEIGHT);
  auto bar = addChild(make<RowListBar>());
  bar->tfTitle->setText(title);
  bar->btnClose->sigTouch.addOnce(this, [] { Director::popScene(); });
  TouchGuard::enableMouseEventWhileActive(this);

  QString layout =
      R"(<list id="list" gapV="10" gapH="18" background="#FFFFFF,#E4F7FF,#FFFFFF" colour="#BFE3F2"
               seeThrough="true">)" +
      rowLayout + "</list>";
  // A screen that a row leads to may have built a tree of its own in between.
  sigAddedToStage().add(this, [this, layout, rows = std::move(rows)] {
    if (list_ && !list_->isDestroyed()) return;
    UI::create(place_, layout, Layout::SCREEN_WIDTH,
               Layout::SCREEN_HEIGHT - Layout::SCENE_BAR_HEIGHT);
    list_ = UI::findViewById<UIList>("list");
    // The closure keeps the rows, so a list that is built again shows the same ones.
    list_->setData(rows);
    list_->sigClicked().add(this, [this] { onRow(list_->row()); });
  });
}

void RowListPage::setListCovered(bool covered) {
  // The first flag covers the container itself, the second what lies in it; the rows need both.
  place_->setMouseEnabled(!covered);
  place_->setMouseChildren(!covered);
}

void RowListPage::finalize() {
  // If the list is gone, the tree may belong to another screen and must be left alone.
  if (list_ && !list_->isDestroyed()) UI::clear();
}
