/*
 * Brings characters into the room and takes them out. The commands that name a character only work
 * out where he goes: they hand Entrance a function that places him, and it runs once his clip is
 * there, at once or much later. AddFriendCharaCommand does without Entrance, since it needs two
 * players and both their clips before anyone enters. It sleeps from its first step on, through the
 * fetch of the friends and the loading.
 */
#include "script/commands/CharaCommands.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "scenes/room/RoomContainerBase.h"
#include "script/ScriptCommandHelper.h"
#include "script/ScriptRuntime.h"
#include "script/commands/Entrance.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/social/FriendHelper.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/util/RandomUtil.h"

// Called when the line is converted, so the clip can load before the script comes to the line.
// Entrance asks for it under the path that ScriptPaths gives for the name, and loads another if it
// gets none.
void AddCharaCommand::onConverted(Script& script) {
  script.attachClip("/item/chara/" + argument<0>(), line);
}

void AddCharaCommand::run(QString name, int id, int x, int y) {
  // The function is kept until the clip has loaded, hence the copies of x and y: the parameters
  // are gone by then.
  auto place = [=, this](const Ref<Chara>& chara) { room()->addAdditionalChara(chara, x, toY(y)); };
  Entrance(*this, id, place).ofChara(name);
}

void AddCharaAtCommand::onConverted(Script& script) {
  script.attachClip("/item/chara/" + argument<0>(), line);
}

void AddCharaAtCommand::run(QString name, int id, int x, int y, int index) {
  auto place = [=, this](const Ref<Chara>& chara) {
    // The index is clamped when the character enters, not when the line runs, as the number of
    // children may change during the wait. With 5 children, 9 becomes 5, the very front, and -1
    // becomes 0.
    room()->addAdditionalCharaAt(chara, x, toY(y), std::clamp(index, 0, room()->numChildren()));
  };
  Entrance(*this, id, place).ofChara(name);
}

void AddCharaToCharaContainerAtCommand::run(QString name, int id, int x, int y, int index) {
  auto place = [=, this](const Ref<Chara>& chara) {
    int most = room()->charaContainer->numChildren();
    room()->addAdditionalCharaToCharaContainerAt(chara, x, toY(y), std::clamp(index, 0, most));
  };
  Entrance(*this, id, place).ofChara(name);
}

void AddCharaLeftSideCommand::run(QString name, int id, int y) {
  auto place = [=, this](const Ref<Chara>& chara) {
    // The x comes from the character himself, so it can't be worked out before he has been made.
    room()->addAdditionalChara(chara, ScriptCommandHelper::getLeftSideX(chara.get()), toY(y));
  };
  // This command attaches no clip at conversion, so Entrance is told not to look for one.
  Entrance(*this, id, place).ofChara(name, /*isPreloaded=*/false);
}

void AddCharaRightSideCommand::run(QString name, int id, int y) {
  auto place = [=, this](const Ref<Chara>& chara) {
    room()->addAdditionalChara(chara, ScriptCommandHelper::getRightSideX(chara.get()), toY(y));
  };
  Entrance(*this, id, place).ofChara(name, /*isPreloaded=*/false);
}

void AddFriendCharaCommand::run(int x1, int y1, int x2, int y2) {
  std::array places{QPoint(x1, toY(y1)), QPoint(x2, toY(y2))};
  sleep();
  const Ref<UserData>& owner = OwnerDataLocator::get();
  if (owner && owner->id != UserData::viewer()->id) return invite({}, places);
  if (const auto& known = FriendHelper::cachedUserDatas()) return invite(*known, places);
  // Only a list that isn't cached is fetched. If that fails or takes over 30 seconds, the error
  // scene comes and the script isn't woken.
  auto friends = FriendHelper::getFriends().within(30);
  LoadingIcon::showDuring(friends);
  friends.then(
      this, [=, this](const FriendHelper::Users& users) { invite(users, places); },
      [](const Error& error) {
        TransitSceneUtil::transitErrorScene("ぽむる友情報の取得に失敗しました。", error);
      });
}

void AddFriendCharaCommand::invite(std::vector<Ref<UserData>> candidates,
                                   std::array<QPoint, 2> places) {
  // The list is a copy, so what is erased here and below stays in the cache of friends.
  std::erase_if(candidates, [](const Ref<UserData>& user) { return user->isTekipomul(); });
  std::array<Ref<UserData>, 2> friends;
  std::array<Ref<Loader>, 2> clips;
  for (size_t slot : {0, 1}) {
    if (candidates.empty()) candidates.push_back(fallbackFriend());
    int last = static_cast<int>(candidates.size()) - 1;
    auto chosen = candidates.begin() + RandomUtil::generateInt(0, last);
    friends[slot] = *chosen;
    // Whoever is chosen leaves the list, or he could be drawn for both places.
    candidates.erase(chosen);
    clips[slot] = $loader().createLoader(ItemInfoUtil::clothesOf(*friends[slot]));
  }
  constexpr double Patience = 20;
  // One limit of 20 seconds holds for both clips, and neither friend enters before both are there.
  auto loaded = Futures::parallel(FutureCreator::loader(clips[0]), FutureCreator::loader(clips[1]))
                    .within(Patience);
  LoadingIcon::showDuring(loaded);
  auto enter = [=, this] {
    wake();
    for (int slot : {0, 1}) {
      auto chara = make<Chara>(clips[slot], false, friends[slot]);
      chara->id = slot + 1;
      chara->addCharaName(friends[slot]->pomulName);
      room()->addAdditionalChara(chara, places[slot].x(), places[slot].y());
    }
  };
  // A clip that doesn't come ends the script alone, without the error scene that a failed fetch of
  // the friends leads to.
  loaded.then(this, enter, [this] {
    script()->end();
    wake();
  });
}

Ref<UserData> AddFriendCharaCommand::fallbackFriend() {
  // Made at the first need and then shared: when both places lack a friend, they show the same
  // user data with a clip each.
  if (!fallback_) {
    fallback_ = make<UserData>();
    fallback_->pomulName = fallback_->userName = "お助けぽむる";
    fallback_->equipments.clothesId = 1000;
  }
  return fallback_;
}

void RemoveCharaCommand::run(int id) {
  room()->removeAdditionalChara(id);
}

void RefreshCharaOrderCommand::run() {
  room()->refreshCharaOrder();
}
