/*
 * Reports a finger lifted from a moving clip and shifts its touch area by the distance of each
 * move.
 */
#include "zel/ui/component/TouchActorSprite.h"

namespace {
const bool knowsTouchActorSprite = Art::addClass<TouchActorSprite>("TouchActorSprite");
}

void TouchActorSprite::onUp(QPointF place) {
  Ref<TouchActorSprite> self(this);
  StagedActor::onUp(place);
  if (!isDisabled) sigTouch.dispatch(this);
}

void TouchActorSprite::onMoved() {
  StagedActor::onMoved();
  QPointF now(x(), y());
  if (area_) area_->rect.translate(now - last_);
  // Kept up without an area too, or the first shift would include earlier moves.
  last_ = now;
}
