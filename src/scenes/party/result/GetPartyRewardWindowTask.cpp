#include "scenes/party/result/GetPartyRewardWindowTask.h"

#include "async/Tween.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/item/ItemIcon.h"
#include "zel/display/Layouter.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

class GetRewardWin : public ViewOf<GetRewardWin> {
 public:
  static constexpr auto File = "party/result/rewards.svg";

  void showOwn(GetPartyRewardWindowTask::Items items) {
    constexpr double Pitch = 132;
    std::erase(items, nullptr);
    double x = 239 - Pitch * double(std::ssize(items) - 1) / 2;
    for (const Ref<Item>& item : items) {
      $(ItemIcon::create(item)).pos(std::exchange(x, x + Pitch), 88).addTo(this);
    }
  }

  void showMember(int index, const Ref<Item>& item, const QString& name) {
    if (item) $(ItemIcon::create(item, 40)).pos(index == 0 ? 70 : 318, 344).addTo(this);
    (index == 0 ? tfMember1 : tfMember2)->setText(name);
  }

 private:
  Part<Text> tfMember1{this, "tfMember1"}, tfMember2{this, "tfMember2"};
};

}  // namespace

void GetPartyRewardWindowTask::run(const Value&) {
  GetRewardWin* window = $(make<GetRewardWin>()).pos(137, -430).addTo(container_).get();
  endWith(*window);
  window->showOwn(viewerItems_);
  memberItems_.resize(2);
  for (int i : {0, 1}) window->showMember(i, memberItems_[i], memberNames_[i]);

  auto leave = [this, window] {
    Tween::to(window, 0.3, {.y = 650}, Ease::QuartIn)->done().then(this, [this, window] {
      Ref<Node> gone(window);
      gone->removeFromParent();
      complete();
      gone->dispose();
    });
  };
  XSoundManager::playSe(SeAssets::getXSound("sys_money"));
  Tween::to(window, 0.3, {.y = 107}, Ease::QuartOut)->done().then(this, [this, leave] {
    TouchGuard::of(this).enableStageTouchSignal(true);
    TouchManager::sigUp.addOnce(this, leave);
  });
}
