/*
 * Sends the choice of a picture to the server and builds the list to choose from. The choice is
 * announced only once the server has accepted it, and only while a user is stored. The list is put
 * together at once from the stored user and fixed address patterns, without a request.
 */
#include "quorbi/rpc/PeopleRpc.h"

#include "platform/net/Servers.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"

namespace {

void addStock(std::vector<QString>& urls, const QString& folder, int count) {
  const QString address = Servers::content() + "/profile_images/" + folder + "/44x44/%1.png";
  // The number is padded to four digits: i = 7 in the folder "initial" gives an address ending in
  // initial/44x44/0007.png.
  for (int i = 0; i < count; ++i) urls.push_back(address.arg(i, 4, 10, QChar('0')));
}

}  // namespace

Future<> PeopleRpc::updateProfileImage(const QString& imageUrl) {
  return call("updateProfileImage", imageUrl).apply([this, imageUrl] {
    if (auto user = quorbi->config()->user) sigProfileImage.dispatch(user->id, imageUrl);
  });
}

std::vector<QString> PeopleRpc::getProfileImageUrls(bool testMode) {
  std::vector<QString> urls;
  if (const Ref<Person>& user = Quorbi::current()->config()->user) {
    auto addOwn = [&](bool isLinked, const char* provider) {
      auto image = user->socialImages.find(provider);
      bool isThere = image != user->socialImages.end() && !image->second.isEmpty();
      if (isLinked && isThere) urls.push_back(image->second);
    };
    addOwn(user->mixiLogin(), "mixi");
    addOwn(user->twitterLogin(), "twitter");
  }
  if (testMode) {
    urls.push_back(Servers::content() + "/profile/mixi.png");
    urls.push_back(Servers::content() + "/profile/twitter.png");
  }
  addStock(urls, "initial", 100);
  addStock(urls, "select", 50);
  return urls;
}
