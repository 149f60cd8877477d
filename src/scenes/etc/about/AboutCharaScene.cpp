/*
 * Lists one page inside the game, followed by web addresses that all open outside it through the
 * same helper.
 */
#include "scenes/etc/about/AboutCharaScene.h"

#include "quorbi/QuorbiWebUrl.h"
#include "scenes/etc/about/AboutPomulScene.h"
#include "util/WebAddresses.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"

std::vector<MenuListScene::Row> AboutCharaScene::rows() {
  // The address is captured by value, because the row is touched long after this helper has
  // returned.
  auto link = [](const QString& label, const QString& address) {
    return Row{label, [address] { WebViewUtil::openOutside(address); }};
  };
  std::vector<Row> rows{
      {"ぽむるてきろとは？", [] { Director::pushScene(make<AboutPomulScene>()); }},
      link("ぽむるてきろのゲーム一覧", QuorbiWebUrl::GAME_LIST()),
      link("ぽむるてきろLine", WebAddresses::ofMakers("line")),
      link("ぽむるてきろTwitter", WebAddresses::ofMakers("twitter")),
      link("クラゲぽむるTwitter", WebAddresses::ofMakers("kurage")),
      link("くおるび公式Twitter", WebAddresses::ofMakers("quorbi_twitter")),
      link("ぽむるてきろFacebookページ", WebAddresses::ofMakers("facebook")),
      link("くおるびFacebookページ", WebAddresses::ofMakers("quorbi_facebook")),
      link("ぽむるてきろ運営ブログ", WebAddresses::ofMakers("blog"))};
  // This row has no action, so the base class ignores a touch on it.
  if (OsUtil::isIos()) rows.push_back({""});
  return rows;
}
