#pragma once

#include "script/ScriptExecutable.h"
#include "zel/core/Scene.h"

class Loader;
class ScriptRuntime;
class TravelRoomContainer;
class UserData;

/// A screen on which the creature and its two companions act: the airport, the outing, the choice
/// of souvenirs. Scripts call them 0, 1 and 2.
class TravelStage : public Scene, public ScriptExecutable {
 public:
  ~TravelStage() override;

  Ref<ScriptRuntime> scriptRuntime;

  Ref<RoomContainerBase> roomContainer() const override;
  Ref<MovieClipObserver> movieClipObserver() const override;
  /// Of whomever the script means at the moment.
  Ref<CharaSoundObserver> charaSoundObserver() const override;
  Ref<Chara> pomul() const override;

 protected:
  TravelStage();

  /// Adds the empty room and the layer of its balloons, before all that stands in the scene so far.
  void createRoomContainer();
  /// In room units. Who is added later stands in front.
  Ref<Chara> createChara(const Ref<Loader>& clothes, int id, QPointF place,
                         const Ref<UserData>& owner);
  void finalize() override;

  Ref<TravelRoomContainer> room;

 private:
  Ref<MovieClipObserver> clipObserver_;
};
