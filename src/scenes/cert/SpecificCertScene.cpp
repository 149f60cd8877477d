/*
 * Shows the certificates handed over in `data`, under a title of the caller's choice. The list is
 * made from `data` again at each `showList`, so that has to stay in place while the scene lives.
 * No pager is connected here, unlike in `CertScene`.
 */
#include "scenes/cert/SpecificCertScene.h"

#include "platform/art/View.h"
#include "scenes/cert/UnAchivedUI.h"
#include "ui/component/CachedTextField.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct SpecificCertSceneView : ViewOf<SpecificCertSceneView> {
  static constexpr auto File = "cert/specific.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
  Part<CachedTextField> ctfKingPoint{this, "ctfKingPoint"};
  Part<Node> iconCrown{this, "iconCrown"};
};

}  // namespace

void SpecificCertScene::initialize() {
  CertListScene::initialize();
  auto view = addChild(make<SpecificCertSceneView>());
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  // Only a plain true hides the points; a missing entry shows them.
  bool showsPoints = data["hide_kingpoint"] != Value(true);
  view->ctfKingPoint->setValue(UserData::viewer()->kingPoint);
  view->ctfKingPoint->setVisible(showsPoints);
  view->iconCrown->setVisible(showsPoints);

  auto write = [](const QString& text) {
    return FTETextFieldBuilder::build(text).width(584).bold().color(0xFFFFFF);
  };
  write(data["title"] ? data["title"].toText() : "賞状一覧")
      .size(30)
      .autoSize()
      .pos(16, 18)
      .addTo(this);
  // Without the points and the crown there is free space on the right, so the line moves from 130
  // to 288.
  if (data["sub_title"])
    write(data["sub_title"].toText())
        .size(24)
        .alignRight()
        .pos(showsPoints ? 130 : 288, 22)
        .addTo(this);
}

void SpecificCertScene::showList(int page, double scrollY) {
  CertUtil::Certs certs;
  Value given = data["certs"];
  for (const Value& cert : given.toList()) certs.push_back(cert.toObject<CertInfo>());
  // Achieved certificates may be among them, so the rows have to tell which are done.
  UnAchivedUI::Options options{
      .counter = counter_, .width = 960, .height = 561, .showAchieved = true};
  showUnachieved(make<UnAchivedUI>(container_, make<SpecificCertData>(certs), options), page,
                 scrollY);
}
