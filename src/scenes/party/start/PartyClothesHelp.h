#pragma once

#include "platform/net/Servers.h"
#include "util/WebViewUtil.h"

/// The page on what clothes do at a party.
inline void showPartyClothesHelp(Container& scene) {
  WebViewUtil::show(Servers::content() + "/tamvelo_info/detail/help_party_clothes.html", scene);
}
