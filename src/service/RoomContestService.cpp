/*
 * Sends the room contest's requests to the server and hands back its answers. Lists of photos and
 * single photos are fetched with `ask`, likes and deletions go out with `once`, reports and
 * comments with `call`. A photo is named by its `keyString`, a contest by its `id`. Uploading is
 * left to a second service, made in `setServices`, which must have run before `uploadPhoto` is
 * used.
 */
#include "service/RoomContestService.h"

#include "model/campaign/Campaign.h"

// The photo service isn't on the `SERVICES` list, so the loop in `Services::makeServices` doesn't
// reach it. It gets the same two steps here in the same order: first the wiring, then the
// registry.
void RoomContestService::setServices(Services* services) {
  AbstractService::setServices(services);
  roomPhoto_ = make<RoomPhotoService>();
  services->wire(roomPhoto_.get());
  roomPhoto_->setServices(services);
}

Future<RoomContestService::Photos> RoomContestService::getPhotos(const Ref<UserData>& userData,
                                                                 const Ref<RoomContest>& contest) {
  // Without a contest, -1 goes out in place of its id.
  return ask<Photos>("getPhotos", idOf(userData), contest ? contest->id : -1);
}

Future<RoomContestService::Photos> RoomContestService::getNewPhotos(int offset, int num) {
  return ask<Photos>("getNewPhotos", offset, num);
}

Future<RoomContestService::Photos> RoomContestService::getLikePhotos(int offset, int num) {
  return ask<Photos>("getLikePhotos", offset, num);
}

Future<RoomContestService::Photos> RoomContestService::getRandomPhotos(int num) {
  return ask<Photos>("getRandomPhotos", num);
}

Future<RoomContestService::Photos> RoomContestService::getRanking(const Ref<RoomContest>& contest,
                                                                  const QString& category,
                                                                  int offset, int num) {
  // Unlike in `getPhotos`, the contest must not be null here.
  return ask<Photos>("getRanking", contest->id, category, offset, num);
}

Future<Ref<RoomPhoto>> RoomContestService::getRoomPhoto(const QString& key) {
  return ask<Ref<RoomPhoto>>("getRoomPhoto", key);
}

RoomContestService::Changes RoomContestService::likePhotos(const Photos& photos, bool bonus) {
  std::vector<QString> keys;
  for (const auto& photo : photos) keys.push_back(photo->keyString);
  using Answer = OrNull<Ref<ChangeValues>>;
  // `OrNull` admits an answer without changes.
  return once<Answer>("likePhotos", keys, bonus).apply(applyChanges);
}

Future<> RoomContestService::reportPhoto(const Ref<RoomPhoto>& photo) {
  return call("reportPhoto", photo->keyString);
}

Future<> RoomContestService::addComment(const Ref<RoomPhoto>& photo, const QString& text) {
  return call("addComment", photo->keyString, orEmpty(text));
}

Future<> RoomContestService::deleteComment(const Ref<RoomPhoto>& photo,
                                           const RoomPhotoComment& comment) {
  return call("deleteComment", photo->keyString, comment.id);
}

Future<> RoomContestService::deletePhoto(const Ref<RoomPhoto>& photo) {
  return once<void>("deletePhoto", photo->keyString);
}
