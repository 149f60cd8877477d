/*
 * Shows data of the game and the device for reading, in dialogs, on the console or on the
 * clipboard, and leaves the player's record alone. Most of it is gathered and shown at once. The
 * check of the bath pose is the exception: it loads the clip of every piece of clothing, spread
 * over several lanes, and traces each as it arrives.
 */
#include "async/Futures.h"
#include "model/Master.h"
#include "model/activity/Work.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/reward/CertInfo.h"
#include "platform/base/App.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "scenes/development/InTurn.h"
#include "scenes/development/cheats/DebugUtil.h"
#include "scenes/room/Chara.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayStringUtil.h"
#include "util/FutureCreator.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/display/text/FontNames.h"

namespace {

QString boundsText(const QRectF& box) {
  return QStringLiteral("(x=%1, y=%2, w=%3, h=%4)")
      .arg(box.x())
      .arg(box.y())
      .arg(box.width())
      .arg(box.height());
}

void traceOnsenPose(const ItemInfo& clothes, const Loader& loader) {
  Ref<Clip> clip = Chara::clipOf(loader.content());
  if (!clip || !clip->hasLabel("onsen")) return Console::log(clothes.name + " has no onsen");
  // The parts and the measures read below are those of the frame the clip stands on, so it has to
  // be moved to the pose first.
  clip->gotoAndStop("onsen");
  for (int i = 0; i < clip->numChildren(); ++i) {
    const Node& part = *clip->childAt(i);
    Console::log(QString::number(i) + " " + part.name() + " " +
                 boundsText({part.x(), part.y(), part.width(), part.height()}));
  }
  QRectF place(clip->x(), clip->y(), clip->width(), clip->height());
  // Qt compares the coordinates of QRectF approximately, so mere rounding noise doesn't count as
  // out of place.
  if (place != QRectF(0.05, -1.55, 74.6, 81.95))
    Console::log(clothes.name + " " + boundsText(clip->bounds()));
}

// Needs a certificate with at least one bonus, as front() on an empty list is undefined; the
// caller skips the others. Only the first bonus is shown, in bold if it is a material marked
// noGive.
QString certRow(const CertInfo& cert) {
  const Item& bonus = *cert.bonus.front();
  QString reward = bonus.displayName().toHtmlEscaped();
  auto material = bonus.itemInfo().as<ItemInfoMaterial>();
  if (material && material->noGive) reward = "<strong>" + reward + "</strong>";
  // All three texts go into one call of arg, which fills the places together. A percent sign with
  // a digit inside a name is therefore not taken for a place.
  return QStringLiteral("<tr><td>%1</td><td>%2回</td><td>%3</td></tr>")
      .arg(cert.name.toHtmlEscaped(), cert.achieveCondition["needCount"].toString().toHtmlEscaped(),
           reward);
}

}  // namespace

void DebugUtil::showScreenSize() {
  QSize pixels = Stage::get().screen().pixels;
  TamveloDialog::showAlert("visibleBounds", boundsText(QRectF({}, pixels)));
  TamveloDialog::showAlert(
      "stage", QStringLiteral("%1,%2").arg(Director::stageWidth()).arg(Director::stageHeight()));
  TamveloDialog::showAlert("fullScreen",
                           QStringLiteral("%1,%2").arg(pixels.width()).arg(pixels.height()));
}

void DebugUtil::dumpAllFontNames() {
  TamveloDialog::showAllMessage("フォント名", FontNames::getAllFontNames().join('\n'));
}

// Deals the clothes out in turn, so that the lanes differ by one at most: 10 pieces make lanes of
// 3, 3, 2 and 2. Each lane loads one clip at a time, and the lanes run side by side, so no more
// than four are loading at once.
Future<> DebugUtil::checkAllOnsenPose() {
  constexpr size_t Lanes = 4;  // thousands of clips at once wouldn't fit into a phone
  std::vector<std::vector<Ref<ItemInfoClothes>>> lanes(Lanes);
  size_t next = 0;
  for (const auto& clothes : Master::itemInfoManager()->findItemInfoByType<ItemInfoClothes>()) {
    lanes[next++ % Lanes].push_back(clothes);
  }
  // The counter is shared by pointer because the function is copied into each lane. A failed load
  // is logged and recovered before the count, so it counts as checked too, and the lane goes on.
  auto check = [count = std::make_shared<int>()](const Ref<ItemInfoClothes>& clothes) {
    return FutureCreator::loader($loader().createLoader(clothes))
        .chain(app(), [=](const Ref<Loader>& loader) { traceOnsenPose(*clothes, *loader); })
        .recover(app(),
                 [=](const Error& error) { Console::log(clothes->name + " " + error.toString()); })
        .chain(app(), [=] { Toast::show(QString::number(++*count), 0); });
  };
  std::vector<AnyFuture> walks;
  for (const auto& lane : lanes) walks.push_back(inTurn(lane, check));
  return Futures::parallel(walks).withoutValue();
}

// Builds an HTML text of the job's figures, then one table row for each certificate with a bonus.
// An unknown id ends with a toast and leaves the clipboard as it was.
void DebugUtil::showWorkInfoAndCert(int workId) {
  Ref<WorkInfo> work = Master::getWorkInfoById(workId);
  if (!work) return Toast::show("バイトの情報が見つかりません。", 3);
  auto withSign = DisplayStringUtil::increaseAndDecreaseValue;
  QString html = QStringList{"時間: " + DisplayStringUtil::time(work->workMin),
                             "つかれ: " + withSign(work->addFatigue - work->subFatigue),
                             "マイル: " + withSign(work->bonusMile),
                             "給料: ランク1で" + QString::number(work->salary) + "T",
                             "最大ランク: " + QString::number(work->maxRank)}
                     .join("<br/>\n");
  html +=
      "<br/><br/>\n\n<table class=\"list_table\"><tbody>"
      "<tr><th>賞状名</th><th>バイト回数</th><th>ごほうび</th></tr>";
  for (const auto& cert : Master::certInfoManager()->findWorkCountCertInfo(workId)) {
    if (!cert->bonus.empty()) html += certRow(*cert);
  }
  Device::setClipboard(html + "</tbody></table>");
  Toast::show("クリップボードにコピーしました", 1);
}
