#pragma once

#include "model/ItemAndWeight.h"
#include "zel/display/TouchButton.h"

class ItemIcon;
class LoaderWrapperPool;

/// The likeliest fifteen souvenirs of a destination, as one button.
class GiftComponent : public TouchButton {
 public:
  GiftComponent();
  ~GiftComponent() override;

  void refreshIcons(const std::vector<ItemAndWeight>& weights, LoaderWrapperPool& pool);

 protected:
  void setUp() override;
  QRectF getTouchAreaRect() const override;

 private:
  std::vector<Ref<ItemIcon>> icons_;
};
