#pragma once

#include "lumcomponents/core/IContainerUI.h"
#include "lumcomponents/core/LumSprite.h"

/// The least that a container is: it builds its children once, places them at each layout, and
/// finds them by name, without looking inside them.
class UIContainerBaseClass : public LumSprite, public IContainerUI {
 public:
  UIContainerBaseClass(Container* parent, LayoutXml xml, const Attributes& attributes)
      : LumSprite(parent, attributes), xml_(std::move(xml)) {}

  void layout(const Attributes& attributes) override {
    LumSprite::layout(attributes);
    drawComponent();
  }
  const LayoutXml& xml() const override { return xml_; }
  Node* findView(const QString& id, int, int) const override { return childByName(id).get(); }
  /// Only what it has drawn itself.
  void clear() override { clearGraphics(); }
  std::vector<Ref<Container>> pages() override { return {}; }

 protected:
  void setUp() override {
    LumSprite::setUp();
    initialise();
    drawComponent();
  }
  virtual void initialise() {}

 private:
  LayoutXml xml_;
};
