#pragma once

#include "scenes/common/LoadingBaseScene.h"
#include "scenes/room/BrokenFiles.h"
#include "scenes/room/RoomParams.h"

class DecoLoaders;
class ItemInfoEquipment;
class Sound;

/// Loads a room all at once (furniture, creature, music, decorations), bakes what stands still, and
/// hands it to the room's scene. Each kind of room derives its own:
///
///     class MyRoomLoadingScene : public RoomLoadingBaseScene {
///       Ref<UserData> userData() const override { return UserData::viewer(); }
///       void transitScene(const Ref<RoomParams>& params) override {
///         Director::replaceScene(classOf<MyRoomScene>(), params);
///       }
///       bool retry() override { ignore = true; TransitSceneUtil::transitHome(); return true; }
///     };
///
/// A single file that stays silent gives way to the error picture, to the creature without clothes,
/// or to silence.
class RoomLoadingBaseScene : public LoadingBaseScene {
 public:
  RoomLoadingBaseScene();
  ~RoomLoadingBaseScene() override;

 protected:
  // Whose room it is, and how it looks.

  /// Null where no player lives; such rooms supply `equipments` and `decoLayout` themselves.
  virtual Ref<UserData> userData() const = 0;
  virtual Equipments equipments() const;
  virtual DecoLayout decoLayout() const;
  virtual bool needChara() const { return true; }
  virtual Ref<ItemInfoClothes> clothesItemInfo() const { return equipments().clothes(); }
  /// The game's own two characters keep their looks, whatever they wear.
  virtual Ref<Loader> createCharaLoader();
  virtual std::vector<Ref<Script>> getScripts() { return {}; }
  /// For the home, which must open in the end: so does whatever stays broken (`BrokenFiles`).
  virtual bool opensWithoutBrokenFiles() const { return false; }

  // The steps.

  void setUp() override;
  AnyFuture load() override;
  /// From a room that can be left alone, silence leads straight back: another try costs as much.
  void handlePararellError(const std::vector<Ref<ParallelResult>>& results) override;
  /// Begins to load the furniture, the creature if it is needed, the music and each decoration.
  virtual std::vector<AnyFuture> createItemFutures();
  std::vector<AnyFuture> createDecoItemLoadFuture();
  /// They bake what stands still, into `baked`.
  Steps preparations() override;
  void onCompleteLoad() override;
  virtual Ref<RoomParams> createParams();
  /// Replaces this scene by the room.
  virtual void transitScene(const Ref<RoomParams>& params) = 0;

  /// Wall, floor and the decorations on them, into `baked`.
  void bakeBack();
  Ref<Bitmap> bakeLayer(const DecoLayout::Layer& placements) const;

  /// The file, or what `doWithout` puts in its place when there's no hope for it.
  Future<> orElse(const AnyFuture& file, int itemId, std::function<void()> doWithout);

  /// Set it when another try has begun: this one then opens no room, should it still succeed.
  bool ignore = false;

  BrokenFiles brokenFiles;
  Ref<Loader> wall, floor, table, obj, clothes;
  Ref<Sound> bgm;  // null when the music was there already
  Ref<DecoLoaders> decoLoaders;
  Ref<RoomParams> baked;
  DecoLayout loadedLayout;  // as it was when the load began

 private:
  AnyFuture loadClip(Ref<Loader>& clip, int itemId, const QString& typeName);
  AnyFuture loadMusic();

  std::optional<QString> newMusic_;  // the name of the track, unless it is the one that plays
};
