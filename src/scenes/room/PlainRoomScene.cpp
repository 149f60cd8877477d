/*
 * Runs a room with a creature that can be called, poked and stroked, without any scripts.
 * `initialize` sets up the picture, the music and the touch area at once, while the creature and
 * its `CharaLife` appear only when its drawing has loaded, so the touch handlers have to cope with
 * their absence. A touch runs from `onDown` through `onMove` to `onUp` or `onOut`, sharing
 * `onChara_`, `rubbed_` and `strokes_` on the way.
 */
#include "scenes/room/PlainRoomScene.h"

#include <QLineF>

#include "platform/art/View.h"
#include "platform/time/Clock.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/loader/SoundLoader.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchManager.h"

class PlainRoomView : public ViewOf<PlainRoomView> {
 public:
  static constexpr auto File = "room/plain.svg";

  Part<Container> picture{this, "picture"};
  Part<Container> noPicture{this, "noPicture"};
};

namespace {

constexpr QPointF Home(249, 335);
constexpr QSizeF PictureSize(160, 120);
// The way a finger must go before a touch counts as stroking, and then between two sounds.
constexpr double RubStarts = 24, RubSounds = 90;  // stage units

}  // namespace

PlainRoomScene::PlainRoomScene() = default;
PlainRoomScene::~PlainRoomScene() = default;

void PlainRoomScene::initialize() {
  view_ = addChild(make<PlainRoomView>());
  room_ = addChild(make<Container>());
  room_->setScale(LayoutConst::ROOM_OBJECT_SCALE);
  hangPicture();
  playMusic();
  SeAssets::initialize();
  if (auto sound = Sound::fromAsset("sound/se/stroke.ogg")) strokeSound_ = make<XSound>(*sound);
  auto loader = make<Loader>();
  loader->sigComplete.add(this, [this, loader = loader.get()] { addChara(loader); });
  loader->load("app:/chara/pomul");
  listen();
  Clock::next(this, [] { Director::captureWings(); });
}

void PlainRoomScene::finalize() {
  // Another scene may have put on its own music by now, which must go on.
  if (music_ && XSoundManager::currentBgm() == music_) XSoundManager::stopBgm(0.5);
  if (chara_) chara_->dispose();
  if (life_) life_->dispose();
}

void PlainRoomScene::hangPicture() {
  auto picture = view_->picture->addChild(make<Loader>());
  picture->sigComplete.add(this, [picture = picture.get()] {
    picture->setWidth(PictureSize.width());
    // Set only on completion, and both ways, so that a picture of any proportions fills the 160 by
    // 120 frame.
    picture->setHeight(PictureSize.height());
  });
  picture->sigError.add(this, [this] { view_->noPicture->setVisible(true); });
  picture->load("/event/10th/img/1.jpg");
}

void PlainRoomScene::playMusic() {
  SoundLoader::load("app:/sound/bgm/pomul_theme.mp3").then(this, [this](const Ref<Sound>& sound) {
    music_ = make<XSound>(sound, 1, "pomul_theme");
    XSoundManager::playBgm(music_, 1);
  });
}

// Sets `chara_` and `life_` together, so a handler that has found the one may use the other.
void PlainRoomScene::addChara(const Ref<Loader>& loader) {
  chara_ = make<Chara>(loader);
  chara_->setName("chara");
  chara_->setPosition(Home.x(), Home.y());
  chara_->soundObserver = make<CharaSoundObserver>();
  // The observer and the life are actors and get their updates from the scene, not from the
  // creature.
  addActor(chara_->soundObserver);
  room_->addChild(chara_);
  life_ = make<CharaLife>(chara_);
  addActor(life_);
}

/// The whole screen, below all buttons.
void PlainRoomScene::listen() {
  area_ = make<TouchArea>(ScreenResolutionUtil::getStageScreenRect(), -1, false, toString());
  area_->sigDown.add(this, &PlainRoomScene::onDown);
  area_->sigMove.add(this, &PlainRoomScene::onMove);
  area_->sigUp.add(this, &PlainRoomScene::onUp);
  area_->sigOut.add(this, &PlainRoomScene::onOut);
  // Registered only while the scene is active, so that touches on a scene in front of it don't
  // reach the creature.
  sigSceneActive.add(this, [this](const ClassInfo*) { TouchManager::addArea(area_); });
  sigSceneDeactive.add(this, [this](const ClassInfo*) { TouchManager::removeArea(area_); });
}

bool PlainRoomScene::isOnChara(QPointF place) const {
  // Both sides are in the creature's own coordinates. It tests the bounding box, not the outline,
  // and needs `chara_` to be there.
  return chara_->mc->boundsIn(*chara_).contains(chara_->fromStage(place));
}

void PlainRoomScene::onDown(QPointF place) {
  // Before the creature has loaded, `onChara_` keeps its old value and the touch starts nothing.
  if (!chara_) return;
  onChara_ = isOnChara(place);
  last_ = place;
  rubbed_ = 0;
}

void PlainRoomScene::onMove(QPointF place) {
  if (!onChara_) return;
  rubbed_ += QLineF(last_, place).length();
  last_ = place;
  // Lets a slightly trembling finger still count as a tap. With moves of 10 units, the first two
  // do nothing and the third, at 30, begins the stroke.
  if (!strokes_ && rubbed_ < RubStarts) return;
  life_->stroke(chara_->fromStage(place));
  // The first stroke sounds at once; after that each move strokes, but the sound waits for another
  // 90 units.
  if (strokes_ && rubbed_ < RubSounds) return;
  strokes_ = true;
  rubbed_ = 0;
  if (strokeSound_) XSoundManager::playSe(strokeSound_);
}

void PlainRoomScene::onUp(QPointF place) {
  // The end of a stroke mustn't count as a tap as well.
  if (strokes_ || !chara_) return onOut();
  // A tap beside the creature calls it to that point, given in the coordinates of the container it
  // stands in.
  onChara_ ? life_->poke() : life_->call(room_->fromStage(place));
}

void PlainRoomScene::onOut() {
  strokes_ = false;
  // A touch may leave the area before the creature has loaded.
  if (life_) life_->endStroke();
}
