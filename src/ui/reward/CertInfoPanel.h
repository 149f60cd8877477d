#pragma once

#include "model/reward/CertInfo.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// A certificate in short, beside an item that counts for it: its name, what it takes, its reward
/// and how many items are left. Its one button leads to those items. It is 606 × 112, and its owner
/// places it.
class CertInfoPanel : public ViewOf<CertInfoPanel> {
 public:
  static constexpr auto File = "ui/reward/cert_info_panel.svg";

  Part<TmButton> btnShowItems{this, "btnShowItems"};
  Part<Node> title{this, "title"};

  const Ref<CertInfo>& certInfo() const { return certInfo_; }
  void setCertInfo(const Ref<CertInfo>& cert);

 protected:
  void setUp() override;
  void onVisibleChanged() override;

 private:
  void refreshButton();
  void showItems();

  Part<Container> iconPlace_{this, "iconPlace"};
  Part<Text> name_{this, "ftfCertName"}, bonus_{this, "ftfBonus"}, rest_{this, "ftfRest"},
      explain_{this, "ftfAchieve"};
  Ref<CertInfo> certInfo_;
};
