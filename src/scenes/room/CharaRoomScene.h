#pragma once

#include <functional>

#include "scenes/room/RoomBaseScene.h"
#include "script/ScriptExecutable.h"

class DailyMileStatusWindow;
class DecoItemsZOrderManager;
class ScriptRuntime;
class TmButton;

/// A room with a creature in it, in which scripts play. It queues what follows from the player's
/// progress (a new level, certificates), and has the small displays that scripts of all rooms use.
class CharaRoomScene : public RoomBaseScene, public ScriptExecutable {
 public:
  Ref<RoomContainerBase> roomContainer() const override { return RoomBaseScene::roomContainer(); }
  Ref<MovieClipObserver> movieClipObserver() const override { return clipObserver_; }
  Ref<CharaSoundObserver> charaSoundObserver() const override { return charaSoundObserver_; }
  /// Null in a room that was loaded without one.
  Ref<Chara> pomul() const override { return pomul_; }
  Signal<> sigLoadChara;
  Ref<DecoItemsZOrderManager> decoItemsZOrderManager;  // null without a creature

  // Scripts.

  Ref<ScriptRuntime> scriptRuntime;
  /// Those that `ScriptMode` will play, from the front. They may still be loading.
  std::vector<Ref<Script>>& stackScript() const { return params()->script; }
  QStringList failedLoadingScriptPaths;
  /// Stacks it, and cuts short whatever the room is doing.
  void runScript(const Ref<Script>& script);
  /// The character that the running script addresses does that.
  void setScriptTargetAction(const QString& action);

  /// For long scripts. One that asks the player something lifts it above the answers.
  void addSkipButton(std::function<void()> skipFunc, double lift = 0);
  void removeSkipButton();
  /// Neither its script goes on nor begins a pastime that is still on its way.
  void pauseCreature();

  // What was gained, for a moment: above the creature, and happiness beside its meter.

  void showAddHappyValue(int value);
  void showAddCleanValue(int value);   // nothing unless it's a gain
  void showAddHungryValue(int value);  // the same
  void showAddTolmiValue(int value, bool showNadeBonus = false, double offsetY = 0);
  void showAddMileValue(int value, bool showNadeBonus = false);
  void showAddKMoneyValue(int value);
  void showDecFatigue(int value);

  // How many of today's strokes of other creatures have paid miles.

  void showDailyMileStatusWindow();
  void refreshDailyMileStatusWindow();
  void hideDailyMileStatusWindow();
  /// Without that window.
  void captureWings() override;

  /// While it's set, the navigation bar stays off when the room comes back to the front.
  bool restrictTabEnable = false;
  /// Not while queued scripts play, either.
  bool globalTabEnabled() const override;
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  void finalize() override;
  /// A room that shows somebody else than its owner's creature ends its own with `addPomul`.
  virtual void createAndAddChara();
  void addPomul(const Ref<Chara>& chara);
  /// Where its feet are in the scene.
  QPointF getPomulGlobalPoint() const;

  void onActive(const ClassInfo* previous) override;
  void onDeactive(const ClassInfo* next) override;
  void onUserDataChange(const Ref<ChangeValues>& changes, const Ref<UserData>& user) override;

  Ref<RoomMode> choiceWaitingOrIdleMode() override;
  void monitorQueue() override;

 private:
  void orderByDepth();
  void onAchieveCerts();
  Ref<Container> showAbovePomul(const Ref<Container>& gain, double offsetY = 0);

  Ref<Chara> pomul_;
  Ref<MovieClipObserver> clipObserver_;
  Ref<CharaSoundObserver> charaSoundObserver_;
  Ref<TmButton> skipButton_;
  Ref<DailyMileStatusWindow> dailyMileWin_;
};
