#pragma once

#include "quorbi/model/Person.h"
#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's players.
class PeopleRpc : public QuorbiRpc {
 public:
  QString name() const override { return "people"; }

  /// The account to which the device's tokens belong; never null.
  Future<Ref<Person>> getSelf() { return ask<Ref<Person>>("getSelf"); }
  /// The addresses of people's pictures, empty for those who have none.
  Future<std::map<QString, QString>> getProfileImages(const std::vector<QString>& personIds) {
    return ask<std::map<QString, QString>>("getProfileImages", personIds);
  }
  /// From now on the player shows himself by that picture, one of `getProfileImageUrls`.
  Future<> updateProfileImage(const QString& imageUrl);

  /// The pictures that the player may choose from: those of his accounts elsewhere, then those that
  /// everybody has.
  static std::vector<QString> getProfileImageUrls(bool testMode = false);

  /// The player has another picture: his person id, and its address. Whoever shows it hears of it
  /// before the caller of `updateProfileImage`.
  Signal<const QString&, const QString&> sigProfileImage;

  Future<Ref<Person>> getSelfOrNull() { return ask<OrNull<Ref<Person>>>("getSelfOrNull"); }
  Future<Ref<Person>> getCachedProfile(const QString& personId) {
    return post<OrNull<Ref<Person>>>(JsonRpcRequest::reading("getCachedProfile", personId));
  }
  Future<QString> getDisplayName() { return ask<QString>("getDisplayName"); }
  Future<> updateDisplayName(const QString& displayName) {
    return call("updateDisplayName", displayName);
  }

 protected:
  bool mayComeAgain(const JsonRpcRequest&) const override { return true; }
};
