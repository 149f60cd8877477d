/*
 * Tests a social action against the two players' records and returns the sentence to show, or an
 * empty string when nothing stands in the way. The first test that fails returns at once, so the
 * order decides which reason is told when several hold.
 */
#include "scenes/visit/VisitRefusals.h"

#include "helper/player/SocialUtil.h"
#include "model/player/UserData.h"

QString VisitRefusals::stroke(const UserData& player, const UserData& owner) {
  if (player.containsBlacklist(owner.id)) return "アクセスブロックしているユーザーはなでられません";
  if (owner.isKuragepomul()) return "クラゲぽむるをなでることはできません。";
  // Either kind of power will do: 0 and 1 passes, 0 and 0 is refused.
  if (player.strokePower <= 0 && player.strokePowerEx <= 0) {
    return "なでパワーがたりません。なでパワーは3分ごとに1ずつ回復します。";
  }
  return {};
}

QString VisitRefusals::present(const UserData& player, const UserData& owner, bool hasStrokedTeki) {
  if (player.containsBlacklist(owner.id)) {
    return "アクセスブロックしているユーザーはプレゼントできません";
  }
  if (owner.isKuragepomul()) return "クラゲぽむるにプレゼントをすることはできません。";
  if (!player.isFriend(owner.id)) {
    return "ぽむる友にならないと、自由にプレゼントをおくることはできません。";
  }
  if (owner.isTekipomul() && !hasStrokedTeki)
    return "プレゼントをする前に、まずは なでてみましょう。";
  if (!SocialUtil::enableSendPresent(owner)) {
    return "2週間アクセスがないユーザーにはプレゼントできません。";
  }
  return {};
}

QString VisitRefusals::atelierPresent(const UserData& owner, const QString& kind) {
  if (!owner.enableAtelier())
    return "レベル9未満のユーザーには、" + kind + "をプレゼントできません。";
  if (!owner.isDecoTutorialDone())
    return "このユーザーには、まだ" + kind + "をプレゼントできません。";
  return {};
}

QString VisitRefusals::message(const UserData& player, const UserData& owner) {
  // One side is enough: it also passes when the owner has the player among his `favoUsers`.
  if (!player.isFriend(owner.id) && !owner.containsFavoUsers(player.id)) {
    return "ぽむる友にならないと、メッセージは送れません。";
  }
  if (owner.isTekipomul()) return "てきぽむるには、メッセージを送ることはできません。";
  return {};
}
