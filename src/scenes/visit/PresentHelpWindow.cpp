/*
 * Chooses a present worth suggesting to the visitor and shows it with a button.
 * `PresentHint::choose` tries the owner's wishes first, then what a friend lacks, and the window
 * turns the result into an icon and a line of text. The button opens the message scene, whose
 * result goes out through the window's signal.
 */
#include "scenes/visit/PresentHelpWindow.h"

#include "helper/player/SocialUtil.h"
#include "helper/wish/PresentItemHelper.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "scenes/message/PresentMessageScene.h"
#include "ui/item/ItemIcon.h"
#include "zel/util/RandomUtil.h"

std::optional<PresentHint> PresentHint::choose(const Ref<UserData>& owner) {
  const UserData& player = *UserData::viewer();
  bool knowsOfFriends =
      player.level >= 5 || ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_FRIEND);
  if (!knowsOfFriends || owner->isTekipomul() || !SocialUtil::enableSendPresent(*owner)) return {};

  bool isFriend = player.isFriend(owner->id);
  // The dice come first, since finding what he needs is the dear part.
  if (!isFriend && RandomUtil::generateInt(0, 100) > 20) return {};
  if (auto wishes = PresentItemHelper::getWishItems(owner); !wishes.empty()) {
    const WishItem& wish = *RandomUtil::oneOf(wishes);
    return PresentHint{wish.itemInfo(),
                       wish.isAcuallyWished ? Reason::Wished : Reason::NeededForMaking};
  }
  // What the owner merely lacks is suggested to friends only, and only when the search for wishes
  // found nothing.
  if (!isFriend) return {};
  auto lacking = PresentItemHelper::getNoHaveItems(owner);
  if (lacking.empty()) return {};
  return PresentHint{RandomUtil::oneOf(lacking)->itemInfo(), Reason::Lacking};
}

QStringList PresentHint::phrases() const {
  QString named = item->name + "を";
  if (reason == Reason::Wished) return {named, "ほしがってます"};
  if (reason == Reason::Lacking) return {named, "持っていません"};
  return {"製造をするために", named, "必要としています"};
}

void PresentHelpWindow::setUp() {
  ViewOf::setUp();
  // A window made with the default hint has no item; it stays blank and its button is not
  // connected.
  if (!hint_.item) return;
  addChild(make<ItemIcon>(hint_.item, 60))->setPosition(26, 29);
  writeHint();
  ftfMessage->setColor(hint_.reason == PresentHint::Reason::Lacking ? 0x534128 : 0xFF0000);
  btnPresent->sigTouch.add(this, &PresentHelpWindow::writeMessage);
}

/// Where the text has to break, it does so between two phrases.
void PresentHelpWindow::writeHint() {
  // A phrase is first written straight on. If the text grows taller, the phrase has wrapped, and
  // it is written again after a line break. The first phrase has nothing before it and so gets no
  // break.
  for (const QString& phrase : hint_.phrases()) {
    QString soFar = ftfMessage->text();
    double height = ftfMessage->textHeight();
    ftfMessage->setText(soFar + phrase);
    if (!soFar.isEmpty() && ftfMessage->textHeight() > height) {
      ftfMessage->setText(soFar + "\n" + phrase);
    }
  }
}

void PresentHelpWindow::writeMessage() {
  Director::pushScene(make<PresentMessageScene>(1), ValueMap{{"item", hint_.item}},
                      Present::whenChosen(this, [this](const Present& present) {
                        sigPushPresentButton.dispatch(present);
                      }));
}
