/*
 * Decides which of up to three buttons fits the item on show, and carries out the touch on it. The
 * choice is made from the viewer's wishlist, and the item is kept in shown_ for later refreshes. A
 * touch on add or edit asks for the current item anew, passes the level check and starts an action
 * whose future tells whether the button goes dark. Kinds wished for by number go through a
 * chooser; others are sent at once, and a failed call refreshes the buttons.
 */
#include "helper/wish/WishHelper.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "scenes/select/ItemSelectableScene.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/editor/WishNumComponent.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

namespace {

Ref<ItemInfo> wishedFor(const Ref<ItemInfo>& info) {
  auto recipe = info.as<ItemInfoRecipe>();
  return recipe ? recipe->makeItemInfo() : info;
}

bool isWishedByNumber(const Ref<ItemInfo>& info) {
  return info.as<ItemInfoDeco>() || info.as<ItemInfoMaterial>();
}

}  // namespace

WishHelper::WishHelper(ItemSelectableScene* scene, Ref<TmButton> add, Ref<TmButton> remove,
                       Ref<TmButton> edit)
    : scene_(scene), add_(std::move(add)), remove_(std::move(remove)), edit_(std::move(edit)) {}

WishHelper::WishHelper(Ref<ItemInfo> info, Ref<TmButton> add, Ref<TmButton> remove,
                       Ref<TmButton> edit)
    : fixed_(std::move(info)),
      add_(std::move(add)),
      remove_(std::move(remove)),
      edit_(std::move(edit)) {}

void WishHelper::setUp() {
  Object::setUp();
  hideButtons();
  // Only the add button may be null; edit and remove have to be given.
  if (add_) add_->sigTouch.add(this, [this] { onTouch(add_.get(), &WishHelper::addWishlist); });
  edit_->sigTouch.add(this, [this] { onTouch(edit_.get(), &WishHelper::editWishlist); });
  remove_->sigTouch.add(this, &WishHelper::onRemove);
  // The wishlist may have changed on the screen that lay above.
  screen()->sigSceneActive.add(this, [this] {
    if (shown_) refreshVisibleButton(shown_);
  });
}

// For a fixed item this is whatever scene runs at the time of the call, so setUp has to run while
// the helper's own screen is the running one.
Ref<Scene> WishHelper::screen() const {
  return scene_ ? Ref<Scene>(scene_.lock()) : Director::runningScene();
}

Ref<ItemInfo> WishHelper::currentInfo() const {
  return scene_ ? scene_.lock()->selectedInfo() : fixed_;
}

Ref<Item> WishHelper::currentItem() const {
  return scene_ ? scene_.lock()->selectedItem() : Item::create(fixed_->id, 1);
}

void WishHelper::hideButtons() {
  shown_ = nullptr;
  for (const Ref<TmButton>& button : {add_, remove_, edit_}) {
    if (button) button->setVisible(false);
  }
}

void WishHelper::refreshVisibleButton(const Ref<ItemInfo>& info, bool refuseHatena) {
  // Resolved before the buttons are hidden, because info may be a reference to shown_ itself,
  // which hideButtons sets to null.
  Ref<ItemInfo> item = wishedFor(info);
  hideButtons();
  if (!item || ItemInfoUtil::isInternal(*item)) return;
  if (refuseHatena && item.as<ItemInfoHatena>()) return;

  // Set even if the add button turns out to be missing, so that the next activation of the screen
  // looks again.
  shown_ = item;
  bool isListed = UserData::viewer()->getWishItem(item) != nullptr;
  bool byNumber = isWishedByNumber(item);
  const Ref<TmButton>& button = !isListed ? add_ : byNumber ? edit_ : remove_;
  if (!button) return;
  button->setVisible(true);
  // A kind that isn't wished for by number can be added only while the player has none of it; with
  // one in his possession the add button shows, but dark. For listed items this also lights a
  // button again that an earlier touch had darkened.
  button->setEnabled(isListed || byNumber || ItemInfoUtil::getHaveItemNum(*item) == 0);
}

bool WishHelper::checkLevel(const Ref<ItemInfo>& info) {
  if (!isWishedByNumber(wishedFor(info)) || UserData::viewer()->enableDecoItem()) return true;
  TamveloDialog::showAlert("",
                           "デコアイテム・素材アイテムはレベル9以上にならないと、利用できません。");
  return false;
}

void WishHelper::onTouch(TmButton* button,
                         Future<bool> (WishHelper::*action)(const Ref<ItemInfo>&)) {
  Ref<ItemInfo> info = currentInfo();
  if (!info || !checkLevel(info)) return;
  (this->*action)(info).then(this, [button](bool done) {
    if (done) button->setEnabled(false);
  });
}

void WishHelper::onRemove() {
  Ref<ItemInfo> info = currentInfo();
  if (!info) return;
  removeWishlist(info);
  sigStartRemove.dispatch(info);
  // Dark without waiting for the server; should the call fail, the error handler in send refreshes
  // the buttons.
  remove_->setEnabled(false);
}

Future<bool> WishHelper::addWishlist(const Ref<ItemInfo>& info) {
  // The limit counts kinds, not pieces: with 39 on the list a fortieth may be added, with 40
  // nothing more.
  if (std::ssize(UserData::viewer()->wishItemIds) >= MaxKinds) {
    TamveloDialog::showAlert(
        "", "既にほしいものリストには" + QString::number(MaxKinds) +
                "種のアイテムが追加されています。これ以上、追加することはできません。");
    return Futures::success(false);
  }
  Ref<ItemInfo> item = wishedFor(info);
  if (isWishedByNumber(item)) return answerOf(*openChooser(item, 1));
  send($userData().wish(item, 1), item->name + "をほしいものに追加しました");
  return Futures::success(true);
}

Future<bool> WishHelper::editWishlist(const Ref<ItemInfo>& info) {
  Ref<ItemInfo> item = wishedFor(info);
  if (!isWishedByNumber(item)) return Futures::success(false);
  // Zero is allowed here, while adding starts at 1, because a wish may be edited away altogether.
  auto chooser = openChooser(item, 0);
  chooser->sigComplete.addOnce(
      this, [this](int num) { sigChangeNum.dispatch(currentInfo(), currentItem(), num); });
  return answerOf(*chooser);
}

void WishHelper::removeWishlist(const Ref<ItemInfo>& info) {
  Ref<ItemInfo> item = wishedFor(info);
  send($userData().removeWish(item), item->name + "をほしいものから削除しました");
}

// Starts from the entry already on the list, or from a count of 0 for an item not yet wished for.
Ref<WishNumComponent> WishHelper::openChooser(const Ref<ItemInfo>& info, int min) {
  Ref<Item> wish = UserData::viewer()->getWishItem(info);
  return screen()->addChild(make<WishNumComponent>(wish ? wish : Item::create(info->id, 0), min));
}

Future<bool> WishHelper::answerOf(WishNumComponent& chooser) {
  Completer<bool> confirmed;
  chooser.sigComplete.addOnce(this, [confirmed] { confirmed.complete(true); });
  chooser.sigCancel.addOnce(this, [confirmed] { confirmed.complete(false); });
  return confirmed.future();
}

// The notice needs nothing of the helper and is tied to the user data; the error handler works on
// the buttons and is tied to the helper.
void WishHelper::send(const AnyFuture& call, const QString& notice) {
  HandleFutureUtil::syncNormal(call.withoutValue())
      .then(&$userData(), [notice] { Toast::show(notice, 3); })
      .onError(this, [this] {
        refreshVisibleButton(shown_);
        sigFailed.dispatch();
      });
}
