#include "scenes/etc/about/AboutCharaScene.h"

#include "quorbi/QuorbiWebUrl.h"
#include "scenes/etc/about/AboutPomulScene.h"
#include "util/WebAddresses.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"

std::vector<MenuListScene::Row> AboutCharaScene::rows() {
  auto link = [](const QString& label, const QString& address) {
    return Row{label, [address] { WebViewUtil::openOutside(address); }};
  };
  std::vector<Row> rows{
      {"ぽむるてきろとは？", [] { Director::pushScene(make<AboutPomulScene>()); }},
      link("ぽむるてきろのゲーム一覧", QuorbiWebUrl::GAME_LIST()),
      link("ぽむるてきろLine", WebAddresses::lineAccount),
      link("ぽむるてきろTwitter", WebAddresses::gameTwitter),
      link("クラゲぽむるTwitter", WebAddresses::kurageTwitter),
      link("くおるび公式Twitter", WebAddresses::platformTwitter),
      link("ぽむるてきろFacebookページ", WebAddresses::gameFacebook),
      link("くおるびFacebookページ", WebAddresses::platformFacebook),
      link("ぽむるてきろ運営ブログ", WebAddresses::blog)};
  if (OsUtil::isIos()) rows.push_back({""});
  return rows;
}
