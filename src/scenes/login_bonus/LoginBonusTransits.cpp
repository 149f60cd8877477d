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
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

/// Under the busy screen. Fails once the player has been told.
Future<LoginClips> loadLoginClips(Object* owner, const LoginCampaign& campaign, bool withChara) {
  std::vector<AnyFuture> loads;
  auto load = [&](const QString& name) {
    Ref<Loader> loader = $loader().createLoaderByUrl(contentPath("/ui/login_bonus/", name, ".svg"),
                                                     /*noCache=*/DebugConfig::isDevelopment);
    loads.push_back(FutureCreator::loader(loader));
    return loader;
  };
  LoginClips clips{.bg = load(campaign.bgFile),
                   .chara = withChara ? load(campaign.charaFile) : nullptr,
                   .logo = load(campaign.eventFile),
                   .sheet = load(campaign.stampBgFile),
                   .stamp = load(campaign.stampFile)};
  LoadingIconWithDark::show(60);
  Completer<LoginClips> loaded;
  auto onError = [owner, loaded](const Error& error) {
    LoadingIconWithDark::hide();
    TamveloDialog::showAlert("エラー", DisplayErrorUtil::reason(error))
        .then(owner, [loaded, error] { loaded.completeError(error); });
  };
  Futures::parallel(loads)
      .then(
          owner,
          [loaded, clips] {
            loaded.complete(clips);
            LoadingIconWithDark::hide();
          },
          onError)
      .setTimeout(60, owner, onError);
  return loaded.future();
}

}  // namespace

void TransitSceneUtil::transitLoginBonusScene(const Ref<LoginCampaign>& campaign) {
  loadLoginClips(run(), *campaign, /*withChara=*/true)
      .then(
          run(),
          [campaign](const LoginClips& clips) {
            Director::pushScene(make<LoginBonusScene>(campaign, clips));
          },
          [] { enterHome(); });
}

void TransitSceneUtil::transitWatchLoginBonusScene(const Ref<LoginCampaign>& campaign) {
  loadLoginClips(run(), *campaign, /*withChara=*/false)
      .then(run(), [campaign](const LoginClips& clips) {
        Director::pushScene(make<WatchLoginBonusScene>(campaign, clips));
      });
}
