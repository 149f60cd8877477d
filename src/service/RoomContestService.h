#pragma once

#include "model/contest/RoomPhoto.h"
#include "service/AbstractService.h"
#include "service/RoomPhotoService.h"

class RoomContest;

/// The contest for the most beautiful room: players enter photos, and like those of others.
class RoomContestService : public AbstractService {
 public:
  using Photos = std::vector<Ref<RoomPhoto>>;

  // By the likes of the last 24 or 72 hours, or by all.
  static constexpr auto RANKING_24 = "24", RANKING_72 = "72", RANKING_ALL = "all";

  QString name() const override { return "roomContest"; }

  /// The player's own in the running contest, unless another player or contest is named.
  Future<Photos> getPhotos(const Ref<UserData>& userData = {},
                           const Ref<RoomContest>& contest = {});
  Future<Photos> getNewPhotos(int offset, int num);
  /// Those that the player has liked.
  Future<Photos> getLikePhotos(int offset, int num);
  Future<Photos> getRandomPhotos(int num);
  Future<Photos> getRanking(const Ref<RoomContest>& contest, const QString& category, int offset,
                            int num);
  Future<Ref<RoomPhoto>> getRoomPhoto(const QString& key);

  /// With `bonus` it asks for the day's reward for looking at photos. Null when nothing changed.
  Changes likePhotos(const Photos& photos, bool bonus = false);
  Future<> reportPhoto(const Ref<RoomPhoto>& photo);
  Future<> addComment(const Ref<RoomPhoto>& photo, const QString& text);
  Future<> deleteComment(const Ref<RoomPhoto>& photo, const RoomPhotoComment& comment);

  /// Give the photo its `title` and `hideName`; it gets its thumbnail and its key here.
  Changes uploadPhoto(const Ref<RoomPhoto>& photo, const Pixels& picture) {
    return roomPhoto_->upload(photo, picture);
  }
  Future<> deletePhoto(const Ref<RoomPhoto>& photo);

  const Ref<RoomPhotoService>& roomPhoto() const { return roomPhoto_; }
  void setServices(Services* services) override;

 private:
  Ref<RoomPhotoService> roomPhoto_;  // for all players
};
