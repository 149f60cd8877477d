/*
 * Carries out donations to the museum, opens its stories and works out the bonus steps. A donation
 * runs as a chain of futures: the questions, the service call, the display of the result. A "no"
 * travels down that chain as false, so the later steps do nothing. The container owns the steps
 * and is where windows and results appear. Grid entries are built either from the materials in the
 * player's bag or from his donation records.
 */
#include "helper/museum/MuseumHelper.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "scenes/museum/MuseumScriptLoadingScene.h"
#include "scenes/museum/ShowMuseumResultTask.h"
#include "service/Services.h"
#include "service/museum/MuseumService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/window/ConfirmMaterialWindow.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

namespace {

// `donation` stays the shared blank one until a caller sets it.
Ref<CheckableMuseumItem> museumEntry(int itemInfoId, int num) {
  auto entry = make<CheckableMuseumItem>();
  entry->itemInfoId = itemInfoId;
  entry->num = num;
  return entry;
}

// `noGive` bars valuables alone; on other types it has no effect here.
bool canBeGiven(const ItemInfoMaterial& material) {
  return material.materialType != ItemInfoMaterial::TYPE_INVALID &&
         !(material.materialType == ItemInfoMaterial::TYPE_VALUABLES && material.noGive);
}

// Without rare pieces it answers true at once, so the caller's chain runs on without a second
// question.
Future<bool> confirmRareDonation(const std::vector<int>& ids, const Ref<Container>& container) {
  std::vector<int> rare = ItemInfoUtil::extractRareMaterialItemIds(ids);
  return rare.empty() ? Futures::success(true)
                      : ConfirmDonateRareMaterialWindow::confirm(container, rare);
}

// The callbacks hold the container as a plain pointer, so waiting for the service doesn't keep it
// alive. True comes after the result task has finished, not as soon as the service answers.
Future<bool> donateAndShow(const std::vector<int>& ids, Container* container) {
  return HandleFutureUtil::syncQuietly($museum().donate(ids), 30)
      .onError(container,
               [](const Error& error) {
                 TamveloDialog::showAlert("エラー", DisplayErrorUtil::reason(error));
               })
      .chain(container,
             [container](const Ref<MuseumResult>& result) {
               return make<ShowMuseumResultTask>(result, Ref(container))->start();
             })
      .chain(container, [] { return true; });
}

Future<> pushStory(const Ref<Scene>& loading) {
  Completer<> back;
  // The running scene is read before the push takes place, so the callback belongs to the scene
  // that the story covers. The completer is copied into the callback and still completes the
  // future returned here.
  Director::pushScene(loading, {}, {Director::runningScene().get(), [back] { back.complete(); }});
  return back.future();
}

}  // namespace

bool MuseumHelper::isUnlockMuseum() {
  return UserData::viewer()->level >= UNLOCK_LEVEL;
}

Future<bool> MuseumHelper::confirmAndDonateSingleMaterials(int itemId,
                                                           const Ref<Container>& container) {
  Container* owner = container.get();
  // No turn passes before the busy screen stands, so a second tap can't give a second piece.
  if (!ItemInfoUtil::checkRareMaterial(itemId)) return donateAndShow({itemId}, owner);
  return ConfirmDonateRareMaterialWindow::confirm(container, {itemId}).chain(owner, [=](bool yes) {
    return yes ? donateAndShow({itemId}, owner) : Futures::success(false);
  });
}

Future<bool> MuseumHelper::confirmAndDonateAllMaterials(const std::vector<int>& itemIds,
                                                        const Ref<Container>& container) {
  Container* owner = container.get();
  // The rare question follows a "yes" to the first one, and both must be answered with "yes"
  // before anything is donated.
  return ConfirmDonateMaterialWindow::confirm(container, itemIds)
      .chain(owner,
             [=](bool yes) {
               return yes ? confirmRareDonation(itemIds, Ref(owner)) : Futures::success(false);
             })
      .chain(
          owner,
          [=](bool yes) { return yes ? donateAndShow(itemIds, owner) : Futures::success(false); })
      .chain(owner, [](bool donated) {
        if (donated) Toast::show("選択したアイテムを寄贈しました", 2.5);
        return donated;
      });
}

Future<> MuseumHelper::transitScriptScene(const Ref<MuseumScript>& story) {
  return pushStory(make<MuseumScriptLoadingScene>(story));
}

Future<> MuseumHelper::transitScriptSceneByViewedScript(const MuseumViewedScript& viewed) {
  return pushStory(make<MuseumScriptLoadingScene>(viewed));
}

// Without a record the first step of the list is returned, whatever its `num`. Otherwise a blank
// bonus stands for "nothing found yet" and is returned if all steps have been received. With steps
// of 10, 5 and 20 pieces and the 5 received, `next` becomes 10, and 20 doesn't replace it.
Ref<const MuseumBonus> MuseumHelper::getNextBonus(const ItemInfoMaterial& material) {
  bool isKnown = bool(UserData::viewer()->getMuseumDonation(material));
  if (!isKnown && !material.bonus.empty()) return material.bonus.front();
  Ref<MuseumBonus> next = make<MuseumBonus>();
  for (const Ref<MuseumBonus>& step : material.bonus) {
    if (gotBonus(step->id, material)) continue;
    if (next->num == 0 || step->num < next->num) next = step;
  }
  return next;
}

// A material without a donation record has brought no bonus yet.
bool MuseumHelper::gotBonus(int bonusId, const ItemInfoMaterial& material) {
  Ref<MuseumDonation> donation = UserData::viewer()->getMuseumDonation(material);
  return donation && std::ranges::count(donation->receivedBonus, bonusId) > 0;
}

MuseumHelper::Entries MuseumHelper::getHasMaterialArray() {
  Entries entries;
  for (const Ref<ItemInfoMaterial>& material : ItemInfoUtil::createSortedMaterialInfos()) {
    if (!canBeGiven(*material)) continue;
    // Three pieces of a material become three entries with a `num` of 1, so they can be ticked one
    // by one.
    for (int left = UserData::viewer()->countItem(material->id); left > 0; --left) {
      entries.push_back(museumEntry(material->id, 1));
    }
  }
  return entries;
}

MuseumHelper::Entries MuseumHelper::createCheckableMuseumItems(
    const std::vector<Ref<MuseumDonation>>& donations, SortOption sortOption) {
  Entries entries;
  for (const Ref<MuseumDonation>& donation : donations) {
    entries.push_back(museumEntry(donation->itemInfoId, donation->num));
    entries.back()->donation = donation;
  }
  if (sortOption == SortOption::Descending) {
    // Ids are compared as text, character by character: 7000, 10000 and 9000 come out as 9000,
    // 7000, 10000. Records with the same id keep their given order.
    std::ranges::stable_sort(entries, std::greater(),
                             [](const auto& entry) { return QString::number(entry->itemInfoId); });
  }
  return entries;
}
