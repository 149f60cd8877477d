/*
 * Runs the ticking of many items and the one call that follows it. The ticks live in the
 * `CheckableItem`s, so they survive a change of page, while the cells merely show them; `check`
 * changes both together. `isSelecting_` decides whether touches count. From the ticks of all pages
 * `collectIds` makes the ids for `add` or `remove`, and on success `complete` tells the list,
 * which is to call `finishSelecting`.
 */
#include "scenes/select/wishlist/BatchAddWishlistHelper.h"

#include <set>

#include "helper/wish/WishHelper.h"
#include "model/Master.h"
#include "quorbi/model/Errors.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/HandleFutureUtil.h"

namespace {

// Names at most three: of five ids, three names and "など" are shown. An id that the master doesn't
// know stands for itself.
QString refusedNames(const std::vector<int>& ids) {
  constexpr size_t Most = 3;
  QString names;
  for (size_t i = 0; i < std::min(ids.size(), Most); ++i) {
    Ref<ItemInfo> info = Master::getItemInfoById(ids[i]);
    names += "『" + (info ? info->name : QString::number(ids[i])) + "』";
  }
  return ids.size() > Most ? names + "など" : names;
}

// The limit in the text comes from the error's own data, so it isn't fixed here.
void tellBatchFailure(const Error& error) {
  bool isFull = error.kind == Error::Kind::Server && error.code == Errors::WISHLIST_IS_FULL;
  TamveloDialog::showAlert(
      "エラー",
      isFull ? "ほしいものリストに追加できる数をオーバーしました。追加できるアイテムの上限は" +
                   error.data.toString() + "種です。"
             : DisplayErrorUtil::reason(error));
}

}  // namespace

void BatchAddWishlistHelper::setUp() {
  Object::setUp();
  hideAllButtons();
  // A screen may use its buttons for other things while nothing is being ticked.
  auto whileSelecting = [this](const Ref<TmButton>& button, auto action) {
    if (!button) return;
    // The handlers stay connected after the ticking ends, so the flag is asked at each touch and
    // not when connecting.
    button->sigTouch.add(this, [this, action] {
      if (isSelecting_) action();
    });
  };
  whileSelecting(list_.checkAllButton(), [this] { checkPage(true); });
  whileSelecting(list_.unCheckAllButton(), [this] { checkPage(false); });
  whileSelecting(list_.executeBatchAddWishlistButton(), [this] { add(); });
  whileSelecting(list_.executeBatchRemoveWishlistButton(), [this] { remove(); });
  whileSelecting(list_.cancelButton(), [this] { list_.onCancelBatchAddWishlist(); });

  scene_.sigRefreshItemIconButton.add(this, &BatchAddWishlistHelper::onRefreshCell);
  scene_.sigChangePage.add(this, &BatchAddWishlistHelper::refreshCheckAllButtons);
  scene_.sigTouchItemIconButton.add(this, [this](ItemIconButton* cell) {
    if (!isSelecting_) return;
    check(*cell, !cell->icon()->checked());
    refreshCheckAllButtons();
  });
}

// Buttons that the list doesn't offer are dropped here, so callers can use the result without
// testing for null.
std::vector<Ref<TmButton>> BatchAddWishlistHelper::allButtons() const {
  std::vector<Ref<TmButton>> buttons{
      list_.checkAllButton(), list_.unCheckAllButton(), list_.executeBatchAddWishlistButton(),
      list_.executeBatchRemoveWishlistButton(), list_.cancelButton()};
  std::erase(buttons, nullptr);
  return buttons;
}

void BatchAddWishlistHelper::hideAllButtons() {
  for (const Ref<TmButton>& button : allButtons()) button->setVisible(false);
}

void BatchAddWishlistHelper::startSelecting() {
  isSelecting_ = true;
  Toast::allClear();  // the last wish's notice would lie on the buttons that come now
  for (const Ref<TmButton>& button : allButtons()) button->setVisible(true);
  // Nothing is ticked yet, so there is nothing to untick. Of these two buttons one shows at a
  // time, and a list must have both.
  list_.unCheckAllButton()->setVisible(false);
}

void BatchAddWishlistHelper::finishSelecting() {
  isSelecting_ = false;
  for (const Ref<ItemIconButton>& cell : scene_.buttons()) cell->icon()->setChecked(false);
  // The cells cover just the page on display; ticks on other pages exist only in the data and
  // would be sent with the next batch if they stayed.
  for (const Value& data : list_.checkableItems()) {
    if (auto item = elementAs<CheckableItem>(data)) item->checked = false;
  }
  hideAllButtons();
}

void BatchAddWishlistHelper::onRefreshCell(ItemIconButton* cell, const Ref<ItemInfo>& info,
                                           const Value& data) {
  auto item = elementAs<CheckableItem>(data);
  if (info) cell->data = list_.getItemInfoFromItemInfo(info);
  // Also set when there is no item, or else the cell would keep the tick of what it showed before.
  cell->icon()->setChecked(item && item->checked);
}

// Empty and hidden cells are left alone. The level matters only when ticking on a list that can
// add; unticking, and ticking in order to remove, pass without it. When the level is refused,
// neither the item nor the icon changes.
void BatchAddWishlistHelper::check(ItemIconButton& cell, bool checked) {
  auto item = elementAs<CheckableItem>(cell.itemData);
  if (!item || !cell.itemInfo() || !cell.visible()) return;
  bool isToAdd = checked && list_.executeBatchAddWishlistButton();
  if (isToAdd && !WishHelper::checkLevel(cell.itemInfo())) return;
  item->checked = checked;
  cell.icon()->setChecked(checked);
}

void BatchAddWishlistHelper::checkPage(bool checked) {
  for (const Ref<ItemIconButton>& cell : scene_.buttons()) check(*cell, checked);
  refreshCheckAllButtons();
}

void BatchAddWishlistHelper::refreshCheckAllButtons() {
  if (!isSelecting_) return;
  // Cells that `check` refused still lack a tick, so the button for ticking all stays. With no
  // visible cell at all, the one for unticking shows.
  bool lacksTick = std::ranges::any_of(scene_.buttons(), [](const Ref<ItemIconButton>& cell) {
    return cell->visible() && !cell->icon()->checked();
  });
  list_.checkAllButton()->setVisible(lacksTick);
  list_.unCheckAllButton()->setVisible(!lacksTick);
}

std::vector<int> BatchAddWishlistHelper::collectIds() const {
  std::vector<int> ids;
  for (const Value& data : list_.checkableItems()) {
    auto item = elementAs<CheckableItem>(data);
    Ref<ItemInfo> info =
        item && item->checked ? list_.getItemInfoFromCheckableItem(*item) : nullptr;
    // A count of 3 for id 5 gives 5, 5, 5, and a count of 0 still gives the id once.
    if (info) ids.insert(ids.end(), std::max(item->num, 1), info->id);
  }
  if (ids.empty()) TamveloDialog::showAlert("エラー", "アイテムが選択されていません。");
  return ids;
}

// A second touch is ignored until the first call has ended. Success and refusals of single ids
// both lead to `complete`; if the whole call fails, the ticks stay, so that the player can try
// again.
void BatchAddWishlistHelper::add() {
  if (isUnderWay_) return;
  std::vector<int> ids = collectIds();
  if (ids.empty()) return;
  setUnderWay(true);
  // The player hears how it ended, even if he has left the list by then.
  auto tell = [ids](const std::map<int, QString>& warnings) {
    if (!warnings.empty()) return TamveloDialog::showAlert("", warningMessage(warnings, ids));
    Toast::show("ほしいものに追加しました", 5);
    return Futures::success();
  };
  auto call = BusyWait::during($userData().wishItems(ids));
  // `tell` holds its own copy of the ids, because the answer comes after this method has returned.
  // It hands on the alert's future, so the steps below wait for that; after the toast they go on
  // at once.
  auto told = call.chain(&$userData(), tell);
  told.onError(&$userData(), tellBatchFailure);
  told.then(
      this,
      [this] {
        setUnderWay(false);
        complete();
      },
      [this] { setUnderWay(false); });
}

// Reached only from `add`, which hangs on this very button, so the button can't be null here.
void BatchAddWishlistHelper::setUnderWay(bool underWay) {
  isUnderWay_ = underWay;
  list_.executeBatchAddWishlistButton()->setEnabled(!underWay);
}

void BatchAddWishlistHelper::remove() {
  std::vector<int> ids = collectIds();
  if (ids.empty()) return;
  HandleFutureUtil::syncNormal($userData().removeWishItems(ids)).then(this, [this] {
    Toast::show("ほしいものを削除しました", 5);
    complete();
  });
}

// The player may have cancelled while the call was running; then the list has already ended the
// ticking.
void BatchAddWishlistHelper::complete() {
  if (isSelecting_) list_.onCompleteBatchAddWishlist();
}

QString BatchAddWishlistHelper::warningMessage(const std::map<int, QString>& warnings,
                                               const std::vector<int>& sent) {
  // The reason's wording decides the group, so the phrase must match what the server writes.
  std::vector<int> owned, others;
  for (const auto& [id, reason] : warnings) {
    (reason.contains("すでに持っているアイテム") ? owned : others).push_back(id);
  }
  // The ids are made distinct because they repeat by count. With 5, 5, 7 sent and warnings for 5
  // and 7, two of two were refused and nothing was added; compared with the three sent, it would
  // look like a partial success.
  QString message =
      warnings.size() >= std::set(sent.begin(), sent.end()).size()
          ? "ほしいものリストに追加できませんでした。\n"
          : "ほしいものリストに追加しましたが、一部のアイテムの追加に失敗しました。\n";
  if (!owned.empty())
    message += refusedNames(owned) + "は既にもっているアイテムなので追加できませんでした。";
  if (!others.empty())
    message += refusedNames(others) + "は、ほしいものリストに追加できないアイテムです。";
  return message;
}
