#pragma once

#include "scenes/home/care/CareChoice.h"
#include "scenes/home/care/MenuModeView.h"
#include "scenes/room/modes/MenuSlide.h"
#include "scenes/room/modes/RoomMode.h"

class MenuTicker;
class TransparentTouchButton;
class ViewerInfoHeader;

/// The buttons with which the player looks after his creature. They slide up from the bottom of
/// the room. Each opens a picker or plays a script; the menu is over when a script has ended, or
/// with a tap beside it.
class MenuMode : public MenuModeView, public RoomMode {
 public:
  MenuMode();
  ~MenuMode() override;

  void enterMode() override;
  void exitMode() override;
  void pause() override;
  void resume() override;
  int priority() const override { return 10; }
  bool headerVisible() const override { return true; }
  bool onlyMyRoom() const override { return true; }

 protected:
  void setUp() override;
  void onVisibleChanged() override;

  virtual Ref<ViewerInfoHeader> header() const;

  /// The menu leaves when it has ended. One that leads out of the room keeps the tab off.
  void runSystemScript(const Ref<Script>& script, bool disableUiAfterCompleteScript = false);

 private:
  Ref<MyRoomScene> home() const;
  void connectCareButtons();
  void connectBalloonButtons();

  void slideIn();
  void unlockButtons();
  void addHeaderButtons();
  void followBanner();
  void showBalloon(bool shown);
  void measureButtons();
  void measureHeaderButtons();
  void listenForTaps(bool listens);
  void onStageTap();
  void leave();
  void endEntry();

  void feed(const Value& choice);
  void bathe(const Value& choice);
  void useFushigi(const Value& choice);
  void chooseWork();
  void startWork(const Value& choice);
  void transitItemScene();
  void preview(const Value& choice, const Value& placeAnotherPosition);
  void healFatigue();

  void runWhenLoaded(const CareChoice::Answer& answer);
  void withdraw();

  void addDevelopersControls();

  static inline PerProgram<int> lastWorkId = 1;  // for rapid play

  Ref<Object> entry_;  // owns all that must not outlast one stay in the mode
  Ref<MenuTicker> ticker_;
  Ref<TmButton> btnHealFatigue_, lastWorkButton_;
  Ref<TransparentTouchButton> transparentKingPointButton_;
  MenuSlide slide_;
  bool isBusy_ = false;     // a script loads or plays
  bool hasScript_ = false;  // it has loaded
};
