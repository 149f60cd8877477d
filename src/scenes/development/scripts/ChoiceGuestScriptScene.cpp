/*
 * Lets a tester pick a guest and a level, and then play one of that guest's scripts. The first
 * page picks the guest and the second the script, while the plus and minus buttons change the
 * level. Guest and level are kept in GuestHelper rather than in the scene, so they outlast it, and
 * a scene made with startAtSecondPage can go on with the same guest. Playing loads the script
 * first and changes scene only once it is there.
 */
#include "scenes/development/scripts/ChoiceGuestScriptScene.h"

#include "helper/party/GuestHelper.h"
#include "model/guest/Guest.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/development/scripts/ScriptChoiceScene.h"
#include "scenes/etc/EtcScene.h"
#include "script/ReserveScripts.h"
#include "script/Script.h"
#include "script/scripts/GuestScripts.h"
#include "service/CacheService.h"
#include "service/Services.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class ChoiceGuestScriptSceneView : public ViewOf<ChoiceGuestScriptSceneView> {
 public:
  static constexpr auto File = "development/guest_script.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btPlus{this, "btPlus"}, btMinus{this, "btMinus"}, closeBtn{this, "closeBtn"};
};

ChoiceGuestScriptScene::ChoiceGuestScriptScene(bool startAtSecondPage)
    : DevelopmentListScene(UnderBar.adjusted(0, 0, LayoutConst::SCREEN_WIDTH - UnderBar.width(), 0),
                           {"guest_list", "script_list"}),
      startAtSecondPage_(startAtSecondPage) {}

// Defined here because ChoiceGuestScriptSceneView is a complete type only in this file.
ChoiceGuestScriptScene::~ChoiceGuestScriptScene() = default;

void ChoiceGuestScriptScene::initialize() {
  DevelopmentListScene::initialize();
  view_ = addChild(make<ChoiceGuestScriptSceneView>());
  view_->btPlus->sigTouch.add(this, [this] { changeLevel(1); });
  view_->btMinus->sigTouch.add(this, [this] { changeLevel(-1); });
  view_->closeBtn->sigTouch.addOnce(this, [] {
    // Forgets the guest but not the level, which the next visit takes up again. With no scene
    // below to return to, the Etc scene is opened instead.
    GuestHelper::debugGuestId = -1;
    Director::numStackScenes() > 0 ? Director::popScene()
                                   : Director::replaceScene(make<EtcScene>());
  });
}

void ChoiceGuestScriptScene::fillLists() {
  Rows guests;
  for (const Ref<Guest>& guest : GuestHelper::getAllGuest()) {
    if (guest) guests.push_back({guest->guestInfo()->name, [this, guest] { choose(*guest); }});
  }
  fill(0, guests);

  // Writes the chosen level into the guest object itself, not into a copy. It reads GuestHelper at
  // the tap, so it follows level changes made after the rows were built.
  auto atLevel = [] {
    Ref<Guest> guest = GuestHelper::currentGuest();
    guest->level = GuestHelper::debugGuestLevel;
    return guest;
  };
  // The third and fourth rows play nothing: they only set the guest's level.
  fill(1, {{"初回あいさつ", [=, this] { playFirstGreeting(atLevel()); }},
           {"はじめての部屋", [=, this] { playRoomInvite(atLevel()); }},
           {"おねがい発生", atLevel},
           {"おねがい達成", atLevel},
           {"もどる", [=, this] {
              atLevel();
              goToPage(0);
            }}});
  // Opening on the second page needs a guest from before; without one the scene stays on the list
  // of guests.
  if (!startAtSecondPage_ || !GuestHelper::currentGuest()) return;
  showTitle();
  goToPage(1, false);
}

void ChoiceGuestScriptScene::choose(const Guest& guest) {
  GuestHelper::debugGuestId = guest.id;
  // -1 means that no level was chosen yet, so the guest's own is taken, with 0 raised to 1. Later
  // guests keep the level in use: after 7 for one guest, the next starts at 7 too.
  if (GuestHelper::debugGuestLevel == -1) GuestHelper::debugGuestLevel = std::max(guest.level, 1);
  showTitle();
  goToPage(1);
}

void ChoiceGuestScriptScene::changeLevel(int by) {
  // Until a guest is chosen the buttons do nothing, as showTitle needs one for the name.
  if (!GuestHelper::currentGuest()) return;
  // The level stops at 1 going down, since max(1 - 1, 1) is 1 again. There is no upper limit here.
  GuestHelper::debugGuestLevel = std::max(GuestHelper::debugGuestLevel + by, 1);
  showTitle();
}

void ChoiceGuestScriptScene::showTitle() {
  view_->tfTitle->setText(GuestHelper::currentGuest()->guestInfo()->name + "  LV" +
                          QString::number(GuestHelper::debugGuestLevel));
}

void ChoiceGuestScriptScene::playFirstGreeting(const Ref<Guest>& guest) {
  ScriptChoiceScene::loadScript(GuestScripts::getFirstVistScriptPath(*guest))
      .then(this, [](const Ref<Script>& script) {
        $cache().deleteCaches();
        script->isGuestScript = true;
        // The script is marked as a guest script and queued before the room opens.
        ReserveScripts::push(script);
        TransitSceneUtil::transitMyRoomScene();
      });
}

void ChoiceGuestScriptScene::playRoomInvite(const Ref<Guest>& guest) {
  ScriptChoiceScene::loadScript(GuestScripts::getRoomInviteScriptPath(*guest))
      .then(this, [guest](const Ref<Script>& script) {
        $cache().deleteCaches();
        GuestHelper::debugScript = script;
        // Set once more because the level buttons still work while the script loads, and the room
        // should get the latest level.
        guest->level = GuestHelper::debugGuestLevel;
        // A guest without a room gets a basic one, with the same wall, floor, table and object ids
        // that ItemCheckList falls back to. Existing equipment and layout are left alone.
        if (!guest->equipments) {
          guest->equipments = Equipments{
              .cdId = 2000, .wallId = 4000, .floorId = 3000, .objId = 6000, .tableId = 5000};
        }
        if (!guest->decoLayout) guest->decoLayout = DecoLayout();
        TransitSceneUtil::transitGuestCharaRoomScene(guest);
      });
}
