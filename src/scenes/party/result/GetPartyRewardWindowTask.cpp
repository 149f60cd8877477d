/*
 * Builds the window with the player's own presents in a centred row and one present and name for
 * each of the two members, then slides it in. Touches are let through once it has arrived, and the
 * task follows its leaving.
 */
#include "scenes/party/result/GetPartyRewardWindowTask.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/item/ItemIcon.h"
#include "ui/window/SlideIn.h"
#include "zel/display/Layouter.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class GetRewardWin : public ViewOf<GetRewardWin> {
 public:
  static constexpr auto File = "party/result/rewards.svg";

  void showOwn(GetPartyRewardWindowTask::Items items) {
    constexpr double Pitch = 132;
    std::erase(items, nullptr);
    // The row is centred on 239: three items stand at 107, 239 and 371, and a single one at 239.
    // Nulls have to go first, or they would leave holes and shift the centre.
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
  auto window = make<GetRewardWin>();
  window->showOwn(viewerItems_);
  // A short list is padded with nulls, so both members get their names even without a present.
  memberItems_.resize(2);
  for (int i : {0, 1}) window->showMember(i, memberItems_[i], memberNames_[i]);

  auto steps = SlideIn{.from = {137, -430}, .restY = 107}.play(Ref(container_), window);
  steps.arrived.then(this, [this] { TouchGuard::of(this).enableStageTouchSignal(true); });
  follow(steps.left);
}
