#pragma once

#include <optional>

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/visit/Present.h"
#include "zel/ui/component/TmButton.h"

class UserData;

/// Something that the player can spare and that would please the owner of a room.
struct PresentHint {
  enum class Reason : std::uint8_t { Wished, NeededForMaking, Lacking };

  Ref<ItemInfo> item;
  Reason reason = Reason::Wished;

  /// By chance. A friend's room has one whenever there is any, a stranger's now and then.
  static std::optional<PresentHint> choose(const Ref<UserData>& owner);
  QStringList phrases() const;
};

/// Shows the hint, and lets the player write the words that go with that present. Sending it is up
/// to whoever listens.
class PresentHelpWindow : public ViewOf<PresentHelpWindow> {
 public:
  static constexpr auto File = "visit/present_hint.svg";

  explicit PresentHelpWindow(PresentHint hint = {}) : hint_(std::move(hint)) {}

  Signal<const Present&> sigPushPresentButton;
  Part<TmButton> btnPresent{this, "btnPresent"};

 protected:
  void setUp() override;

 private:
  void writeHint();
  void writeMessage();

  Part<Text> ftfMessage{this, "ftfMessage"};
  PresentHint hint_;
};
