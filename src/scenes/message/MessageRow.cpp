/*
 * Turns one message into a list row in two steps. record makes the texts and stores the message
 * with them, while decorate later finds the row's picture place and adds the face, items and
 * stamps. Both take the same kind, which decides how the row is laid out.
 */
#include "scenes/message/MessageRow.h"

#include "helper/player/ProfileImageHelper.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "model/player/UserData.h"
#include "scenes/message/MessageHelper.h"
#include "scenes/message/UIXml.h"
#include "service/social/UserDataCache.h"
#include "ui/item/ItemIcon.h"
#include "ui/parts/ProfileImageSprite.h"
#include "util/DisplayStringUtil.h"

namespace {

int titleLimit(const Message& message, MessageRow::Kind kind) {
  if (kind == MessageRow::Kind::Letter) return 25;
  constexpr std::array BesideStamps{28, 26, 20, 19};
  // More stamps leave less room for the title: 0 unread replies allow 28, 1 allows 26, 2 allow 20,
  // and 3 or more allow 19.
  return BesideStamps[std::min(message.getUnreadReplies().size(), BesideStamps.size() - 1)];
}

void putItemOnFace(ProfileImageSprite& face, const Item& item) {
  auto icon = face.addChild(make<ItemIcon>(item.itemInfo(), 40));
  icon->setPosition(UIXml::imgSize - 32, UIXml::imgSize - 32);
  icon->autoDispose = true;
}

}  // namespace

Value MessageRow::record(const Ref<Message>& message, Kind kind) {
  // A received letter shows the bare name; on the stamp tab sent and received messages mix, so
  // both get a prefix.
  QString direction = message->isSent() ? "To:" : kind == Kind::Stamps ? "From:" : "";
  QString name = UserDataCache::getName(MessageHelper::otherParty(*message));
  return ValueMap{
      {"date_and_name", DisplayStringUtil::date_MDHMM(message->created) + " " + direction + name},
      {"title", MessageHelper::getMessage(message->title, titleLimit(*message, kind))},
      {"message", message}};
}

void MessageRow::decorate(UIList& list, int row, const Ref<Message>& message, Kind kind) {
  auto place = list.findViewById<UIImage>("profile_img", row);
  if (!place) return;
  const UserData& player = *UserData::viewer();
  const QString& userId = MessageHelper::otherParty(*message);
  // For a sent message the other party is the recipient, whose person id isn't in fromPersonId.
  QString personId = message->isSent() ? UserDataCache::getPersonId(userId) : message->fromPersonId;
  auto face = ProfileImageHelper::createProfileImage(
      personId, UIXml::imgSize, {.enableUnnei = true, .friendMark = player.isFriend(userId)});
  place->setImage(face);
  if (message->isSent()) ProfileImageHelper::addFromIcon(face, player.personId, 0, 8);

  if (kind == Kind::Letter) {
    if (!message->items.empty()) MessageHelper::addItemIconToList(list, row, message);
    MessageHelper::addStampNumToList(list, row, message);
    return;
  }
  MessageHelper::addStampsToList(list, row, message);
  if (message->items.empty()) return;
  // The first item stands for them all. The face is captured as a plain pointer because its own
  // signal stores this closure, and a Ref would make the face hold itself.
  face->sigAddDisplayObject.addOnce(face.get(), [face = face.get(), item = message->items.front()] {
    putItemOnFace(*face, *item);
  });
}
