#pragma once

#include "model/guest/GuestInfo.h"
#include "zel/display/TouchButton.h"

class CachedTextField;

namespace party {

/// The square that shows a guest of a party; one whom the player hasn't met is a shadow. Disabled,
/// it stays bright and serves as a picture.
class GuestButton : public TouchButton {
 public:
  explicit GuestButton(Ref<GuestInfo> guest, bool notFound = false, int size = 130,
                       double paddingWidth = 10, double paddingHeight = 10);
  ~GuestButton() override;

  const Ref<GuestInfo>& guest() const { return guest_; }
  bool notFound() const { return notFound_; }
  /// Without a guest the square is empty.
  void refreshIcon(const Ref<GuestInfo>& guest = nullptr, bool notFound = false);

  /// A count, at the lower left.
  void setText(const QString& text, unsigned color);
  int fontSize = 20;  // of that, before it is first set; -1 for as it is drawn

 protected:
  void setUp() override;
  double disabledBrightness() const override { return 1; }

 private:
  Ref<GuestInfo> guest_;
  bool notFound_;
  int size_;
  Ref<Container> square_;
  Ref<Node> icon_;
  Ref<CachedTextField> count_;
};

}  // namespace party
