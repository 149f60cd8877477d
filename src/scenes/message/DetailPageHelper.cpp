/*
 * Fills the mailbox's detail page from one message, stacks its parts and slides between the pages
 * of the layout. The message shown last is kept in one shared slot, which the stamp list and the
 * visit button read later, so showDetailPage sets it before anything else. The parts are not held
 * but looked up by id at each use. Contents have to be filled in before refreshLayout, because the
 * stacking reads the heights of the parts, and scrolling has to come after it.
 */
#include "scenes/message/DetailPageHelper.h"

#include "async/Futures.h"
#include "helper/player/ProfileImageHelper.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/UILabel.h"
#include "model/PerRun.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "scenes/message/ButtonInLumComponents.h"
#include "scenes/message/MessageHelper.h"
#include "scenes/message/UIXml.h"
#include "service/social/UserDataCache.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/image/LoaderWrapper.h"
#include "ui/parts/ProfileImageSprite.h"
#include "ui/stamp/StampHelper.h"
#include "util/DisplayStringUtil.h"

namespace {

// The holder is created at the first call and never deleted, so no destructor runs for it when the
// program ends.
Ref<Message>& detailMessage() {
  static auto* message = new PerRun<Ref<Message>>;
  return **message;
}

Ref<UIScrollVertical> detailScroller() {
  return UI::findViewById<UIScrollVertical>("scroll");
}

template <class T = Node>
Ref<T> detailPart(const QString& id) {
  return detailScroller()->findViewById<T>(id);
}

// Listens before it calls goToPage, so that a change which completes at once is not missed. The
// future is completed through Clock::next and not inside the signal, so the caller's next step
// doesn't run in the middle of the dispatch. The listener holds the pages as a plain pointer,
// since a Ref stored in their own signal would keep them alive.
Future<> slideMailPages(int page, UIPages::Slide slide) {
  auto pages = UI::findViewById<UIPages>("pages");
  Completer<> arrived;
  pages->sigChangeComplete().addOnce(pages.get(), [arrived, pages = pages.get()] {
    Clock::next(pages, [arrived] { arrived.complete(); });
  });
  pages->goToPage(page, slide);
  return arrived.future();
}

// An empty text returns first, so the note about precious materials only ever follows a real text.
QString bodyOf(const Message& message) {
  if (message.message.isEmpty()) return "メッセージがありません";
  QString precious = message.getNoGiveMaterialName();
  if (precious.isEmpty()) return message.message;
  return message.message + "\n\n※" + precious + "は、持っていても『そざい所持数』は増えません。" +
         "\n\n※捨てる・プレゼント・寄贈ができない貴重なそざいは、"
         "持っていても所持数としてカウントされないため、所持枠を圧迫しません。";
}

Ref<Node> faceOfOtherParty(const Message& message) {
  const UserData& player = *UserData::viewer();
  const QString& userId = MessageHelper::otherParty(message);
  QString personId = UserDataCache::getPersonId(userId);
  auto face = ProfileImageHelper::createProfileImage(
      personId, UIXml::imgSize,
      {.enableUnnei = !message.isSent(), .friendMark = player.isFriend(userId)});
  // The large face belongs to the receiver here, and the player's own is added to it. Without a
  // person id for the receiver it is left out.
  if (message.isSent() && !personId.isEmpty())
    ProfileImageHelper::addFromIcon(face, player.personId);
  return face;
}

// label_name always names the other party and to_or_from the player's side: a received letter has
// "From:" in the first and "To:" in the second, a sent one the reverse.
void fillHeader(const Message& message) {
  QString from = "From:" + UserDataCache::getName(message.from);
  QString to = "To:" + UserDataCache::getName(message.to);
  detailPart<UILabel>("label_name")->setText(message.isSent() ? to : from);
  detailPart<UILabel>("to_or_from")->setText(message.isSent() ? from : to);
  detailPart<UILabel>("label_date")->setText(DisplayStringUtil::date_MDHMM(message.created));
  auto title = detailPart<UILabel>("title");
  title->setMultiline(true);
  title->setText(message.title);
  detailPart<UIImage>("profile_img")->setImage(faceOfOtherParty(message));
  // The page is reused for every message, so a letter without items has to clear the icons of the
  // one before.
  detailPart<UIImage>("item_image")
      ->setImage(message.items.empty() ? nullptr
                                       : MessageHelper::createItemIconsSmall(message.items));
}

void fillFooter(const Message& message) {
  auto info = detailPart<UILabel>("info");
  info->setVisible(message.expire.isValid());
  info->setText("受け取り期限: " + DisplayStringUtil::date_MDHMM(message.expire));

  auto place = detailPart<UIImage>("reply_button");
  // The button is made for the first message only and then stays in its place. Its handler
  // therefore asks for detailMessage() at the time of the tap; a captured message would lead to
  // the first sender for good.
  if (!place->image()) {
    auto button = make<ButtonInLumComponents>(Art::make("message/parts.svg#VisitSenderButton"));
    button->setName("btnVisitSender");
    button->sigTouch.add(button.get(), [] { MessageHelper::visitSender(*detailMessage()); });
    place->setImage(button);
    // The button lives on pointer events, so its place must let them through to its child.
    place->setMouseEnabled(true);
    place->setMouseChildren(true);
  }
  place->setVisible(!message.from.isEmpty() && !message.isSent());
  info->setX(place->visible() ? 8 : 346);
}

// Each part is placed from the one above it, so the order counts, and fillFooter must have set the
// visibility of the reply button. With the header at y 10 and 100 high, the body starts at 130. If
// that is 200 high, the footer is at 350 and the stamps at 462 with the visit button, or at 394
// without it.
void stackDetailParts() {
  auto header = detailPart("header"), body = detailPart("content_multiline"),
       footer = detailPart("footer");
  body->setPosition(header->x() + 8, header->y() + header->height() + 20);
  footer->setY(body->y() + body->height() + 20);
  bool hasVisitButton = detailPart("reply_button")->visible();
  detailPart("stamp_container")->setY(footer->y() + 16 + (hasVisitButton ? 96 : 28));
}

// Looks at the first item only, so points that come behind another item don't set it off. Level 10
// is still included.
bool needsFriendPointExplained(const Message& message) {
  return !message.items.empty() &&
         message.items.front()->itemInfoId == ItemInfoInternal::ID_FRIEND_POINT &&
         UserData::viewer()->level <= 10 &&
         !ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_MESSAGE_FRIEND_POINT);
}

void explainFriendPoint() {
  // Gives back a function instead of opening the alert, so that chain can open each one after the
  // last has closed. The first is called on the spot by the extra pair of brackets.
  auto say = [](const QString& text) {
    return [text] { return TamveloDialog::showAlert("", text); };
  };
  say("友情ポイントは、他のユーザーに\n" + UserData::viewer()->pomulName +
      "がなでられるたびに\n＋１追加されます。\n（ぽむる友の場合は＋３）")()
      .chain(
          app(),
          say("なでられるとすぐに増えるのではなく、\n翌日にメッセージとしてまとめて届けられます。"))
      .chain(
          app(),
          say("友情ポイントは過去2日分しか\n受け取ることができないため、\n受け取り逃しのないようにしましょう。"))
      .then(app(), [] {
        // Set only after the third alert. If the player leaves the game before that, the
        // explanation comes again with a later message.
        ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_MESSAGE_FRIEND_POINT);
        ClientStatus::instance().save();
      });
}

}  // namespace

Future<> DetailPageHelper::showDetailPage(const Ref<Message>& message) {
  detailMessage() = message;
  fillHeader(*message);
  detailPart<UILabel>("content_multiline")->setText(bodyOf(*message));
  fillFooter(*message);
  refreshStampList();
  refreshLayout();

  Ref<UIScrollVertical> scroller = detailScroller();
  // A new letter is read from its beginning, also when it came with a stamp.
  bool isNew = !message->isSent() && message->_opened.isEmpty();
  // readPosition is the index of the last stamp read, so the first new one is the next. Its place
  // is worked out here, after refreshLayout has set the parts, while the gliding waits until the
  // page is on its way in.
  if (!isNew && !message->allReplyReaded()) {
    double firstNew = getStampScrollPosition(message->readPosition() + 1);
    Clock::after(scroller.get(), 0.25, [firstNew] { scroll(firstNew); });
  }
  if (needsFriendPointExplained(*message)) {
    Clock::after(scroller.get(), 0.2, [] { explainFriendPoint(); });
  }
  return slideMailPages(UIXml::DETAIL_PAGE, UIPages::SLIDE_LEFT);
}

Future<> DetailPageHelper::returnTo(int page) {
  return slideMailPages(page, UIPages::SLIDE_RIGHT);
}

bool DetailPageHelper::isShowing() {
  auto pages = UI::findViewById<UIPages>("pages");
  return pages && pages->pageNumber() == UIXml::DETAIL_PAGE;
}

const Ref<Message>& DetailPageHelper::currentMessage() {
  return detailMessage();
}

void DetailPageHelper::refreshStampList() {
  const Message& message = *detailMessage();
  ValueList rows;
  for (const Reply& reply : message.replies) {
    auto sender = UserDataCache::getUser(reply.sender);
    // The row is pushed at the end of the loop, so the size of rows is the index of the one being
    // built. With four replies and a readPosition of 1, rows 2 and 3 are marked new. A sender
    // whose record isn't at hand gets question marks for a name, and no face.
    ValueMap row{{"stamp_info", DisplayStringUtil::date_MDYHMM(reply.date) + " " +
                                    (sender ? sender->userName : "？？？？？")},
                 {"label_new", std::ssize(rows) > message.readPosition() ? "NEW" : ""},
                 {"stamp_image", StampHelper::createStampLoaderWrapper(
                                     reply.stampId, UIXml::stampWidth, UIXml::stampHeight)}};
    if (sender) {
      row["mini_icon"] = ProfileImageHelper::createProfileImage(
          sender->personId, UIXml::miniIconSize,
          {.friendMark = UserData::viewer()->isFriend(sender->id)});
    }
    rows.push_back(std::move(row));
  }
  auto list = detailPart<UIList>("stamp_list");
  list->setClickRow(false);
  // The list moves as a part of the page's scroller, so it must not scroll by itself.
  list->setScrollEnabled(false);
  list->setVisible(!rows.empty());
  list->setData(std::move(rows));
}

// This goes back to the top, so a scroll to a stamp has to be asked for afterwards.
void DetailPageHelper::refreshLayout() {
  stackDetailParts();
  detailScroller()->doLayout();
  detailScroller()->setScrollPositionY(0);
}

void DetailPageHelper::scroll(double y) {
  // showDetailPage calls this with a delay, when the layout may be gone.
  if (auto scroller = detailScroller()) scroller->glideTo(y);
}

void DetailPageHelper::scrollBottom() {
  scroll(detailScroller()->maximumSlide());
}

// The list counts from its own top, so the y of its container is added: a container at 462 and a
// row at 240 give 702. The value holds only until the parts are stacked anew.
double DetailPageHelper::getStampScrollPosition(int index) {
  return detailPart("stamp_container")->y() +
         detailPart<UIList>("stamp_list")->indexToScrollPosition(index);
}
