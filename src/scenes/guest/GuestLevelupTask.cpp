/*
 * Fills the announcement with the guest's name, the level reached and his icon at half size, then
 * leaves the showing to the inherited celebrate.
 */
#include "scenes/guest/GuestLevelupTask.h"

#include "helper/party/GuestHelper.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/display/Layouter.h"

namespace {

class GuestLevelupUiView : public ViewOf<GuestLevelupUiView> {
 public:
  static constexpr auto File = "guest/levelup.svg";
  Part<Text> tfMessage{this, "tfMessage"};
  Part<Container> iconPlace{this, "iconPlace"};
};

}  // namespace

GuestLevelupTask::GuestLevelupTask(Scene& scene, Ref<Guest> guest, int level, double offsetX)
    : LevelupTask(scene, "仲良しランクがアップしました"),
      guest_(std::move(guest)),
      level_(level),
      offsetX_(offsetX) {}

void GuestLevelupTask::run(const Value&) {
  auto view = make<GuestLevelupUiView>();
  // The level comes from the constructor, as the guest's record still holds the old one while the
  // meter plays its gain.
  view->tfMessage->setText(guest_->guestInfo()->name + "との仲良しランクが" +
                           QString::number(level_) + "になりました");
  $(GuestHelper::createIconLoaderWrapper(*guest_)).scale(0.5).addTo(view->iconPlace.ref());
  celebrate(view, offsetX_);
}
