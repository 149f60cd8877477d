/*
 * Loads an outing in three chained stages: companions, party tables, then all files side by side.
 * Each stage reads what the one before it put into params or the party service. Files pass through
 * orElse, which can settle a broken one with a substitute so that the rest still counts.
 * Afterwards preparations bakes the background into a bitmap, and onCompleteLoad changes the music
 * and hands params to the next scene. Once the load is given up, ignore_ holds both of these back.
 */
#include "scenes/travel/outing/TravelLoadingSceneBase.h"

#include "async/Futures.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/ContentPath.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "platform/sound/Sound.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/DecoItemSpriteContainer.h"
#include "scenes/room/deco/DecoLoaders.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "scenes/travel/ChoicedTravel.h"
#include "service/LoaderService.h"
#include "service/social/UserDataCache.h"
#include "ui/GlobalTab.h"
#include "zel/core/Director.h"
#include "zel/loader/SoundLoader.h"

namespace {

Ref<UserData> createSparePomul() {
  auto spare = make<UserData>();
  spare->userName = spare->pomulName = ChoicedTravel::SpareName;
  // The spare wears the player's clothes, so loadFiles has a costume to load for an empty seat
  // too.
  spare->equipments.clothesId = UserData::viewer()->equipments.clothesId;
  return spare;
}

Ref<Bitmap> bakePlace(const Ref<Loader>& picture, bool isBlurred) {
  auto holder = make<Container>();
  holder->addChild(picture);
  Matrix matrix;
  if (isBlurred) {
    picture->setFilters({Filter::blur(8, 8)});
    // The picture grows around the point (480, 320), which stays put: 1.05 * 480 - 24 = 480 and
    // 1.05 * 320 - 16 = 320. The left edge moves from 0 to -24.
    matrix = {.a = 1.05, .d = 1.05, .tx = -24, .ty = -16};  // its soft edges lie outside
  }
  return RoomViewHelper::createTravelBgBitmap(*holder, matrix);
}

}  // namespace

TravelLoadingSceneBase::TravelLoadingSceneBase() {
  MAX_RETRY = 0;
  TimeoutSec = BrokenFiles::RoundSec;
}

TravelLoadingSceneBase::~TravelLoadingSceneBase() = default;

void TravelLoadingSceneBase::setUp() {
  LoadingBaseScene::setUp();
  sigError.add(this, [] { GlobalTab::instance().setEnable(true); });
  sigMAXRetry.add(this, [this] {
    // Set before the player is told, because files may still arrive while he reads. Without it a
    // late success would open the next scene during the farewell.
    ignore_ = true;
    tellGivingUp().then(this, [this] { leaveAfterFailure(); });
  });
}

Ref<TravelInfo> TravelLoadingSceneBase::travelInfo() const {
  return UserData::viewer()->travel.travelInfo();
}

std::array<QString, 2> TravelLoadingSceneBase::memberIds() const {
  const Travel& travel = UserData::viewer()->travel;
  return {travel.friend1, travel.friend2};
}

bool TravelLoadingSceneBase::isParty() const {
  // Needs params->travel, so it can't be asked before load() has set it. The same holds for keyOf.
  return ValentineUtil::isPartyTravel(*params->travel);
}

// Loading.

AnyFuture TravelLoadingSceneBase::load() {
  params = make<TravelParams>();
  params->travel = travelInfo();
  if (!params->travel) {
    return Futures::error({Error::Kind::Data, "おでかけ先の情報が見つかりません。"});
  }
  return loadMembers()
      .chain(this, &TravelLoadingSceneBase::loadPartyData)
      .chain(this, &TravelLoadingSceneBase::loadFiles);
}

Future<> TravelLoadingSceneBase::loadMembers() {
  std::array<QString, 2> ids = memberIds();
  std::vector<QString> named(ids.begin(), ids.end());
  // Seats that name nobody are left out of the request; seat() fills them with the spare.
  std::erase(named, QString());
  // The records come in any order, but each companion's souvenir is sent by his slot.
  auto seat = [this, ids](const UserDataCache::Users& users) {
    // Both empty seats share this one object. If A and B were asked for and the answer is B, A,
    // the search by id still puts A in slot 0 and B in slot 1.
    Ref<UserData> spare = createSparePomul();
    for (size_t slot = 0; slot < ids.size(); ++slot) {
      auto found = std::ranges::find(users, ids[slot], [](const auto& user) { return user->id; });
      params->members[slot] = found != users.end() ? *found : spare;
    }
  };
  // The way out when the records can't be fetched: whatever the cache holds is seated. Nulls must
  // go first, since seat() reads the id of each user.
  auto seatKnown = [=] {
    UserDataCache::Users known;
    for (const QString& id : named) known.push_back(UserDataCache::getUser(id));
    std::erase_if(known, [](const Ref<UserData>& user) { return !user; });
    seat(known);
  };
  return orElse(UserDataCache::loadUsers(named, /*light=*/false, syncWishlist()).chain(this, seat),
                keyOf(PlaceFile::Companions), seatKnown);
}

/// A game that was started after the event's end has none. The tables may have failed at the start;
/// without them the party goes on, but its guest isn't seen.
Future<> TravelLoadingSceneBase::loadPartyData() {
  if (!isParty() || ($v2018().data() && $v2018().master())) return Futures::success();
  auto settle = []() -> Result<> {
    if ($v2018().data()) return {};
    return Error(Error::Kind::Data, "パーティールームの情報を取得できませんでした。");
  };
  auto loading = $v2018().init(/*isInPeriod=*/false).withoutValue();
  // A failed init is turned into a success here, so that settle judges by what is present: data
  // without the master tables passes, missing data fails the whole load.
  return loading.recover(this, [] {}).chain(this, settle);
}

Future<> TravelLoadingSceneBase::loadFiles() {
  std::vector<AnyFuture> futures;
  for (int i = 0; i < std::ssize(params->clothes); ++i) {
    // Index 0 is the player, so clothes[2] belongs to members[1].
    const UserData& traveller = *(i == 0 ? UserData::viewer() : params->members[i - 1]);
    params->clothes[i] = $loader().createLoader(ItemInfoUtil::clothesOf(traveller));
    futures.push_back(orElse(createFuture(params->clothes[i], "きせかえ" + QString::number(i + 1)),
                             traveller.equipments.clothesId,
                             [this, i] { params->clothes[i] = ErrorPicture::creature(); }));
  }
  if (isParty()) {
    loadPartyRoom(futures);
  } else {
    bg_ = $loader().createLoaderByTravelInfo(*params->travel);
    futures.push_back(loadPicture(bg_, keyOf(PlaceFile::Background), "背景"));
  }
  futures.push_back(loadMusic());
  loadMore(futures);
  return Futures::parallel(futures).withoutValue();
}

void TravelLoadingSceneBase::loadPartyRoom(std::vector<AnyFuture>& futures) {
  auto furnish = [&](Ref<Loader>& piece, int itemId, const QString& typeName) {
    piece = $loader().createLoader(Master::getItemInfoById(itemId).as<ItemInfoEquipment>());
    futures.push_back(loadPicture(piece, itemId, typeName));
  };
  // Wall and floor are flattened into the background later, while table and obj are kept as clips
  // for the next screen.
  const Equipments& room = ValentineUtil::partyRoomEquipments();
  furnish(wall_, room.wallId, "かべ");
  furnish(floor_, room.floorId, "ゆか");
  furnish(table, room.tableId, "テーブル");
  furnish(obj, room.objId, "もの");

  decoLoaders = make<DecoLoaders>();
  std::ranges::move(decoLoaders->loadAll(ValentineUtil::partyRoomDecoLayout(), this, brokenFiles_),
                    std::back_inserter(futures));
}

Future<> TravelLoadingSceneBase::loadPicture(Ref<Loader>& picture, int key,
                                             const QString& typeName) {
  // The substitute is written through the reference when the load has failed, long after this call
  // has returned. Pass a field of the scene, not a local variable.
  return orElse(createFuture(picture, typeName), key,
                [&picture] { picture = ErrorPicture::create(); });
}

Future<> TravelLoadingSceneBase::loadMusic() {
  QString name = params->travel->mp3;
  // A party plays the disc in its room instead of the place's own track. Without a disc the name
  // is empty, and bgm_ stays null.
  if (isParty()) {
    Ref<ItemInfoCd> cd = ValentineUtil::partyRoomEquipments().cd();
    name = cd ? cd->mp3 : QString();
  }
  QString path = musicPath(name);
  if (!RoomBgmLocator::bgm() || path.isEmpty()) return Futures::success();
  auto music = SoundLoader::loadByPath(path);
  music.then(this, [this](const Ref<Sound>& sound) { bgm_ = sound; });
  return orElse(music, keyOf(PlaceFile::Music), [] {});
}

int TravelLoadingSceneBase::keyOf(PlaceFile file) const {
  // The file's kind picks the million and the outing's id the rest: for id 12, Background gives
  // -1000012 and Guest -5000012. Negative keys can't meet positive item ids, and the kinds stay
  // apart while ids are below a million.
  return -1'000'000 * (1 + static_cast<int>(file)) - params->travel->id;
}

Future<> TravelLoadingSceneBase::orElse(const AnyFuture& file, int key,
                                        std::function<void()> doWithout) {
  return brokenFiles_.orElse(this, file, key, std::move(doWithout));
}

// Handing over.

LoadingBaseScene::Steps TravelLoadingSceneBase::preparations() {
  return {[this] {
    if (!ignore_) createNextSceneParameters();
  }};
}

void TravelLoadingSceneBase::onCompleteLoad() {
  if (ignore_) return;
  // Comes before the change of scene, because the next screen plays whatever RoomBgmLocator holds
  // when it initializes.
  switchMusic();
  Director::replaceScene(createNextScene(), params);
  GlobalTab::instance().setEnable(true);
}

void TravelLoadingSceneBase::createNextSceneParameters() {
  if (!isParty()) {
    params->bg = bakePlace(bg_, isBgBlue);
    // The bitmap has the pixels by now, so the clip can be let go. Baking after the unload would
    // have nothing to draw.
    return bg_->unload();
  }
  auto layers = RoomViewHelper::BackLayers::of(ValentineUtil::partyRoomDecoLayout(), *decoLoaders);
  params->bg = RoomViewHelper::createWallAndFloorBitmap(wall_, floor_, layers, isBgBlue);
  wall_->unload();
  floor_->unload();
}

/// Tracks are known by their names, so that one which plays already goes on.
void TravelLoadingSceneBase::switchMusic() {
  QString name = bgm_ ? params->travel->mp3 + ".mp3" : "traveling.mp3";
  if (!RoomBgmLocator::bgm() || RoomBgmLocator::bgm()->name() == name) return;
  Result<Ref<Sound>> sound =
      bgm_ ? Result<Ref<Sound>>(bgm_) : Sound::fromAsset("sound/bgm/" + name);
  // The old music is disposed of only with a new sound in hand; if the asset can't be had, the old
  // one plays on.
  if (!sound) return;
  RoomBgmLocator::disposeBgm();
  RoomBgmLocator::setBgm(make<XSound>(*sound, 1, name));
}
