/*
 * Loads another player's room and passes it on to OtherUserRoomScene. The owner comes from
 * OwnerDataLocator, and the scene's data carry the two flags about the visitor's way here and
 * perhaps a saved layout. Equipment and decoration are both read through readShownRoom(), so that
 * they come from the same choice of record, while the clothes bypass it. The flags go through the
 * loading unchanged, into the params or into a retry.
 */
#include "scenes/visit/OtherRoomLoadingScene.h"

#include "helper/player/OwnerDataLocator.h"
#include "helper/valentine/V2018Cache.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/deco/RoomLayout.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "script/ScriptHelper.h"
#include "script/scripts/TutorialScripts.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

/// Reads something from whichever record has the room that visitors see.
template <class Read>
auto readShownRoom(const UserData& owner, const Ref<RoomLayout>& saved, Read read) {
  // For an owner who shows his valentine room during the event, the party record is used, or the
  // owner's own record if the cache gives none. The saved layout counts outside that case.
  if (ValentineUtil::isInperiod() && owner.showValentineRoom()) {
    Ref<V2018> party = V2018Cache::getSoon(owner.id);
    return party ? read(*party) : read(owner);
  }
  return saved ? read(*saved) : read(owner);
}

}  // namespace

void TransitSceneUtil::openVisitedRoom(bool fromNadeMawari, bool fromRecruit) {
  // The null layout makes roomLayout() return null, so a visit opened here shows no saved layout.
  replaceByLoading(make<OtherRoomLoadingScene>(), ValueMap{{"from_nade_mawari", fromNadeMawari},
                                                           {"from_recruit", fromRecruit},
                                                           {"room_layout", nullptr}});
}

Ref<UserData> OtherRoomLoadingScene::userData() const {
  return OwnerDataLocator::get();
}

Ref<RoomLayout> OtherRoomLoadingScene::roomLayout() const {
  Value layout = data["room_layout"];
  return layout ? layout.toObject<RoomLayout>() : nullptr;
}

Equipments OtherRoomLoadingScene::equipments() const {
  return readShownRoom(*userData(), roomLayout(), [](auto& room) { return room.equipments; });
}

DecoLayout OtherRoomLoadingScene::decoLayout() const {
  return readShownRoom(*userData(), roomLayout(), [](auto& room) { return room.decoLayout; });
}

/// The creature doesn't change for a party room.
Ref<ItemInfoClothes> OtherRoomLoadingScene::clothesItemInfo() const {
  Ref<RoomLayout> saved = roomLayout();
  return (saved ? saved->equipments : userData()->equipments).clothes();
}

std::vector<Ref<Script>> OtherRoomLoadingScene::getScripts() {
  // At most one script is returned, and the client flags decide which. The order of the checks
  // matters, since each step of the tutorial rests on flags set by earlier ones.
  if (!userData()->isTekipomul() || !OwnerDataLocator::isFriend()) return {};
  using Flag = ClientFlagId;
  auto has = [](Flag::Number flag) { return ClientStatus::instance().getFlag(flag); };
  if (!has(Flag::DONE_FIRST_TEKI_TALK)) return {TutorialScripts::firstTekipomulScript()};
  // He may have left amid his first stroke, and the next one isn't taken for an hour.
  if (userData()->relationship && !userData()->relationship->isStrokeable()) {
    // This must come before the next check, which reads the same flag: with the second talk still
    // to come, its script then starts on this very visit.
    ClientStatus::instance().setFlag(Flag::DONE_FIRST_TEKI_STROKE);
  }
  if (!has(Flag::DONE_SECOND_TEKI_TALK) && has(Flag::DONE_FIRST_TEKI_STROKE)) {
    return {TutorialScripts::secondTekipomulScript()};
  }
  if (!has(Flag::COMPLETE_TEKI_TUTORIAL) && has(Flag::DONE_FIRST_TEKI_PRESENT)) {
    return {TutorialScripts::thirdTekipomulScript()};
  }
  return {};
}

AnyFuture OtherRoomLoadingScene::load() {
  // Both are connected before the base class starts loading. Either an error or the last retry
  // brings up the hint about clearing the cache, and each signal does so once at most.
  sigError.addOnce(this, &OtherRoomLoadingScene::hintAtCache);
  sigMAXRetry.addOnce(this, &OtherRoomLoadingScene::hintAtCache);
  ftfInfoRight->setText(userData()->id + "の部屋にアクセス中...");
  return RoomLoadingBaseScene::load();
}

void OtherRoomLoadingScene::hintAtCache() {
  tell("",
       "特定のユーザーの部屋に行こうとして、何度もエラーがでる場合は、"
       "「その他」→「キャッシュクリア」からキャッシュクリアを実行してください。")
      .then(this, [] { ScriptHelper::enableUi(); });
}

PopupChoice::Destination OtherRoomLoadingScene::destination() const {
  return data["from_nade_mawari"].toFlag() ? PopupChoice::Destination::VisitOnStrokeTour
                                           : PopupChoice::Destination::Visit;
}

bool OtherRoomLoadingScene::retry() {
  ignore = true;
  // The visit begins again with the same owner and the same two flags, so a retry on the stroke
  // round stays on the round.
  TransitSceneUtil::transitOtherUserRoomScene(userData(), data["from_nade_mawari"].toFlag(),
                                              data["from_recruit"].toFlag());
  return true;
}

Ref<RoomParams> OtherRoomLoadingScene::createParams() {
  Ref<RoomParams> params = RoomLoadingBaseScene::createParams();
  params->roomLayout = roomLayout();
  // Taken from equipments(), which may read the party record, while the layout in the params
  // remains the saved one or null.
  params->equipments = equipments();
  return params;
}

void OtherRoomLoadingScene::transitScene(const Ref<RoomParams>& params) {
  params->fromNadeMawari = data["from_nade_mawari"].toFlag();
  params->fromRecruit = data["from_recruit"].toFlag();
  // The touchable interface is given back before the room scene takes over.
  ScriptHelper::enableUi();
  Director::replaceScene(classOf<OtherUserRoomScene>(), params);
}
