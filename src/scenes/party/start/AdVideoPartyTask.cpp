/*
 * Shows the offer view over the given container and waits for one of its two buttons. Either one
 * takes the view away and completes the task, with true for watching and false for cancelling.
 */
#include "scenes/party/start/AdVideoPartyTask.h"

#include "ui/ad/VideoOfferViews.h"

namespace {

class CofirnAdVideoFreePartyView : public ViewOf<CofirnAdVideoFreePartyView> {
 public:
  static constexpr auto File = "party/start/free_offer.svg";
  Part<TmButton> btnWatch{this, "win.btnWatch"}, btnCancel{this, "win.btnCancel"};
};

}  // namespace

void AdVideoPartyTask::run(const Value&) {
  auto view = make<CofirnAdVideoFreePartyView>();
  dressAsOffer(*view, /*darkness=*/0.8);
  container_->addChild(view);
  // The buttons' handlers keep this closure, so it holds a plain pointer: a Ref would let the view
  // own itself. The local Ref keeps the view alive from its removal until it is disposed.
  auto close = [this, window = view.get()](bool watch) {
    Ref<Container> leaving(window);
    leaving->removeFromParent();
    complete(watch);
    leaving->dispose();
  };
  view->btnWatch->sigTouch.add(this, [close] { close(true); });
  view->btnCancel->sigTouch.add(this, [close] { close(false); });
}
