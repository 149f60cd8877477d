#pragma once

#include "lumcomponents/navigation/UINavigation.h"

/// The tag "navigationPages": a menu. Its first page is a list, whose row i leads to page i + 1,
/// and back always leads to that list. A menu that is a page of another has no bar of its own.
class UINavigationPages : public UINavigation {
 public:
  UINavigationPages(Container* parent, LayoutXml xml, const Attributes& attributes);

  /// Takes the innermost menu back that can go back. False when none can, now or after its slide.
  bool backChain();

 protected:
  void goForward(NamedEvent& event) override;
  void goBack() override { backChain(); }
  /// An inner menu gets the key by the chain.
  bool hearsBackKey() const override { return !isInner_ && UINavigation::hearsBackKey(); }

 private:
  bool isInner_;
};
