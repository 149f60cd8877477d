#pragma once

#include "lumcomponents/core/LayoutXml.h"
#include "platform/display/Container.h"

/// The elements "model" and "sendModel" of a list or form: where its records come from and go to.
// To come. So far it loads nothing.
class Model : public Object {
 public:
  Model(Container* owner, LayoutXml xml, LayoutXml sendXml = {})
      : owner_(owner), xml_(std::move(xml)), sendXml_(std::move(sendXml)) {}

  /// Loads again, by the element's `action`.
  virtual void refresh() {}

 protected:
  WeakRef<Container> owner_;
  LayoutXml xml_, sendXml_;
};
