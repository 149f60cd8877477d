#pragma once

#include "model/social/Message.h"
#include "model/social/StampInfo.h"
#include "zel/display/MSprite.h"

class SelectStampSceneView;
class StampButton;

/// Lets the player pick a stamp, over the whole screen. For a message it sends the stamp as a reply
/// itself; without one it only tells which he chose. It removes itself; dispose of it then.
class SelectStampComponent : public MSprite {
 public:
  /// The title is that of the question before it closes.
  explicit SelectStampComponent(Ref<Message> message, QString customTitle = {});
  ~SelectStampComponent() override;

  Signal<int> sigClose;  // the stamp, or `StampHelper::NO_STAMP`

  void dispose() override;

 protected:
  void setUp() override;

 private:
  static constexpr int NUM_ROW = 3, NUM_COL = 5, PER_PAGE = NUM_ROW * NUM_COL;

  void showTab(const QString& tab);
  void showPage(int page);
  void confirm(int stampId);
  void submit(int stampId);
  void close(int stampId);

  Ref<Message> message_;
  QString customTitle_;
  Ref<SelectStampSceneView> view_;
  std::vector<Ref<StampInfo>> stamps_;
  std::vector<Ref<StampButton>> buttons_;
  int page_ = 0;
};
