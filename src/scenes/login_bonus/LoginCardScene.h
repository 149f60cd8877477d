#pragma once

#include "model/campaign/Campaign.h"
#include "platform/clip/Loader.h"
#include "zel/core/Scene.h"

class StampSheet;

/// The pictures of a login campaign, all loaded.
struct LoginClips {
  Ref<Loader> bg, chara, logo, sheet, stamp;
};

/// What the two screens with a login card have in common. A touch on a day shows its present.
class LoginCardScene : public Scene {
 public:
  LoginCardScene(Ref<LoginCampaign> campaign, LoginClips clips);
  ~LoginCardScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  static constexpr double CornerScale = 0.35;  // of the logo
  static constexpr QPointF Corner{4, 6};

  /// Shows the background, and makes the card.
  void initialize() override;
  void finalize() override;
  virtual Future<> showPresent(const LoginBonusItem& day);
  /// That label of the art, around the middle of its top; empty for a campaign with an open end.
  Ref<Container> createPeriodLabel(const char* name) const;

  Ref<LoginCampaign> campaign_;
  LoginClips clips_;
  int stampDay_ = 0;  // the stamps so far, and so the place of today's
  Ref<StampSheet> stampSheet_;
};
