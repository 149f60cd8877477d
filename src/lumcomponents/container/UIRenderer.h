#pragma once

#include "lumcomponents/container/UIContainerBaseClass.h"

/// The tag "renderer": one compact row, above all for lists. A first child that is a picture stands
/// at the left, and the others one under the other beside it, centred against it. One with
/// `alignH="right"` goes to the right edge and shares its line with the next. It holds no forms.
class UIRenderer : public UIContainerBaseClass {
 public:
  using UIContainerBaseClass::UIContainerBaseClass;

  void drawComponent() override;
  /// How far the children reach, by their layout sizes.
  double height() const override;
  void destructor() override;

 protected:
  void initialise() override;

 private:
  struct Child {
    Ref<Container> node;
    Attributes slot;
    bool isAtRight;
  };
  std::vector<Child> laidOut_;
};
