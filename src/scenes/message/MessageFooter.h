#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

class Message;
class MessageScene;

/// The bar of buttons under the mailbox. All begin hidden: whoever shows a list or a message shows
/// those that go with it. What they do is the mailbox's business.
class MessageFooter : public ViewOf<MessageFooter> {
 public:
  static constexpr auto File = "message/footer.svg";

  void serve(MessageScene* scene);
  void hideAllButton();
  /// The page bar of the read and sent tabs, alone.
  void showPagination();
  /// Under any message: the way back, and the answers that it allows.
  void showAnswers(const Message& message);

  Signal<> sigPushReturnButton;

  Part<TmButton> btnReturn{this, "btnReturn"}, btnReload{this, "btnReload"},
      btnReject{this, "btnReject"}, btnReceive{this, "btnReceive"},
      btnAllReceive{this, "btnAllReceive"}, btnAllReadStamp{this, "btnAllReadStamp"},
      btnAccept{this, "btnAccept"}, btnReply{this, "btnReply"}, btnStamp{this, "btnStamp"};
  Part<Node> paginationFooter{this, "paginationFooter"};
  Part<TmButton> btnPrev{this, "btnPrev"}, btnNext{this, "btnNext"};
  Part<Text> tfPage{this, "tfPage"};
};
