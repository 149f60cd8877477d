#pragma once

#include "model/activity/Errand.h"
#include "model/player/PerPlayer.h"
#include "scenes/travel/outing/TravelSceneBase.h"

class FadingControls;
class MailButton;
class TmButton;
class TravelSceneView;

/// What the player sees of home while his creature is on an outing. Its buttons fade when he leaves
/// them alone, and it leads on to the souvenirs when the time is up.
class TravelScene : public TravelBaseScene2 {
 public:
  TravelScene();
  ~TravelScene() override;

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void initializeView();
  void explainFirstOuting();
  void introduceNewGuest();
  void addDevelopmentAids();
  void onActive();

  void takePhoto();
  QString shareMessage() const;
  void askToCancel();
  void goHomeIfOver();

  void wakeUi();
  void showButtons(bool shown);

  static inline PerPlayer<bool> alreadyDoneKurageExplain;

  Ref<TravelSceneView> view_;
  Ref<MailButton> mail_;
  std::vector<Ref<TmButton>> buttons_;
  Ref<FadingControls> fading_;
  bool showingScreenshot_ = false, isAsking_ = false;
  Errand errand_;
};
