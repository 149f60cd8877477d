// The jellyfish asks where banners are to stand.
#include "helper/ad/AdBannerManager.h"
#include "helper/ad/banner/OwnAdBanner.h"
#include "model/ClientConfig.h"
#include "model/player/FlagId.h"
#include "script/ScriptBuilder.h"
#include "script/scripts/SystemScripts.h"
#include "ui/GlobalTab.h"

namespace {

/// The talk goes on without it when none comes.
Future<> showSampleBanner() {
  AdBannerManager& banners = AdBannerManager::instance();
  Completer<> shown;
  auto waiting = make<Object>();
  auto goOn = [shown] { shown.complete(); };
  banners.hideCurrentBannerAndDispose();
  // The listener is in place before the banner is asked for, so one that shows at once isn't
  // missed. The old banner is already gone by then.
  banners.sigShowBottomBanner.addOnce(waiting.get(), goOn);
  Clock::after(waiting.get(), 10, goOn);
  banners.showSpecificBanner(make<OwnAdBanner>());
  return shown.future();
}

void chooseSideBanner(bool atSide) {
  // Saved at once, so the choice is kept even if the talk is broken off before its end.
  ClientConfig::instance().enableSideBanner = atSide;
  ClientConfig::instance().save();
}

}  // namespace

// Both answers meet again at `Chosen`: the side branch jumps there over the other one, and the
// bottom branch runs into it. The flags are set only after that label, so a talk that ends before
// an answer leaves them as they were.
Ref<Script> SystemScripts::createExplainSideBannerScript() {
  // Steps act on the character named by the last `setTarget`. After the creature has turned to
  // look, the jellyfish stays the target to the end, so the final walk to 600 takes it back to
  // where it was added.
  constexpr int Pomul = 0, Kurage = 1;
  // `AtSide` and `AtBottom` have to stay 0 and 1, since `select` names its targets by the numbers
  // "0,1". `Chosen` is no answer, only the label where the branches join.
  enum Answer { AtSide, AtBottom, Chosen };
  return ScriptBuilder::build()
      .action("stop_front")
      .playBgm("sound/bgm/kurage.mp3")
      .waitTime(0.2)
      .action("stop_front")
      .waitTime(0.5)
      .speak(2, "あれ？この曲は…")
      .waitTime(1)
      .addChara("chara_kurage", Kurage, 600, 370)
      .setTarget(Kurage)
      .walkYoko(370)
      .waitMove()
      .action("stop_front")
      .talk("やあ、/$viewer_nameさん。")
      .setTarget(Pomul)
      .action("stop_right")
      .setTarget(Kurage)
      .talk("バナーを出す場所が、/ふたつから/えらべるようになったよ。")
      .action("point")
      .talk("ひとつめは、左。/画面の大きさはそのままで、/すこし右にずれるんだ。")
      .action("stop_left")
      .talk("もうひとつは、下。/出してみるね。")
      .future(showSampleBanner, {.showIcon = false})
      .waitFuture()
      .action("stop_front")
      .waitTime(0.8)
      .talk("これが、下のバナーだよ。")
      .talk("画面はずれないけど、/すこしだけ重なるんだ。")
      .talk("どっちにする？")
      .select("左に表示,下に表示", "0,1")
      .label(AtSide)
      .func([] { chooseSideBanner(true); })
      .talk("じゃあ、左に出すね。")
      .talk("左に出せる広告がないときは、/下に出ることもあるよ。")
      .go(Chosen)
      .label(AtBottom)
      .func([] { chooseSideBanner(false); })
      .talk("じゃあ、下に出すね。")
      .label(Chosen)
      .flagOn(FlagId::NO_TALK)
      .flagOn(FlagId::COMPLETE_EXPLAIN_SIDE_BANNER)
      .updateValues()
      .talk("気がかわっても/だいじょうぶ。")
      .talk("「設定」から、/いつでもかえられるよ。")
      .waitTime(0.3)
      .action("hello")
      .talk("それじゃあ、またね。/フフフ…")
      .waitFuture(true)
      .waitTime(0.2)
      .func([] {
        // Runs once the choice is saved and the farewell spoken, so the layout and the banners are
        // set up anew with the chosen side in the config.
        GlobalTab::instance().resetLayout();
        AdBannerManager::instance().hideTopBanner();
        AdBannerManager::instance().reset();
        AdBannerManager::instance().showIfNeed();
      })
      .walkYoko(600)
      .waitMove()
      .waitTime(0.2)
      .playRoomBgm()
      .waitTime(0.4)
      .removeChara(Kurage)
      .waitTime(0.1)
      .end()
      .toScript();
}
