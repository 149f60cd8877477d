#pragma once

#include "async/Future.h"
#include "script/Script.h"

class ChangeValues;
class ItemInfoBath;
class ItemInfoFood;
class ItemInfoFushigi;
class MyRoomScene;
class OtherUserRoomScene;
class UserData;

/// What happens when the player looks after a creature. Each script is for one run, in the scene
/// that it was made for:
///
///     home->scriptRuntime->run(SystemScripts::createEatScript(food, home));
///
/// Its call is its first step, and the creature plays while that is under way. What has changed is
/// shown near the end, and so is an error; the script ends whatever the server answers.
class SystemScripts {
 public:
  SystemScripts() = delete;

  // Care.

  /// For the foods that the creature's own clip holds. The others have scripts of their own.
  static Ref<Script> createEatScript(const Ref<ItemInfoFood>& info, MyRoomScene* scene);
  static Ref<Script> createBathScript(const Ref<ItemInfoBath>& info, MyRoomScene* scene);
  static Ref<Script> createNaderuSelfScript(MyRoomScene* scene);
  /// The creature comes to the front, and the room's `ScriptMode` takes over with its talk: those
  /// who listened for the end are dropped then. When the talk can't be loaded, this ends like any
  /// other.
  static Ref<Script> createBeforeTalkScript(MyRoomScene* scene);

  // Wonders and rest. When their call fails, the game goes to the error screen.

  /// The friend badge, the happy flower and the genki water.
  static bool hasFushigiScript(const ItemInfoFushigi& info);
  /// Throws for any other.
  static Ref<Script> createFushigiScript(const Ref<ItemInfoFushigi>& info, MyRoomScene* scene);
  static Ref<Script> createUseFriendPointScript(MyRoomScene* scene);
  static Ref<Script> createDecFatigueByMovieScript(MyRoomScene* scene,
                                                   const Future<Ref<ChangeValues>>& freeRecovery);

  /// It shows the rest of the fatigue that a bath or a stroke has kept back, so the header has to
  /// be restrained meanwhile. It leaves the header hidden.
  static Ref<Script> createlevelupScript(MyRoomScene* scene, const Ref<ChangeValues>& changes);

  /// On the stroke round it is shorter.
  static Ref<Script> createNaderuOtherScript(const Ref<UserData>& target, OtherUserRoomScene* scene,
                                             bool nademawari);

  /// The jellyfish asks where banners are to stand.
  static Ref<Script> createExplainSideBannerScript();
};
