/*
 * Turns what a certificate asks for into a flat list of rows. One collector is filled for each
 * request: it walks back through the certificates that must come before, then adds the goal
 * itself, so the rows read in the order in which things are to be done. Each row is judged against
 * the player's state while it is built, so the list is a snapshot and has to be made anew after
 * progress.
 */
#include "helper/reward/CertConditionUtil.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/reward/CertCondition.h"
#include "helper/work/WorkHelper.h"
#include "helper/work/WorkInfoUtil.h"
#include "model/Master.h"
#include "platform/art/Art.h"
#include "ui/item/ItemIcon.h"
#include "ui/work/WorkButton.h"

namespace {

class ConditionRows {
 public:
  std::vector<ConditionDisplayInfo> rows;

  // Goes depth first: if A needs B and B needs C, the rows of C come first, then those of B, then
  // those of A. A certificate that is reached by two separate routes adds its rows twice.
  void add(const CertInfo& cert) {
    // The table may lead round in a circle.
    if (std::ranges::count(underWay_, cert.id) > 0) return;
    // Nothing between here and the `pop_back` may return early, or the id would stay and later
    // routes to it would be skipped.
    underWay_.push_back(cert.id);
    CertCondition appear(cert.appearCondition), goal(cert.achieveCondition);
    if (appear.is("ConditionCerts")) {
      for (int id : appear.numbers("certIds")) {
        if (auto before = Master::getCertInfoById(id)) add(*before);
      }
    } else {
      addSingle(appear);
    }
    // Taken after the rows of the appear condition, so that the test below sees only whether the
    // goal itself brought a row.
    size_t before = rows.size();
    if (goal.is("ConditionCollectItems")) {
      for (const Ref<Item>& item : goal.items("needItems")) addItem(*item);
    } else {
      addSingle(goal);
    }
    // Some kinds have no row. The certificate's own words stand in for it.
    if (rows.size() == before) {
      rows.push_back({.text = cert.getAchiveExplain(),
                      .createIconFunc = [] { return make<Container>(); },
                      .isClear = UserData::viewer()->certs.get(cert.id)});
    }
    underWay_.pop_back();
  }

 private:
  static constexpr int IconSize = 46;
  static constexpr QPointF CellOffset{-5, -9};

  void addItem(const Item& item) {
    // Without a catalogue entry the row is still added, but never as done.
    Ref<ItemInfo> info = item.itemInfo();
    rows.push_back(
        {.text = item.name() +
                 (item.num == 1 ? "を入手する" : QString("を%1個 入手する").arg(item.num)),
         .createIconFunc = [info] { return make<ItemIcon>(info, IconSize); },
         .iconOffset = CellOffset,
         .needDetailButton = true,
         .data = info,
         .isClear = info && ItemInfoUtil::getHaveItemNum(*info) >= item.num});
  }

  void addSingle(const CertCondition& condition) {
    // A player has to be present: his record is dereferenced here.
    const UserData& player = *UserData::viewer();
    // Fields that the condition lacks come out as 0, so all can be read before the kind is known.
    int level = condition.number("needLevel"), count = condition.number("needCount");
    // With an unknown job neither job branch applies and no row is added. For a goal, `add` then
    // falls back on the certificate's own words.
    Ref<WorkInfo> work = Master::getWorkInfoById(condition.number("workInfoId"));
    if (condition.is("ConditionAtelierLevel")) {
      rows.push_back(
          {.text = QString("工房レベル%1以上").arg(level),
           .createIconFunc = [] { return Art::make("ui/reward/marks.svg#IconUniverse"); },
           .iconOffset = {-2, -6},
           .isClear = player.atelierLevel >= level});
    } else if (condition.is("ConditionLevel")) {
      rows.push_back({.text = QString("レベル%1以上").arg(level),
                      .createIconFunc = [] { return make<Container>(); },
                      .isClear = player.level >= level});
    } else if (work && condition.is("ConditionMaxWorkRank")) {
      addJob(work, "のバイトランクを最大にする",
             WorkInfoUtil::getCurrentRank(*work) >= work->maxRank);
    } else if (work && condition.is("ConditionWork")) {
      addJob(work, QString("のバイトに%1回 行く").arg(count),
             WorkHelper::currentCount(*work) >= count);
    }
  }

  void addJob(const Ref<WorkInfo>& work, const QString& what, bool isClear) {
    rows.push_back({.text = work->name + what,
                    .createIconFunc = [work] { return make<WorkButton>(work, IconSize); },
                    .iconOffset = CellOffset,
                    .isClear = isClear});
  }

  // The ids from the requested certificate down to the current one, not all that have been
  // visited.
  std::vector<int> underWay_;
};

}  // namespace

std::vector<ConditionDisplayInfo> CertConditionUtil::createConditionDisplayInfos(
    const CertInfo& cert) {
  ConditionRows all;
  all.add(cert);
  // A member of a local object isn't moved by itself on return; without `std::move` the rows would
  // be copied.
  return std::move(all.rows);
}
