#pragma once

#include "zel/core/Scene.h"

class Fourkoma;
class FourkomaPanel;
class FourkomaSceneView;
class Pixels;

/// Today's comic strip, a panel at a time. Its last page pays the daily bonus and offers to share
/// the whole strip as one picture.
class FourkomaScene : public Scene {
 public:
  static constexpr int PANELS = 4;
  /// The advertisement at the end of the strip comes once in a run of the program.
  static inline PerProgram<bool> alreadyShowAd = false;

  FourkomaScene();
  ~FourkomaScene() override;

 protected:
  void initialize() override;

 private:
  void onLoaded(const Ref<Fourkoma>& fourkoma);
  void showPage(int page);
  void refreshButtons();
  void getBonus();
  void share();
  Ref<Pixels> drawStrip() const;

  Ref<FourkomaSceneView> view_;
  Ref<Fourkoma> fourkoma_;
  std::vector<Ref<FourkomaPanel>> panels_;
  int currentPage_ = 0;
};
