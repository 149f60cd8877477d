#pragma once

#include "model/contest/RoomPhoto.h"
#include "zel/core/Scene.h"

class ContestDetailSceneView;

struct ContestDetailOptions {
  enum class Period : unsigned char { All, Hours24, Hours72 };

  Period period = Period::All;  // of the rank and the likes that it shows
  bool isSelf = false;
  bool past = false;  // its contest has ended
};

/// One photo of the contest. The player likes it, or deletes his own; shares it; looks at what
/// stands in the room, or goes there. A like is written into the record, which the list beneath
/// shares. Deleting closes that list too.
class ContestDetailScene : public Scene {
 public:
  using Options = ContestDetailOptions;
  using Period = Options::Period;

  explicit ContestDetailScene(Ref<RoomPhoto> photo, Options options = {});
  ~ContestDetailScene() override;

  static int likesOf(const RoomPhoto& photo, Period period);
  /// What it wears and what stands in it; each decoration once for its part of the room.
  static std::vector<int> placedItemsOf(const RoomPhoto& photo);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  bool isOwn() const;
  void showRank();
  void showLikes();
  void showPicture(const Ref<Pixels>& picture);
  void like();
  void askToDelete();
  void visitRoom();
  void showItems();

  Ref<RoomPhoto> photo_;
  Options options_;
  Ref<ContestDetailSceneView> view_;
  Ref<Pixels> picture_;  // once it has come
};
