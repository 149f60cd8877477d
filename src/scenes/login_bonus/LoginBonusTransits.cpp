// The entries of `TransitSceneUtil` that open a login card.

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "scenes/login_bonus/LoginBonusScene.h"
#include "scenes/login_bonus/WatchLoginBonusScene.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"

namespace {

/// Under the busy screen. Fails once the player has been told.
Future<LoginClips> loadLoginClips(const LoginCampaign& campaign, bool withChara) {
  std::vector<AnyFuture> loads;
  // Hands back the loader at once and files its future in `loads`, so the pictures load side by
  // side and the clips can be put together before they have arrived.
  auto load = [&](const QString& name) {
    Ref<Loader> loader = $loader().createLoaderByUrl(contentPath("/ui/login_bonus/", name, ".svg"),
                                                     /*noCache=*/DebugConfig::isDevelopment);
    loads.push_back(FutureCreator::loader(loader));
    return loader;
  };
  // Without the host `chara` stays null, which `LoginCardScene::finalize` checks before it
  // unloads.
  LoginClips clips{.bg = load(campaign.bgFile),
                   .chara = withChara ? load(campaign.charaFile) : nullptr,
                   .logo = load(campaign.eventFile),
                   .sheet = load(campaign.stampBgFile),
                   .stamp = load(campaign.stampFile)};
  constexpr double Patience = 60;
  return BusyWait::during(Futures::parallel(loads).within(Patience), Patience)
      .chain(run(), [clips] { return clips; })
      .recover(run(), [](const Error& error) {
        // The same error is handed on after the alert, so callers don't go on to build a card
        // without its pictures.
        return TamveloDialog::showAlert("エラー", DisplayErrorUtil::reason(error))
            .chain(run(), [error] { return Futures::error<LoginClips>(error); });
      });
}

}  // namespace

void TransitSceneUtil::transitLoginBonusScene(const Ref<LoginCampaign>& campaign) {
  // This card stands on the way into the game, so a failed load must still lead somewhere: home.
  loadLoginClips(*campaign, /*withChara=*/true)
      .then(
          run(),
          [campaign](const LoginClips& clips) {
            Director::pushScene(make<LoginBonusScene>(campaign, clips));
          },
          [] { enterHome(); });
}

void TransitSceneUtil::transitWatchLoginBonusScene(const Ref<LoginCampaign>& campaign) {
  // Needs no failure path: the alert has been shown, and the player stays on the scene he came
  // from.
  loadLoginClips(*campaign, /*withChara=*/false).then(run(), [campaign](const LoginClips& clips) {
    Director::pushScene(make<WatchLoginBonusScene>(campaign, clips));
  });
}
