#pragma once

#include "model/guest/PartyEventInfo.h"
#include "zel/core/Scene.h"

class PartyNameListSceneView;
class TmButton;

/// The names that an event's parties can earn, ten a page, and how often the player's have. One
/// that he has earned leads to its page.
class PartyNameListScene : public Scene {
 public:
  static constexpr int BUTTON_NUM = 10;

  /// The counts are those of the event that the player looks at.
  explicit PartyNameListScene(Ref<PartyEventInfo> eventInfo);
  ~PartyNameListScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  Ref<TmButton> button(int index) const;
  void showPage(int page);
  void open(const Ref<PartyEventNameInfo>& name);

  Ref<PartyEventInfo> eventInfo_;
  Ref<PartyNameListSceneView> view_;
  int curPage_ = 0;
};
