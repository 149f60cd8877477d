/*
 * Builds a square cell from a background, a job's icon, a caption and a mark for new jobs. setUp()
 * makes the cell and hands the first job to replaceItem(), which also serves every later change:
 * it notes whether the job is off, redraws the caption and swaps the icon. The mark is drawn and
 * removed by setIsNew() alone.
 */
#include "ui/work/WorkButton.h"

#include "helper/work/WorkInfoUtil.h"
#include "platform/art/Art.h"
#include "ui/component/CachedTextField.h"
#include "ui/image/LoaderWrapper.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/UiColor.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

bool isOffNow(const WorkInfo& work) {
  // A job without limits never counts as off, whatever its dates.
  return work.isLimited() &&
         !DateUtil::isDuring(work.getStartDate(), work.getEndDate(), GameClock::now());
}

}  // namespace

WorkButton::WorkButton(Ref<WorkInfo> workInfo, int size, double paddingWidth, double paddingHeight,
                       bool noShowLimited)
    : TouchButton(make<Container>(), nullptr, paddingWidth, paddingHeight),
      noShowCTFLimited(noShowLimited),
      work_(std::move(workInfo)),
      size_(size) {}

WorkButton::~WorkButton() = default;

Ref<Node> WorkButton::createPicture(const Ref<WorkInfo>& workInfo, int size) {
  auto picture = make<WorkButton>(workInfo, size, 0, 0, /*noShowLimited=*/true);
  // addTouchArea() reads this, so it must be set before touches are wanted.
  picture->isPicture_ = true;
  return picture;
}

void WorkButton::setUp() {
  // The cell is laid out for 100 units, so a size of 50 scales it by 0.5.
  cell_ = $(make<Container>()).scale(size_ / 100.).addTo(spriteNormal().as<Container>());
  cell_->addChild(Art::make("ui/item/cell.svg#IconBg"));
  TouchButton::setUp();
  replaceItem(work_);
}

void WorkButton::replaceItem(const Ref<WorkInfo>& workInfo) {
  work_ = workInfo;
  data = work_;
  // setIsNew() reads this, so call it after replaceItem() for the mark to suit the new job.
  noNew_ = work_ && isOffNow(*work_);
  if (auto old = std::exchange(icon_, nullptr)) {
    old->removeFromParent();
    old->dispose();
  }
  refreshCaption();
  if (!work_) return;
  // The caption may be in the cell already; index 1 puts the icon beneath it and above the
  // background.
  icon_ = $(LoaderWrapper::createIcon(WorkInfoUtil::getIconClassName(*work_)))
              .pos(50, 50)
              .scale(1.4)
              .addToAt(cell_, 1);
}

QString WorkButton::limitedCaption(const WorkInfo& work) {
  const Duration* period = work.durations.getCurrentOrNextOrLast();
  if (!period || !isOffNow(work)) return {};
  QString time = DisplayStringUtil::date_HMM(period->start);
  // Compared by address, so the period must point into the job's own list. A later one starting at
  // 9:00 reads "次回9:00〜".
  if (period != &work.durations.all.front()) return "次回" + time + "〜";
  if (DateUtil::isSameDay(period->end, GameClock::now())) return time + "開始";
  // Padded to five characters, so "3/7" gets two spaces in front.
  return DisplayStringUtil::date_MD(period->start).rightJustified(5) + "開始";
}

void WorkButton::refreshCaption() {
  QString text = work_ && !noShowCTFLimited ? limitedCaption(*work_) : QString();
  // The field is made when there is first something to say, and is later hidden, not removed.
  if (!caption_ && text.isEmpty()) return;
  if (!caption_) {
    caption_ =
        $(Art::make<CachedTextField>("ui/reward/marks.svg#CTFLimitedWork")).y(96).addTo(cell_);
    caption_->setColor(UiColor::LIGHT_PINK);
  }
  caption_->setValue(text);
  caption_->setVisible(!text.isEmpty());
}

void WorkButton::setIsNew(bool isNew) {
  isNew_ = isNew;
  bool shows = isNew && !noNew_;
  if (shows && !newMark_)
    newMark_ = $(Art::make("ui/item/cell.svg#text_new")).pos(2, 74).addTo(cell_);
  if (!shows && newMark_) std::exchange(newMark_, nullptr)->removeFromParent();
}

void WorkButton::addTouchArea() {
  if (!isPicture_) TouchButton::addTouchArea();
}

void WorkButton::dispose() {
  TouchButton::dispose();
  if (icon_) icon_->dispose();
}
