#pragma once

#include "lumcomponents/core/IComponentUI.h"
#include "platform/display/Shape.h"
#include "zel/display/MSprite.h"

/// The base of the toolkit's components. Each is made with its parent, its element and its slot,
/// and adds itself to that parent.
class LumSprite : public MSprite, public virtual IComponentUI {
 public:
  explicit LumSprite(Container* parent = nullptr, Attributes attributes = {})
      : attributes_(std::move(attributes)), firstParent_(parent) {}

  Value param;  // whatever the screen attaches

  const Attributes& attributes() const override { return attributes_; }
  void layout(const Attributes& attributes) override { attributes_ = attributes; }
  /// A scroller has taken over the press that began on this component.
  virtual void touchCancel() {}
  void destructor() override;
  /// Its tree was cleared: it shows nothing and reports nothing any more.
  bool isDestroyed() const { return destroyed_; }

  /// To draw beneath the children. Ask for it anew for each change.
  Shape& graphics();
  void clearGraphics();
  Drawing* drawing() const override { return graphics_ ? graphics_->drawing() : nullptr; }

 protected:
  void setUp() override;
  /// What scrolls or slides out of its slot must pass under its siblings.
  virtual bool liesBeneathSiblings() const { return false; }

  Attributes attributes_;

 private:
  Container* firstParent_;
  Ref<Shape> graphics_;
  bool destroyed_ = false;
};
