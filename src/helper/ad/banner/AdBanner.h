#pragma once

#include <QRectF>
#include <optional>

#include "async/Future.h"
#include "platform/base/Signal.h"

/// What can fill the banner strip. `AdBannerManager` loads, shows and hides it, and disposes of it
/// for good.
class AdBanner : public Object {
 public:
  /// Completes when it can be shown.
  virtual Future<> load() = 0;
  /// Answers with one of the two signals, at once or later.
  virtual void show() = 0;
  Signal<> sigShow, sigFail;
  /// It can be shown again.
  virtual void hide() = 0;
  /// It has ended itself, and can't be used again.
  Signal<> sigSuicide;

  /// What it covers of the stage; nothing while it has nothing to show.
  virtual std::optional<QRectF> adStageArea() const = 0;
  virtual bool isPlacedBottom() const { return false; }
  /// It shows as soon as it's prepared, and through all changes of scene.
  virtual bool alwaysShow() const { return false; }
};
