/*
 * Hooks a toast and a sound onto the party service's signal for the end of a party, and unhooks
 * them again.
 */
#include "scenes/party/room/PartyEndHelper.h"

#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/toast/Toast.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

namespace {

class PartyEndNotice : public Object {
 public:
  // Both adding and removing go through this one lasting object, so the removal names the same
  // receiver that was added.
  static PartyEndNotice* instance() {
    static auto* notice = new PerProgram<Ref<PartyEndNotice>>(make<PartyEndNotice>());
    return notice->get();
  }

  void show() {
    Toast::show("パーティーが終了しました", 6);
    XSoundManager::playSe(SeAssets::getXSound("sys_exp"));
  }
};

}  // namespace

void PartyEndHelper::addPartyEndFunction() {
  $party().sigEndParty.add(PartyEndNotice::instance(), &PartyEndNotice::show);
}

void PartyEndHelper::removePartyEndFunction() {
  $party().sigEndParty.remove(PartyEndNotice::instance(), &PartyEndNotice::show);
}
