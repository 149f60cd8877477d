/*
 * The viewer's id serves as the invitation code, and the three buttons pass it on in different
 * ways. Copying puts the bare id on the clipboard, while mail and share build a whole sentence
 * with `invitationText`. That text is made at each touch, so two touches may give different
 * recommendations.
 */
#include "scenes/etc/share/InviteScene.h"

#include <QUrl>

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/device/Device.h"
#include "platform/text/Text.h"
#include "quorbi/QuorbiWebUrl.h"
#include "scenes/etc/Mascot.h"
#include "scenes/etc/share/ShareScene.h"
#include "ui/toast/Toast.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/RandomUtil.h"

namespace {

struct InviteSceneView : ViewOf<InviteSceneView> {
  static constexpr auto File = "etc/invite.svg";
  Part<Container> pomul{this, "pomul"};
  Part<Text> tfUserId{this, "tfUserId"};
  Part<TmButton> btnCopy{this, "btnCopy"}, btnMail{this, "btnMail"}, btnSns{this, "btnSns"};
  Part<TmButton> closeBtn{this, "closeBtn"};
};

// Joins a random recommendation, the id, the user name and the store's address into one line. The
// list is static, so it is built at the first call and then kept.
QString invitationText() {
  static const QStringList Recommendations{
      "育成ゲーム「ちいさなともだち ぽむるてきろ」で一緒に遊ばない？招待コードを入力するとボーナスがゲットできるよ。",
      "ゆる〜いキャラ『ぽむるてきろ』と一緒に暮らす育成ゲームで一緒に遊ぼう！招待コードを入力すればボーナスがもらえるよ。",
      "ぽむるてきろ、キャラクターがかわいくてオススメ！簡単に遊べる育成ゲームだよ。コードを使えばボーナスがもらえちゃうよ。",
      "『ちいさなともだち ぽむるてきろ』っていう育成ゲーム、まったり遊びたい人には合うと思う。今なら招待コードで課金通貨が手に入るみたい。",
      "ぽむるてきろっていう育成ゲーム、やることが多くないから、のんびり遊びたい人にオススメかな〜。招待コードで課金マネーがもらえるよ。"};
  const UserData& player = *UserData::viewer();
  return RandomUtil::oneOf(Recommendations) + " 招待コード【" + player.id + "】 ユーザー名【" +
         player.userName + "】 " + QuorbiWebUrl::STORE();
}

void writeInvitationMail() {
  // Subject and body are encoded because the user name may hold characters that have a meaning in
  // the address. A name like `A&B` becomes `A%26B`; left bare, the `&` would end the body there.
  WebViewUtil::openOutside("mailto:?subject=" + QUrl::toPercentEncoding("オススメのアプリだよ") +
                           "&body=" + QUrl::toPercentEncoding(invitationText()));
}

}  // namespace

void InviteScene::initialize() {
  auto view = addChild(make<InviteSceneView>());
  Mascot::standAt(*view->pomul, "ukiuki");
  view->tfUserId->setText(UserData::viewer()->id);
  view->btnCopy->sigTouch.add(this, [] {
    Device::setClipboard(UserData::viewer()->id);
    Toast::show("コピーしました", 1);
  });
  view->btnMail->sigTouch.add(this, [] { writeInvitationMail(); });
  view->btnSns->sigTouch.add(this, [] {
    // With no `imgShare` in the data, a mixi post from there goes to mixi directly and not by the
    // comic service.
    Director::pushScene(make<ShareScene>(), ValueMap{{"message", invitationText()}});
  });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
