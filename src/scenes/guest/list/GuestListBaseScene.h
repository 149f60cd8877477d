#pragma once

#include "async/Future.h"
#include "model/guest/Guest.h"
#include "zel/core/Scene.h"

class Chara;
class GuestDetailDisplay;
class GuestListButton;
class GuestListSceneView;
class GuestRewardDisplay;
class ItemParameterDisplay;
class Loader;

/// Guests as pages of buttons, beside a panel that tells of the chosen one and leads to his details
/// and presents. The choice stays while pages turn. A kind of list brings its buttons and grid.
class GuestListBaseScene : public Scene {
 public:
  using Guests = std::vector<Ref<Guest>>;
  ~GuestListBaseScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  explicit GuestListBaseScene(Guests guests);

  struct Grid {
    int across, rows;
    QPointF first, step;
  };
  struct Heading {
    const char* title;     // a picture among the lists' parts
    const char* helpPage;  // among the game's pages
    QString subTitle = {};
  };
  virtual Grid grid() const = 0;
  virtual Heading heading() const = 0;
  virtual Ref<GuestListButton> createButton() = 0;
  /// The guest is null for a cell past the end of the list.
  virtual void refreshButton(GuestListButton& button, const Ref<Guest>& guest) = 0;
  /// Also true when the player looks at no event.
  static bool isFoundAtEvent(const Ref<Guest>& guest);

  void initialize() override;
  void finalize() override;

 private:
  void showHeading();
  void showPage(int page);
  void select(const Ref<Guest>& guest);
  void showFacts();
  void loadChara();
  void placeChara();
  void dropChara();
  void openDetail();
  void openRewards();

  Guests guests_;
  int curPage_ = 0;
  Ref<GuestListSceneView> view_;
  std::vector<Ref<GuestListButton>> buttons_;
  Ref<Guest> selectedGuest_;
  Ref<ItemParameterDisplay> parameter_;
  Ref<GuestRewardDisplay> rewards_;
  Ref<GuestDetailDisplay> detail_;
  // The chosen guest's figure: on its way, and when it has come.
  Ref<Loader> loader_;
  Future<Ref<Chara>> arrival_;
  Ref<Chara> chara_;
};
