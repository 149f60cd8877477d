#pragma once

#include "helper/reward/CertUtil.h"
#include "platform/art/Art.h"
#include "zel/display/MSprite.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"

/// A certificate in short: its name, what it takes and its reward.
// To come: its own view, with the items that it takes.
class CertInfoPanel : public MSprite {
 public:
  Ref<TmButton> btnShowItems = make<TmButton>();
  Ref<Node> title = make<Container>();

  void setCertInfo(const Ref<CertInfo>& cert) {
    removeAllChildren();
    addChild(Art::make("common.svg#window", {654, 220}));
    FTETextFieldBuilder::build(cert->name + "\n" + cert->getAchiveExplain() + "\nごほうび：" +
                               CertUtil::getBonusDisplayText(*cert))
        .width(590)
        .multiline()
        .leading(16)
        .color(UiColor::TEXT_BROWN)
        .pos(32, 40)
        .addTo(this);
  }
};
