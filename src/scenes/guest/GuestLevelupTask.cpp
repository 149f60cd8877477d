#include "scenes/guest/GuestLevelupTask.h"

#include "async/Futures.h"
#include "helper/party/GuestHelper.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

namespace {

class GuestLevelupUiView : public ViewOf<GuestLevelupUiView> {
 public:
  static constexpr auto File = "guest/levelup.svg";
  Part<Text> tfMessage{this, "tfMessage"};
  Part<Container> iconPlace{this, "iconPlace"};
};

}  // namespace

GuestLevelupTask::GuestLevelupTask(Scene& scene, Ref<Guest> guest, int level, double offsetX)
    : scene_(scene), guest_(std::move(guest)), level_(level), offsetX_(offsetX) {}

GuestLevelupTask::~GuestLevelupTask() = default;

void GuestLevelupTask::run(const Value&) {
  endWith(scene_);
  auto view = $(make<GuestLevelupUiView>()).x(offsetX_).addTo(Director::topLayerSprite());
  notice_ = view;
  view->tfMessage->setText(guest_->guestInfo()->name + "との仲良しランクが" +
                           QString::number(level_) + "になりました");
  $(GuestHelper::createIconLoaderWrapper(*guest_)).scale(0.5).addTo(view->iconPlace.ref());
  Futures::delayed(0.4).then(this, [] { XSoundManager::playSe(SeAssets::getXSound("sys_lvup")); });
  Futures::delayed(1.8).then(this, [this] {
    takeAway();
    complete();
  });
}

void GuestLevelupTask::takeAway() {
  if (!notice_) return;
  notice_->removeFromParent();
  std::exchange(notice_, nullptr)->dispose();
}

void GuestLevelupTask::dropCallbacks() {
  takeAway();
  FutureTask::dropCallbacks();
}

Future<> GuestLevelupTask::onErrorByExecutor(const Error&) {
  return TamveloDialog::showAlert("", "仲良しランクがアップしました").withoutValue();
}
