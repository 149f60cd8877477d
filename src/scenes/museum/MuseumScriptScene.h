#pragma once

#include "scenes/museum/MuseumHall.h"
#include "script/ScriptExecutable.h"
#include "zel/core/Scene.h"

class Script;
class ScriptRuntime;
class TravelRoomContainer;

/// Tells one of the museum's stories, on the whole width of the screen, and closes itself. The hall
/// is black until the script fades it in.
class MuseumScriptScene : public Scene, public ScriptExecutable {
 public:
  struct Params {
    Ref<Loader> clothes;
    Ref<Script> script;
    MuseumHall::Pictures hall;
    std::vector<int> materials;
    /// The server hears that this story has been seen. Null for a replay.
    Ref<MuseumScript> toReport;
  };
  explicit MuseumScriptScene(Params params);
  ~MuseumScriptScene() override;

  Ref<RoomContainerBase> roomContainer() const override;
  Ref<MovieClipObserver> movieClipObserver() const override { return clipObserver_; }
  /// Of the character whom the script addresses.
  Ref<CharaSoundObserver> charaSoundObserver() const override;
  Ref<Chara> pomul() const override;

  bool globalTabEnabled() const override { return false; }
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void buildHall();
  Future<> report(int triesLeft);
  void onCompleteScript();

  Params params_;
  Ref<TravelRoomContainer> hall_;
  Ref<MovieClipObserver> clipObserver_;
  Ref<ScriptRuntime> scriptRuntime_;
  Completer<> reported_;
};
