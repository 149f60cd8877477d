/*
 * Shows the conditions for a job as pages of rows, each with an icon, a text and, where one is
 * asked for, a button on the row below that opens the window on how to get the item. placeRows()
 * gives each condition its row, and both fitHeight() and showPage() work from it, so height and
 * paging agree. setUp() fits the height once, then fills `rows_` with page 0; the arrows refill
 * it, counting from `curPage_`.
 */
#include "ui/reward/HowToUnlockWorkWindow.h"

#include "model/itemInfo/ItemInfo.h"
#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "platform/text/Text.h"
#include "ui/parts/PaleButton.h"
#include "ui/reward/HowToGetItemWindow.h"
#include "ui/work/WorkButton.h"
#include "util/WebViewUtil.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextField.h"
#include "zel/ui/component/TmButton.h"

class HowToUnlockWorkWindowView : public ViewOf<HowToUnlockWorkWindowView> {
 public:
  static constexpr auto File = "ui/reward/how_to_unlock_work.svg";
  Part<TmButton> btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"}, btnInfo{this, "btnInfo"};
  Part<Text> tfLabel{this, "btnInfo.tfLabel"};
  Part<Node> board{this, "board"}, foot{this, "foot"}, dream{this, "dream"};
  Part<Container> job{this, "job"};
};

Future<> HowToUnlockWorkWindow::show(const Ref<Container>& container, const Ref<WorkInfo>& work,
                                     std::vector<ConditionDisplayInfo> conditions) {
  return make<HowToUnlockWorkWindow>(work, std::move(conditions))->open(container);
}

HowToUnlockWorkWindow::HowToUnlockWorkWindow(Ref<WorkInfo> work,
                                             std::vector<ConditionDisplayInfo> conditions)
    : work_(std::move(work)), conditions_(std::move(conditions)) {}

HowToUnlockWorkWindow::~HowToUnlockWorkWindow() = default;

void HowToUnlockWorkWindow::setUp() {
  HowToWindow::setUp();
  view_ = addChild(make<HowToUnlockWorkWindowView>());
  $(rows_).x(135).addTo(this);
  addTitle("以下の条件を満たすと、" + work_->name + "ができます", 24, 38);
  view_->btnLeft->sigTouch.add(this, [this] { showPage(curPage_ - 1); });
  view_->btnRight->sigTouch.add(this, [this] { showPage(curPage_ + 1); });
  view_->btnInfo->setVisible(!work_->infoPage().isEmpty());
  view_->tfLabel->setText(work_->infoButtonLabel());
  view_->btnInfo->sigTouch.add(
      this, [this] { WebViewUtil::show(Servers::content() + "/" + work_->infoPage(), *this); });
  fitHeight();
  showPage(0);
}

void HowToUnlockWorkWindow::fitHeight() {
  constexpr double DreamHeight = 164;
  std::vector<int> rows = placeRows(conditions_);
  int used = rows.empty() ? 0 : rows.back() + (conditions_.back().needDetailButton ? 2 : 1);
  bool few = used <= NUM_PER_PAGE / 2;
  view_->dream->setVisible(few);
  if (few) view_->job->addChild(WorkButton::createPicture(work_, 76));
  // Rows are counted over all pages, so the height is the same on every page, and from 8 rows on
  // nothing is cut. With 3 rows the board loses 52 * 5 - 164 = 96, as the dream needs its 164;
  // with 5 the dream is hidden and it loses 52 * 3 = 156.
  shorten(*view_->board, *view_->foot,
          ROW_HEIGHT * std::max(NUM_PER_PAGE - used, 0) - (few ? DreamHeight : 0));
}

std::vector<int> HowToUnlockWorkWindow::placeRows(
    const std::vector<ConditionDisplayInfo>& conditions) {
  std::vector<int> rows;
  int next = 0;
  for (const ConditionDisplayInfo& condition : conditions) {
    // The two rows of a condition with a button mustn't be split between pages. After seven plain
    // ones `next` is 7, so it skips to 8 and takes 8 and 9, the first two rows of page 1.
    if (condition.needDetailButton && next % NUM_PER_PAGE == NUM_PER_PAGE - 1) ++next;
    rows.push_back(next);
    next += condition.needDetailButton ? 2 : 1;
  }
  return rows;
}

void HowToUnlockWorkWindow::showPage(int page) {
  curPage_ = page;
  rows_->dropCallbacks();
  rows_->removeAllChildren();
  std::vector<int> rows = placeRows(conditions_);
  for (size_t i = 0; i < rows.size(); ++i) {
    if (rows[i] / NUM_PER_PAGE == page) addCondition(rows[i] % NUM_PER_PAGE, conditions_[i]);
  }
  // The rows ascend, so the last one tells the last page. With no conditions it is 0 and both
  // arrows are hidden.
  int lastPage = rows.empty() ? 0 : rows.back() / NUM_PER_PAGE;
  view_->btnLeft->setVisible(lastPage > 0);
  view_->btnRight->setVisible(lastPage > 0);
  enableOrPale(*view_->btnLeft, page > 0);
  enableOrPale(*view_->btnRight, page < lastPage);
}

void HowToUnlockWorkWindow::addCondition(int row, const ConditionDisplayInfo& condition) {
  addIcon(row, condition.createIconFunc(), condition.iconOffset);
  Ref<FTETextField> text = addText(row, condition.text);
  if (condition.isClear) {
    text->setTextColor(0x339933);
    $(Art::make("ui/reward/marks.svg#icon_clear"))
        .name("icon_clear")
        .pos(text->x() + text->textWidth(), text->y() + 12)
        .addTo(rows_);
  }
  // Without data the row kept for the button stays empty.
  if (!condition.needDetailButton || !condition.data) return;
  TmButton* button = addDetailButton(row + 1).get();
  button->sigTouch.add(button, [this, button, item = condition.data.toObject<ItemInfo>()] {
    // It stays disabled until the other window has closed, so that repeated touches don't stack
    // windows.
    button->setEnabled(false);
    HowToGetItemWindow::show(parent(), item).then(button, [button] { button->setEnabled(true); });
  });
}
