#pragma once

#include "zel/display/MSprite.h"

class TermsOfServiceHeader;
class XStageWebView;

/// Asks the player to accept the terms of service: at the first start on this device, or because
/// they have changed since he did. He can't play without.
class WindowTermsOfService : public MSprite {
 public:
  explicit WindowTermsOfService(bool first) : first_(first) {}
  ~WindowTermsOfService() override;

  /// He has, and the window is gone.
  Signal<> sigAccept;

 protected:
  void setUp() override;
  void onRemovedFromStage() override;

 private:
  template <class View>
  void build();
  void showPage();
  void closePage();
  void accept();
  void finish();

  bool first_;
  Ref<TermsOfServiceHeader> bar_;
  Ref<XStageWebView> page_;
};
