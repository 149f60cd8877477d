/*
 * Holds the rules and small pictures that the mailbox's lists and pages share, and keeps no state
 * of its own. otherParty decides whose records are loaded, and withUsers holds the messages back
 * until that load has ended. The rules judge a message by its own fields, the viewer's data and
 * the game clock. The functions that add to a list look up a place in the row by its id and fill
 * it with what the create functions build.
 */
#include "scenes/message/MessageHelper.h"

#include "helper/item/ItemInfoUtil.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "platform/display/Shape.h"
#include "scenes/message/MessageListScrollHelper.h"
#include "service/social/UserDataCache.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/image/LoaderWrapper.h"
#include "ui/item/ItemIcon.h"
#include "ui/stamp/StampHelper.h"
#include "ui/status/StampNumComponent.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/Layouter.h"
#include "zel/time/GameClock.h"

namespace {

constexpr int STAMP_WIDTH = 116, STAMP_HEIGHT = 100, GAP_STAMP = 4;
constexpr int IconStep = 106;
constexpr double SecondsForUsers = 20;

// The rectangle gives the box its width and a height of 100 even when no icon is put in.
Ref<Container> emptyIconBox(double width) {
  auto box = make<Container>();
  box->addChild(make<Shape>())->fill(0, 0).rect(0, 0, width, 100);
  return box;
}

}  // namespace

const QString& MessageHelper::otherParty(const Message& message) {
  return message.isSent() ? message.to : message.from;
}

Future<UserDataCache::Users> MessageHelper::getNoFriendUsers(const Messages& messages) {
  std::vector<QString> ids;
  for (const Ref<Message>& message : messages) {
    // Messages without another party, such as those of the operators, have no record to load.
    if (const QString& id = otherParty(*message); !id.isEmpty()) ids.push_back(id);
  }
  return UserDataCache::loadUsers(ids, /*light=*/true);
}

// The order of the steps matters. within ends a load that takes too long, recover turns a failure
// into a normal end, and only then does chain bring back the messages. Without recover, a failed
// load of names would keep the whole list from showing. withoutValue drops the users first, so
// that the empty handler of recover has nothing to supply.
Future<Messages> MessageHelper::withUsers(const Messages& messages) {
  return getNoFriendUsers(messages)
      .within(SecondsForUsers)
      .withoutValue()
      .recover(app(), [] {})
      .chain(app(), [messages] { return messages; });
}

bool MessageHelper::enableReplay(const Message& message) {
  return enableStamp(message) && !message.isSent();
}

// A sent message passes too: the player may add a stamp to it, but enableReplay refuses him a
// reply.
bool MessageHelper::enableStamp(const Message& message) {
  return !message.from.isEmpty() && message.from != UserData::ID_TEKIPOMUL &&
         message.from != UserData::ID_KURAGEPOMUL;
}

bool MessageHelper::containsReceivableItem(const Messages& messages) {
  return std::ranges::any_of(messages, [](const Ref<Message>& message) {
    return !message->isSent() && message->_opened.isEmpty() && !message->items.empty();
  });
}

bool MessageHelper::isExpired(const Message& message) {
  // The deadline itself is already too late, and a message without a valid one never expires.
  return message.expire.isValid() && message.expire <= GameClock::now();
}

// Tries the possible causes one after the other and returns the first that applies, so their order
// decides what the player reads when there are several. The last text is for the case that none is
// found.
QString MessageHelper::reasonToStayShut(const Message& message) {
  const UserData& player = *UserData::viewer();
  if (message.items.empty()) {
    return "運営からのお知らせとぽむる友申請は、\n　1通ずつひらいてください。";
  }
  if (isExpired(message)) return "受け取り期限がすぎています。";
  int forBag = 0;
  for (const Ref<Item>& item : message.items) {
    Ref<ItemInfo> info = item->itemInfo();
    // Money and points have no limit per item; their totals are compared further down.
    if (!info || ItemInfoUtil::isInternal(*info)) continue;
    int count = message.countAttached(info->id);
    if (auto material = info.as<ItemInfoMaterial>()) {
      // The limit itself may be reached: with 95 of 99 in hand, 4 more still fit and 5 do not.
      if (player.countItem(material->id) + count > material->limitNum) {
        return material->name + QString("は%1個しか所持できません。").arg(material->limitNum);
      }
      // Materials with noGive have to keep to their own limit, but take no room in the bag. The
      // note under the letter in DetailPageHelper tells the player the same.
      if (!material->noGive) forBag += item->num;
    } else if (!player.itemAddable(*info, count)) {
      return "これ以上、" + info->name + "を所持できません。";
    }
  }
  // Compared after the loop, because all materials share one bag. With 3 places free, 2 of one
  // kind and 2 of another are too many, though each would fit alone.
  if (forBag > player.maxMaterialNum - player.materialNum) return BAG_IS_FULL;
  // Points keep it shut only among many: of a single one he has been asked.
  constexpr auto TooMany = "%1が上限の%2をこえてしまいます。";
  if (int miles = message.attacheMile(); miles > 0 && player.mile + miles > player.maxMile()) {
    return QString(TooMany).arg("マイル").arg(player.maxMile());
  }
  if (int points = message.attachedFriendPoint();
      points > 0 && player.friendPoint + points > player.maxFriendPoint()) {
    return QString(TooMany).arg("友情ポイント").arg(player.maxFriendPoint());
  }
  return "このメッセージのアイテムは、いまは受け取れません。";
}

// The "…" counts towards the limit: of 23 units with a limit of 22, 21 are kept and the mark makes
// 22. If the last one kept is the first half of a surrogate pair, it is dropped too and the result
// is 21 long.
QString MessageHelper::getMessage(const QString& text, int limit) {
  if (text.size() <= limit) return text;
  QString kept = text.left(limit - 1);
  if (!kept.isEmpty() && kept.back().isHighSurrogate()) kept.chop(1);
  return kept + "…";
}

void MessageHelper::addItemIconToList(UIList& list, int row, const Ref<Message>& message,
                                      MessageListScrollHelper* scrollHelper) {
  auto place = list.findViewById<UIImage>("item_image", row);
  if (!place) return;
  Ref<Node> icons = createItemIconsSmall(message->items);
  place->setImage(icons);
  if (scrollHelper) scrollHelper->itemIconSwitcher.addTarget(icons);
}

void MessageHelper::addStampNumToList(UIList& list, int row, const Ref<Message>& message) {
  auto place = list.findViewById<UIImage>("stamp_num", row);
  if (!place) return;
  auto mark = make<StampNumComponent>(message);
  place->setImage(mark);
  mark->setY(20);
}

void MessageHelper::addStampsToList(UIList& list, int row, const Ref<Message>& message) {
  auto place = list.findViewById<UIImage>("stamp_preview", row);
  if (place) place->setImage(createStampPreview(message->getUnreadReplies()));
}

Ref<Node> MessageHelper::createItemIconsSmall(const std::vector<Ref<Item>>& items) {
  auto picture = emptyIconBox(100);
  // The icons have a container of their own, so that the scale below shrinks them and not the box,
  // which stays 100 wide.
  auto icons = picture->addChild(make<Container>());
  for (int i = 0; i < std::min<int>(items.size(), 4); ++i) {
    auto icon = icons->addChild(ItemIcon::create(items[i]));
    // Two columns, filled row by row: the third icon is at 0, 106, which the scale of 0.5 turns
    // into 0, 53. A single icon keeps its full size.
    icon->setPosition(IconStep * (i % 2), IconStep * (i / 2));
    icon->autoDispose = true;
  }
  if (items.size() > 1) icons->setScale(0.5);
  return picture;
}

Ref<Node> MessageHelper::createItemIcons(const std::vector<Ref<Item>>& items) {
  auto picture = emptyIconBox(IconStep + 100);
  for (int i = 0; i < std::min<int>(items.size(), 2); ++i) {
    auto icon = picture->addChild(createItemIcon(*items[i]));
    // The first item is at 106 and the second to its left at 0. A single one thus stays at the
    // right edge, with the left place empty.
    icon->setX(i == 0 ? IconStep : 0);
  }
  return picture;
}

Ref<ItemIcon> MessageHelper::createItemIcon(const Item& item) {
  auto icon = make<ItemIcon>(item.itemInfo());
  icon->autoDispose = true;
  if (item.itemInfo().as<ItemInfoInternal>() && item.num > 0) icon->attachInternalNum(item.num);
  return icon;
}

Ref<Node> MessageHelper::createStampPreview(const std::vector<Reply>& replies) {
  constexpr int Slot = STAMP_WIDTH + GAP_STAMP;
  auto picture = make<Container>();
  int shown = std::min<int>(replies.size(), 2);
  bool hasMore = std::ssize(replies) > shown;
  // A slot is 120 wide. One or two stamps are moved to the right end of the area, so a single one
  // begins 120 before it. With three or more, two are drawn at 0 and 120, and the mark follows at
  // 240.
  int left = hasMore ? 0 : UIXml::stampPreviewAreaWidth - shown * Slot;
  for (int i = 0; i < shown; ++i) {
    $(StampHelper::createStampLoaderWrapper(replies[i].stampId, STAMP_WIDTH, STAMP_HEIGHT))
        .x(left + i * Slot)
        .addTo(picture);
  }
  if (hasMore) $(Art::make("message/parts.svg#text_more")).pos(2 * Slot, 80).addTo(picture);
  return picture;
}

void MessageHelper::visitSender(const Message& message) {
  if (auto sender = UserDataCache::getUser(message.from)) {
    TransitSceneUtil::transitOtherUserRoomScene(sender);
  } else {
    TamveloDialog::showAlert("", "このユーザーの部屋にはアクセスできません。");
  }
}
