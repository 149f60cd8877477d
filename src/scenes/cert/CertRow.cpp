/*
 * Holds the layout of a certificate's row and the record that fills it. The two belong together:
 * the keys in `of` are the ids in `listLayout`, so a change to one needs the same in the other.
 */
#include "scenes/cert/CertRow.h"

#include "helper/reward/CertUtil.h"
#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "service/LoaderService.h"
#include "service/Services.h"

namespace {

Ref<Node> kingPointBadge(int points) {
  // No badge without points; the row's place for it stays empty.
  if (points <= 0) return nullptr;
  auto badge = Art::make("cert/marks.svg#KIngPointAddText");
  badge->find<Text>("tfPoint")->setText("+" + QString::number(points));
  for (const char* name : {"icon", "tfPoint"}) {
    Ref<Node> part = badge->find(name);
    // A single digit leaves more room on the left, so "+5" moves by 22 and "+12" by only 5.
    part->setX(part->x() + (points < 10 ? 22 : 5));
  }
  return badge;
}

}  // namespace

// Each `%1` becomes the width of the text column, 290 less than that of the list, which leaves
// room for the icon, the badge and the gaps. A list of 854 has texts of 564.
QString CertRow::listLayout(double width) {
  return QString(R"(
    <list id="list" gapV="10" gapH="14" background="#FFFDF4,#FFFDF4,#FFF3D8" colour="#E3C08C"
          seeThrough="true">
      <horizontal>
        <image id="icon_image" alignV="centre">84</image>
        <vertical gapV="8" width="%1">
          <label id="name" width="%1" autosize="true"><font color="#003399" size="26"/></label>
          <label id="bonus" width="%1" autosize="true"><font color="#E0502C" size="20"/></label>
          <label id="explain" width="%1" autosize="true"><font color="#524027" size="20"/></label>
        </vertical>
        <vertical gapV="18" alignH="right">
          <image id="icon_king" alignH="right">110,40</image>
          <label id="rest" alignH="right"><font color="#2F8FB8" size="22"/></label>
        </vertical>
      </horizontal>
    </list>)")
      .arg(width - 290);
}

// No view has the id "cert". It travels with the row so that whoever handles a tap can take the
// certificate from it.
Value CertRow::of(const Ref<CertInfo>& cert, const QString& rest) {
  return ValueMap{{"name", cert->name},
                  {"bonus", "ごほうび：" + CertUtil::getBonusDisplayText(*cert)},
                  {"explain", cert->getAchiveExplain()},
                  {"rest", rest},
                  {"icon_image", $loader().createCertIconLoader(cert->iconName, 84)},
                  {"icon_king", kingPointBadge(cert->kingPoint)},
                  {"cert", cert}};
}
