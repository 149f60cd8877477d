#pragma once

#include "zel/core/ActorSprite.h"
#include "zel/ui/component/TouchSprite.h"

/// A touchable clip that moves by itself. Its touch area goes along.
class TouchActorSprite : public StagedActor<TouchSprite> {
 public:
  Signal<TouchActorSprite*> sigTouch;

 protected:
  void onUp(QPointF place) override;
  void onMoved() override;

 private:
  QPointF last_;
};
