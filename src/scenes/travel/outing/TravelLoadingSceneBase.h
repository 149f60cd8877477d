#pragma once

#include "scenes/common/LoadingBaseScene.h"
#include "scenes/room/BrokenFiles.h"
#include "scenes/travel/outing/TravelParams.h"

class DecoLoaders;
class Sound;

/// Loads a screen that shows the creature far from home: its companions, the looks of all three,
/// the place or the party room, and the music. There is no second try; after a failure the player
/// leaves by the navigation bar. A file that stays broken is done without the third time, and so
/// are the companions' latest records, since the way home leads through here.
class TravelLoadingSceneBase : public LoadingBaseScene {
 public:
  ~TravelLoadingSceneBase() override;

 protected:
  TravelLoadingSceneBase();

  virtual Ref<Scene> createNextScene() const = 0;

  // Of the outing that the creature is on.
  virtual Ref<TravelInfo> travelInfo() const;
  virtual std::array<QString, 2> memberIds() const;

  /// The companions' things and wishes are fetched anew.
  virtual bool syncWishlist() const { return false; }
  bool isBgBlue = false;  // the background is blurred

  /// Begins what else is needed, once the companions and a party's data are known.
  virtual void loadMore(std::vector<AnyFuture>& /*futures*/) {}
  virtual void createNextSceneParameters();
  /// The player has been told.
  virtual void leaveAfterFailure() {}

  bool isParty() const;
  enum class PlaceFile : std::uint8_t { Background, Music, Script, Companions, Guest };
  /// Broken files are known by their item. A place's own are no items, and no notices either.
  int keyOf(PlaceFile file) const;
  /// The file, or what `doWithout` puts in its place when there's no more hope for it.
  Future<> orElse(const AnyFuture& file, int key, std::function<void()> doWithout);

  Ref<TravelParams> params;
  Ref<Loader> table, obj;
  Ref<DecoLoaders> decoLoaders;

  void setUp() override;
  AnyFuture load() final;
  Steps preparations() final;
  void onCompleteLoad() final;

 private:
  Future<> loadMembers();
  Future<> loadPartyData();
  Future<> loadFiles();
  void loadPartyRoom(std::vector<AnyFuture>& futures);
  Future<> loadPicture(Ref<Loader>& picture, int key, const QString& typeName);
  Future<> loadMusic();
  void switchMusic();

  bool ignore_ = false;
  BrokenFiles brokenFiles_;
  Ref<Loader> bg_, wall_, floor_;
  Ref<Sound> bgm_;
};
