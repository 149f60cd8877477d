/*
 * Makes a row for each certificate that unlocks a job, and opens a window with the full conditions
 * on a tap. The row carries its certificate under `cert`, which the layout doesn't draw. `onRow`
 * relies on that, since skipped certificates would make a row's position differ from that in
 * `certs_`.
 */
#include "scenes/work/SearchWorkListScene.h"

#include "helper/reward/CertConditionUtil.h"
#include "model/activity/Work.h"
#include "platform/art/Art.h"
#include "ui/reward/HowToUnlockWorkWindow.h"
#include "ui/work/WorkButton.h"
#include "ui/work/WorkInfoDisplay.h"

namespace {

constexpr auto LockedWorkRowLayout = R"(
  <horizontal>
    <image id="icon" alignV="centre">100,100</image>
    <vertical gapV="8" width="800">
      <label id="name"><font color="#003399" size="26"/></label>
      <image id="facts">620,36</image>
      <label id="condition"><font color="#524027" size="15"/></label>
    </vertical>
  </horizontal>)";

}  // namespace

QString SearchWorkListScene::shortText(const QStringList& conditions) {
  constexpr int Longest = 45;
  // The conditions A, B, C become "C、B、A", so a cut falls on the earlier ones. A text of 60
  // characters keeps its first 45 and gets three dots.
  QString text = QStringList(conditions.rbegin(), conditions.rend()).join("、");
  return text.size() < Longest ? text : text.left(Longest) + "...";
}

void SearchWorkListScene::initialize() {
  ValueList rows;
  for (const Ref<CertInfo>& cert : certs_) {
    Ref<WorkInfo> job = cert->unlockWorkInfo();
    if (!job) continue;
    QStringList conditions;
    for (const auto& condition : CertConditionUtil::createConditionDisplayInfos(*cert)) {
      conditions << condition.text;
    }
    rows.push_back(ValueMap{{"icon", WorkButton::createPicture(job, 100)},
                            {"name", job->name},
                            {"facts", WorkInfoDisplay::create(*job)},
                            {"condition", shortText(conditions)},
                            {"cert", cert}});
  }
  // Asked before the rows are moved into `showList`, after which the vector can't be relied on.
  bool isEmpty = rows.empty();
  showList("バイトをさがす", LockedWorkRowLayout, std::move(rows));
  if (isEmpty) addChild(Art::make<Node>("work/effects.svg#text_no_work"));
}

void SearchWorkListScene::onRow(const Value& row) {
  auto cert = row["cert"].toObject<CertInfo>();
  // The list stays covered until the window's future completes.
  setListCovered(true);
  HowToUnlockWorkWindow::show(this, cert->unlockWorkInfo(),
                              CertConditionUtil::createConditionDisplayInfos(*cert))
      .then(this, [this] { setListCovered(false); });
}
