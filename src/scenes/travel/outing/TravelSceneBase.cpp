/*
 * Builds the room of an outing from the TravelParams in data: background and furniture, three
 * creatures, and a ui layer for the controls. Params must come first, since every later step reads
 * them. TravelBaseScene2 then adds the title and either runs the script or poses the creatures.
 */
#include "scenes/travel/outing/TravelSceneBase.h"

#include "helper/player/OwnerDataLocator.h"
#include "helper/valentine/ValentineUtil.h"
#include "scenes/room/Chara.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/TravelRoomContainer.h"
#include "scenes/travel/outing/TravelParams.h"
#include "script/ScriptRuntime.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/XSoundManager.h"

TravelSceneBase::TravelSceneBase() = default;
TravelSceneBase::~TravelSceneBase() = default;

double TravelSceneBase::margin() {
  return ScreenResolutionUtil::sideMargin();
}

void TravelSceneBase::initialize() {
  OwnerDataLocator::set(nullptr);
  params = data.toObject<TravelParams>();
  createRoomContainer();
  furnish();
  for (int id : {2, 1, 0}) {
    // Companions' ids are one past their slots: id 2 is members[1] in clothes[2] and stands at x =
    // 300.
    const Ref<UserData>& owner = id == 0 ? UserData::viewer() : params->members[id - 1];
    QPointF place = id == 0 ? QPointF(200, 200) : QPointF(150 * id, 300);
    createChara(params->clothes[id], id, place, owner)->addCharaName(owner->pomulName);
  }
  ui = addChildAt(make<Container>(), 1);  // balloons may stand before the buttons

  if (RoomBgmLocator::bgm()) XSoundManager::playBgm(RoomBgmLocator::bgm());
  sigSceneActive.add(this, [this] { pomul()->resumeClip(); });
  sigSceneDeactive.add(this, [this] { pomul()->pauseClip(); });
  delay(this, 0.05, &TravelSceneBase::captureWings);
}

void TravelSceneBase::furnish() {
  // Later children cover earlier ones, so this order is the depth: background, object, small
  // things behind, table, small things in front. Away from a party the furniture is null, and just
  // the background is added.
  room->addWallAndFloor(params->bg);
  if (params->obj) room->placeObject(params->obj, ValentineUtil::partyRoomEquipments());
  if (params->smallObjBehind) room->addChild(params->smallObjBehind);
  if (params->table) room->placeTable(params->table, ValentineUtil::partyRoomEquipments());
  if (params->smallObjFront) room->addChild(params->smallObjFront);
}

void TravelSceneBase::captureWings() {
  // Keeps buttons and title out of the captured picture; they are back as soon as it is taken.
  ui->setVisible(false);
  Director::captureWings();
  ui->setVisible(true);
}

void TravelBaseScene2::initialize() {
  TravelSceneBase::initialize();
  title = FTETextFieldBuilder::build(placeName() + "におでかけ中")
              .width(500)
              .size(26)
              .bold()
              .color(0x524027)
              .border()
              .alignRight()
              .pos(LayoutConst::MAIN_SCREEN_WIDTH - 514, 14)
              .addTo(ui);
  ScreenResolutionUtil::keepToEdge(*title, 1);
  if (params->script) {
    scriptRuntime->run(params->script);
  } else {
    // No script will move them, so they stand in a row with the player at 249 between 126 and 372.
    // An id outside 0 to 2 makes at() throw.
    for (const Ref<Chara>& chara : room->getCharas()) {
      chara->setPosition(std::array{249, 126, 372}.at(chara->id), 300);
      chara->setAction("stop_front");
    }
  }
}

QString TravelBaseScene2::placeName() const {
  return ValentineUtil::nameWithLevel(*params->travel);
}
