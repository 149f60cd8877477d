/*
 * Lets the player set a wish count and sends it to the user data service. A listed item set to 0
 * is removed after a question; otherwise the count is sent as it is. Both ways end in send, which
 * waits for the call, shows the notice, leaves the parent and signals the number.
 */
#include "ui/editor/WishNumComponent.h"

#include "platform/art/View.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/ui/component/TmButton.h"

class WishListNumWinView : public ViewOf<WishListNumWinView> {
 public:
  static constexpr auto File = "ui/editor/wish_num.svg";
  Part<Text> tfNum{this, "tfNum"}, tfCurrentWishNum{this, "tfCurrentWishNum"};
  Part<Node> textWishlistHelp{this, "textWishlistHelp"};
  Part<TmButton> btnPlus{this, "btnPlus"}, btnMinus{this, "btnMinus"};
  Part<TmButton> btnCancel{this, "btnCancel"}, btnOk{this, "btnOk"};
};

void WishNumComponent::setUp() {
  NumberEditor::setUp();
  auto view = make<WishListNumWinView>();
  view->textWishlistHelp->setVisible(wishItem_->num > 0);
  view->tfCurrentWishNum->setText(QString::number(wishItem_->num) + "個");
  addView(view);
  // An item not on the list starts at 1, a listed one at its count. The min_ here is this class's
  // own; setNumber copies it into the base's private field of the same name.
  setNumber(std::max(wishItem_->num, 1), min_, 99);
}

void WishNumComponent::onOk() {
  Ref<ItemInfo> info = wishItem_->itemInfo();
  // Read before the call goes out, since it chooses between "changed" and "added" in the notice.
  bool isListed = wishItem_->num > 0;
  if (num() == 0 && isListed) {
    TamveloDialog::showQuestionDialog("確認", "ほしいものリストから削除してもよいですか？")
        .then(this, [this, info](bool yes) {
          // After a no nothing is sent, and the window stays open at 0.
          if (yes) send($userData().removeWish(info), info->name + "をほしいものから削除しました");
        });
    return;
  }
  QString count = QString::number(num());
  send($userData().wish(info, num()),
       isListed ? info->name + "のほしい数を" + count + "個に変更しました"
                : info->name + "を" + count + "個、ほしいものに追加しました");
}

void WishNumComponent::send(const AnyFuture& call, const QString& notice) {
  HandleFutureUtil::syncNormal(call.withoutValue()).then(this, [this, notice] {
    Toast::show(notice, 1.5);
    removeFromParent();
    sigComplete.dispatch(num());
  });
}
