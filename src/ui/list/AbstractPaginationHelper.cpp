/*
 * Carries a page from its source into the list. A button or `show` moves the source's position and
 * hands the future page to `await`, which marks the screen busy until `onPage` or the error
 * handler frees it. The buttons do nothing while a page is awaited, so a player can't start two
 * moves at once. Rows are replaced only after a page with records has come.
 */
#include "ui/list/AbstractPaginationHelper.h"

#include "lumcomponents/UI.h"
#include "platform/text/Text.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/PaleButton.h"
#include "util/DisplayErrorUtil.h"

AbstractPaginationHelper::AbstractPaginationHelper(Ref<UIList> uiList,
                                                   Ref<PaginationData> paginationData)
    : uiList(std::move(uiList)), paginationData(std::move(paginationData)) {}

AbstractPaginationHelper::~AbstractPaginationHelper() = default;

void AbstractPaginationHelper::setUp() {
  Object::setUp();
  uiList->sigClicked().add(this, [this] { onSelected(uiList->index(), uiList->row()); });
}

void AbstractPaginationHelper::initializePageElement(Ref<TmButton> prevButton,
                                                     Ref<TmButton> nextButton, Ref<Text> pageText) {
  prevButton_ = std::move(prevButton);
  nextButton_ = std::move(nextButton);
  pageText_ = std::move(pageText);
  prevButton_->sigTouch.add(this, &AbstractPaginationHelper::onPrev);
  nextButton_->sigTouch.add(this, &AbstractPaginationHelper::onNext);
  refreshPageElement();
}

// The position is set before the fetch, since the source fetches whatever page it stands at. The
// scroll position has to wait in a field until the rows are there.
void AbstractPaginationHelper::show(int page, double y) {
  paginationData->setCurrentPage(page);
  nextScrollPosition_ = y;
  await(paginationData->getInitialData());
}

void AbstractPaginationHelper::onNext() {
  if (fetching_.isOn()) return;
  // A first page that has failed is tried again.
  await(paginationData->getCurrentData() ? paginationData->getNextData()
                                         : paginationData->getInitialData());
}

void AbstractPaginationHelper::onPrev() {
  if (!fetching_.isOn() && paginationData->currentPage() > 0) await(paginationData->getPrevData());
}

void AbstractPaginationHelper::await(const Future<ValueList>& page) {
  fetching_.set(true);
  auto onError = [this](const Error& error) {
    if (!fetching_.isOn()) return;  // the limit of a wait that `show` has begun anew
    fetching_.set(false);
    onErrorGettingData(error);
  };
  // The time limit runs for this wait only; the source may still receive and keep a page that
  // comes later.
  page.within(timeoutSec).then(this, &AbstractPaginationHelper::onPage, onError);
}

void AbstractPaginationHelper::onPage(const ValueList& page) {
  fetching_.set(false);
  // A source without a known total may lead here: when the last page is full, say 20 records at 20
  // per page, there seems to be a next one, and it comes empty.
  if (page.empty()) {
    TamveloDialog::showAlert("エラー", "これ以上、データはありません");
    paginationData->rollback();
    if (nextButton_) enableOrPale(*nextButton_, false);
    return;
  }
  uiList->setData(createListData(page));
  // The position serves once. A page reached by the buttons afterwards begins at the top.
  uiList->setScrollPositionY(std::exchange(nextScrollPosition_, 0));
  refreshPageElement();
  // The list may be destroyed during the short delay, so it is asked again before the rows are
  // touched.
  Clock::after(this, 0.05, [this] {
    if (!uiList->isDestroyed()) procAfterComplete();
  });
}

void AbstractPaginationHelper::onErrorGettingData(const Error& error) {
  paginationData->rollback();
  TamveloDialog::showAlert("エラー",
                           "データ取得に失敗しました。 " + DisplayErrorUtil::reason(error));
}

void AbstractPaginationHelper::refreshPageElement() {
  // Each part may be null, as the helper also works without buttons, and `show` may come before
  // they are given.
  if (nextButton_) enableOrPale(*nextButton_, paginationData->isAvailableNext());
  if (prevButton_) enableOrPale(*prevButton_, paginationData->currentPage() > 0);
  if (pageText_) pageText_->setText(pageText());
}

// With a known total, page 0 of 5 reads "1 / 5". Otherwise the records are counted: page 2 at 20
// per page with 7 records has 40 before it and reads "41通 〜 47通".
QString AbstractPaginationHelper::pageText() const {
  int page = paginationData->currentPage(), total = paginationData->totalPage();
  if (total >= 0) return QString("%1 / %2").arg(page + 1).arg(total);
  const auto& records = paginationData->getCurrentData();
  if (!records) return "1通 〜";
  int before = page * paginationData->lengthPerPage();
  return QString("%1通 〜 %2通").arg(before + 1).arg(before + records->size());
}

void AbstractPaginationHelper::dispose() {
  // The tree may be another screen's by now.
  if (!uiList->isDestroyed()) UI::clear();
  Object::dispose();
}

void AbstractPaginationHelper::dropCallbacks() {
  // The answers that would end the wait don't arrive any more, so it has to end here, or the
  // screen would stay busy.
  fetching_.set(false);
  Object::dropCallbacks();
}
