#pragma once

#include "ui/talk/SelectButton.h"
#include "zel/display/MSprite.h"

/// The answers to a script's question, two in a row at the foot of the screen, above a banner if
/// one shows. Its owner removes it.
class SelectView : public MSprite {
 public:
  explicit SelectView(std::vector<SelectItem> items) : items_(std::move(items)) {}

  Signal<const SelectItem&> sigSelect;

  void dispose() override;

 protected:
  void setUp() override;

 private:
  void avoidBanner();

  std::vector<SelectItem> items_;
  std::vector<Ref<SelectButton>> buttons_;
};
