#pragma once

#include "async/Future.h"
#include "platform/display/Container.h"

/// The questions before materials are thrown away, donated or given: each shows them with their
/// counts, and completes with true for yes. An id stands in the list once for each piece. The rare
/// ones are asked about a second time, in a window that has room for 10 kinds; the others take 20.
///
///     ConfirmDonateMaterialWindow::confirm(scene, ids).then(this, [this](bool yes) { … });
template <class View>
class ConfirmMaterialWindow {
 public:
  ConfirmMaterialWindow() = delete;
  static Future<bool> confirm(const Ref<Container>& container, const std::vector<int>& itemIds);
};

using ConfirmDiscardMaterialWindow = ConfirmMaterialWindow<class ConfirmDiscardMaterialWindowView>;
using ConfirmDonateMaterialWindow = ConfirmMaterialWindow<class ConfirmDonateMaterialWindowView>;
using ConfirmDiscardingRareMaterialWindow =
    ConfirmMaterialWindow<class ConfirmDiscardRareMaterialWindowView>;
using ConfirmDonateRareMaterialWindow =
    ConfirmMaterialWindow<class ConfirmDonateRareMaterialWindowView>;
using ConfirmPresentRareMaterialWindow =
    ConfirmMaterialWindow<class ConfirmPresentRareMaterialWindowView>;
