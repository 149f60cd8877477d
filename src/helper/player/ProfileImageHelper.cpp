/*
 * Finds people's pictures and turns them into display nodes, with one shared table that maps a
 * person's id to an address or to a load. Preloading fills the table, getProfileImage reads it
 * through find, and createProfileImage puts the outcome on a sprite that it returns without
 * waiting. A failed load stays in the table, so that person gets an icon from profile.svg until
 * the entry is replaced or reset.
 */
#include "helper/player/ProfileImageHelper.h"

#include <QHash>
#include <numeric>
#include <variant>

#include "async/Futures.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/display/Bitmap.h"
#include "platform/time/Clock.h"
#include "quorbi/ProfileImages.h"
#include "quorbi/Quorbi.h"
#include "quorbi/rpc/PeopleRpc.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/parts/ProfileImageSprite.h"

namespace {

/// What is known of a person's picture: its address, or a load that runs or has failed.
struct Table : Object {
  QHash<QString, std::variant<QString, Future<Ref<Pixels>>>> entries;

  // The load goes into the table at once, so whoever asks meanwhile shares it. Only success swaps
  // it for the address.
  void put(const QString& personId, const QString& url, bool noCache = false) {
    auto load = ProfileImages::load(url, noCache);
    entries[personId] = load;
    load.then(this, [=, this] {
      // He may have chosen another picture meanwhile, or the game has started anew.
      auto known = entries.value(personId);
      // An erased entry reads as an empty address, and a newer load has another core. In both
      // cases this late load changes nothing.
      auto* latest = std::get_if<Future<Ref<Pixels>>>(&known);
      if (latest && latest->core() == load.core()) entries[personId] = url;
    });
  }
};

Table& table() {
  static auto* table = new PerProgram<Ref<Table>>(make<Table>());
  return **table;
}

Ref<Node> icon(const QString& name) {
  return Art::make("profile.svg#" + name);
}

bool hasIconOfItsOwn(const QString& personId) {
  return personId == UserData::ID_TEKIPOMUL || personId == UserData::ID_KURAGEPOMUL;
}

/// Asks where these people have their pictures, and starts to load those.
Future<> ask(const std::vector<QString>& personIds, bool anew) {
  return Quorbi::current()->people->getProfileImages(personIds).chain(
      &table(), [anew](const std::map<QString, QString>& urls) {
        for (const auto& [id, url] : urls) {
          // A preload leaves alone what was entered while the request ran; asking anew replaces
          // it.
          if (!anew && table().entries.contains(id)) continue;
          if (url.isEmpty()) {
            table().put(id, ProfileImages::getIconUrl(id), /*noCache=*/true);
          } else if (ProfileImages::isCached(url)) {
            // No load is needed here, since find loads by address when the picture is wanted.
            table().entries[id] = url;
          } else {
            table().put(id, url);
          }
        }
      });
}

Future<Ref<Pixels>> find(const QString& personId) {
  auto entry = table().entries.constFind(personId);
  // Somebody who was never preloaded gets his icon address tried, and the table stays as it is.
  if (entry == table().entries.constEnd()) {
    return ProfileImages::load(ProfileImages::getIconUrl(personId));
  }
  if (auto* url = std::get_if<QString>(&*entry)) return ProfileImages::load(*url);
  return std::get<Future<Ref<Pixels>>>(*entry);
}

}  // namespace

QString ProfileImageHelper::fallbackName(const QString& personId) {
  // Adds up the UTF-16 units, so an id gets the same icon each time. For "12" that is 49 + 50 =
  // 99, which gives "no_profile9".
  int sum = std::accumulate(personId.begin(), personId.end(), 0,
                            [](int sum, QChar unit) { return sum + unit.unicode(); });
  return "no_profile" + QString::number(sum % 10);
}

void ProfileImageHelper::preloadProfileImages(const std::vector<QString>& personIds) {
  std::vector<QString> unknown;
  for (const QString& id : personIds) {
    // A failed load counts as known too, so preloading again doesn't repeat it.
    if (!id.isEmpty() && !table().entries.contains(id) && !hasIconOfItsOwn(id)) {
      unknown.push_back(id);
    }
  }
  if (!unknown.empty()) ask(unknown, /*anew=*/false);
}

void ProfileImageHelper::setPreloadProfileImage(const QString& personId, const QString& url) {
  table().put(personId, url);
}

// Loads that still run find their entry gone and don't write it back.
void ProfileImageHelper::reset() {
  table().entries.clear();
  ProfileImages::retryFailed();
}

Future<Ref<Node>> ProfileImageHelper::getProfileImage(const QString& personId, bool enableUnnei,
                                                      bool noCache) {
  if (personId.isEmpty()) {
    return Futures::success(icon(enableUnnei ? "profile_unnei" : "no_profile0"));
  }
  if (personId == UserData::ID_KURAGEPOMUL) return Futures::success(icon("profile_kurage"));
  Completer<Ref<Node>> result;
  auto give = [result](const Ref<Node>& picture) {
    // On a later turn, even when all is known already.
    Clock::next(&table(), [=] { result.complete(picture); });
  };
  // He may have chosen another one elsewhere.
  Future<> known = noCache ? ask({personId}, /*anew=*/true) : Futures::success();
  // When asking fails, the chain goes on with what the table holds. A failure in find leads to the
  // fallback icon, so the result is completed either way.
  known.recover(&table(), [] {})
      .chain(&table(), [personId] { return find(personId); })
      .then(
          &table(), [give](const Ref<Pixels>& pixels) { give(make<Bitmap>(pixels)); },
          [give, personId] { give(icon(fallbackName(personId))); });
  return result.future();
}

Ref<ProfileImageSprite> ProfileImageHelper::createProfileImage(const QString& personId, double size,
                                                               const Options& options) {
  auto sprite = make<ProfileImageSprite>();
  // The callback holds a plain pointer, so a picture that is still awaited doesn't keep the sprite
  // alive.
  getProfileImage(personId, options.enableUnnei)
      .then(sprite.get(), [=, sprite = sprite.get()](const Ref<Node>& picture) {
        picture->setWidth(size);
        picture->setHeight(size);
        sprite->addDisplayObject(picture);
        if (options.friendMark) {
          auto mark = sprite->addChild(icon("MiniIconFriend"));
          // Hangs over the left and lower edges by an eleventh of the size: at size 44 it starts
          // at x = -4 and ends at y = 48.
          mark->setPosition(-size / 11, size - mark->height() + size / 11);
        }
        if (options.finger) {
          auto finger = sprite->addChild(make<TutorialFingerLeft>());
          finger->setScale(0.6);
          finger->setPosition(size * 0.55, size * 0.65);  // the face stays free
        }
      });
  return sprite;
}

void ProfileImageHelper::addFromIcon(const Ref<ProfileImageSprite>& sprite, const QString& senderId,
                                     double x, double y) {
  // Waiting for the picture lets the sender and the arrow be added after it, and so lie above it.
  sprite->sigAddDisplayObject.addOnce(sprite.get(), [=, sprite = sprite.get()] {
    sprite->addChild(createProfileImage(senderId, 40, {.enableUnnei = true}))
        ->setPosition(-12 + x, -12 + y);
    sprite->addChild(icon("to_arrow"))->setPosition(-9 + x, 24 + y);
  });
}
