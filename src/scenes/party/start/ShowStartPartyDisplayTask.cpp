/*
 * Fades a dark pane in over the scene, then lays the count of this party's name on it, with the
 * logo or, when there is none, the name in writing. `run` leads to `announce` when the fade is
 * done, and the task then follows a delay of 2.3 seconds. Pane and announcement are kept in public
 * fields, so that they can be taken away later through `removeDisplay`; the logo goes separately,
 * through `removeLogo`.
 */
#include "scenes/party/start/ShowStartPartyDisplayTask.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "helper/party/PartyHelper.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/display/TransparentTouchButton.h"

namespace {

class StartPartyDisplay : public ViewOf<StartPartyDisplay> {
 public:
  static constexpr auto File = "party/start/announcement.svg";
  Part<Text> tfCount{this, "tfCount"};
  Part<Node> textNew{this, "textNew"};
};

}  // namespace

ShowStartPartyDisplayTask::ShowStartPartyDisplayTask(Container* scene,
                                                     Ref<PartyEventNameInfo> partyNameInfo,
                                                     Ref<Node> logo)
    : scene_(scene), partyNameInfo_(std::move(partyNameInfo)), logo_(std::move(logo)) {}

ShowStartPartyDisplayTask::~ShowStartPartyDisplayTask() = default;

void ShowStartPartyDisplayTask::run(const Value&) {
  auto dark = TransparentTouchButton::createPane(1);
  bg = $(dark).alpha(0).addTo(scene_);
  Tween::to(bg.get(), 1, {.alpha = 1}, Ease::QuadIn)
      ->done()
      .then(this, &ShowStartPartyDisplayTask::announce);
}

void ShowStartPartyDisplayTask::announce() {
  Ref<PartyEventData> progress = PartyHelper::currentEventData();
  // Without event data or a name the count is 1, and a stored 0 is raised to 1, so `textNew` shows
  // in these cases too.
  int count =
      progress && partyNameInfo_ ? std::max(1, progress->getPartyNameCount(partyNameInfo_->id)) : 1;
  QString text = QString("第%1回").arg(count);
  auto view = make<StartPartyDisplay>();
  if (logo_) {
    $(logo_).centerX().centerY().addTo(scene_);
    // Read after the logo is centred, since its y counts here. With the logo at 200 and `tfCount`
    // at 180 the rise is -36: `tfCount` lands at 144, 56 above the logo's y, and `textNew` keeps
    // its distance to it.
    double rise = logo_->y() - 56 - view->tfCount->y();
    for (Node* part : {static_cast<Node*>(view->tfCount.get()), view->textNew.get()}) {
      part->setY(part->y() + rise);
    }
  } else if (partyNameInfo_) {
    text += "\n" + partyNameInfo_->name;
  }
  view->tfCount->setText(text);
  view->textNew->setVisible(count == 1);
  display = scene_->addChild(view);
  follow(Futures::delayed(2.3));
}

void ShowStartPartyDisplayTask::removeDisplay() {
  for (const Ref<Node>& part : {bg, display}) {
    if (part) part->removeFromParent();
  }
}

void ShowStartPartyDisplayTask::removeLogo() {
  if (logo_) logo_->removeFromParent();
}
