/*
 * Fetches the background of an event first and opens the page only when it has come; if the
 * callback gets no loader, the present scene stays and the player is told so. The page makes that
 * event the target one and lays its view over the background.
 */
#include "scenes/guest/event/PastPartyTopScene.h"

#include "model/guest/PartyEventInfoLocator.h"
#include "platform/clip/Loader.h"
#include "ui/party/EventLevelComponent.h"
#include "ui/party/PartyTopParts.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

class PastPartyTopSceneUiView : public ViewOf<PastPartyTopSceneUiView>, public PartyTopParts {
 public:
  static constexpr auto File = "guest/past_top.svg";
  PastPartyTopSceneUiView() : PartyTopParts(this) {}
};

}  // namespace

void TransitSceneUtil::transitPastPartyTopScene(const Ref<PartyEventInfo>& eventInfo) {
  if (!eventInfo) return;  // none is the present one
  fetchAndOpen(PartyTopParts::load(eventInfo), PartyTopParts::LoadFailure,
               [eventInfo](const Ref<Loader>& bg) {
                 bg ? Director::replaceScene(make<PastPartyTopScene>(eventInfo, bg))
                    : PartyTopParts::tellNoPicture();
               });
}

PastPartyTopScene::PastPartyTopScene(const Ref<PartyEventInfo>& eventInfo, Ref<Loader> bg)
    : bg_(std::move(bg)) {
  // Done in the constructor, so the target is already this event when initialize() opens the view.
  PartyEventInfoLocator::setTargetEventInfo(eventInfo);
}

PastPartyTopScene::~PastPartyTopScene() = default;

void PastPartyTopScene::initialize() {
  addChild(bg_);
  auto view = addChild(make<PastPartyTopSceneUiView>());
  view->open(*this);
  view->btnPartyName->setVisible(false);
}

void PastPartyTopScene::finalize() {
  // The page was handed the loader, so it unloads it on its way out.
  bg_->unload();
}
