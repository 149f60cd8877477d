/*
 * Turns action names into labels of a clip, and walks into steps taken on each update. setAction
 * ends a running walk and hands over to play, which starts the clip and has a CharaClipObserver
 * put into the scene; the end that it reports stops the clip and sends sigGraphicSymbolStop. A
 * walk gives stepMove a goal and a speed and finishes in completeMove, which puts off both its
 * signal and the action that follows. Walking and the pending rest share the one update function,
 * so starting a new walk replaces a rest still to come. Size follows from y through applyDepth.
 */
#include "scenes/room/Chara.h"

#include <QSet>
#include <algorithm>
#include <cmath>

#include "helper/ad/AdBannerManager.h"
#include "helper/party/PartyHelper.h"
#include "model/DebugConfig.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "scenes/room/EmotionEffect.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/util/Notice.h"

namespace {

const QString Stand = "stop_front";

}  // namespace

Chara::Chara(Ref<Loader> loader, bool notPomul, Ref<UserData> userData)
    : loader(std::move(loader)), userData(std::move(userData)), notPomul_(notPomul) {}

Chara::~Chara() = default;

void Chara::setUp() {
  ActorSprite::setUp();
  mc = clipOf(loader->content());
  if (!notPomul_) isNewFormat = detectNewFormat(*mc);
  observer = make<CharaClipObserver>();
  // The format check above may have left the clip on another label, so it goes back to its first
  // frame before it is shown.
  mc->gotoAndStop(1);
  addChild(mc);
  applyDepth();
  Stage& stage = Stage::get();
  stage.sigFrame.add(this, &Chara::watchPosition);
  stage.sigDeactivate.add(this, &Chara::pauseClip);
  stage.sigActivate.add(this, &Chara::resumeClip);
}

void Chara::dispose() {
  // The signals are emptied first, so that a dispatch still to come finds no listener from before.
  sigCompleteMove.removeAll();
  sigPositionChanged.removeAll();
  sigGraphicSymbolStop.removeAll();
  endObservation();
  if (mc) mc->stop();
  if (loader) loader->unload();
  mc = nullptr;
  loader = nullptr;
  userData = nullptr;
  ActorSprite::dispose();
}

/// The new clothes have no drawing for some actions; one of them tells.
bool Chara::detectNewFormat(Clip& clip) {
  const QString tell = "after_stumble_cry";
  // A clip that lacks the label altogether doesn't count as new; only one that has it with nothing
  // drawn there does.
  if (!clip.hasLabel(tell)) return false;
  clip.gotoAndStop(tell);
  return clip.numChildren() == 0;
}

// Actions.

bool Chara::isGraphicSymbol(const QString& action) {
  static const QSet<QString> all{"hatena",
                                 "gogo",
                                 "ojigi",
                                 "bikkuri",
                                 "shock",
                                 "hee",
                                 "tameiki",
                                 "good_taste",
                                 "kiran",
                                 "tehehe",
                                 "babaan",
                                 "sit_front",
                                 "sit_left",
                                 "sleep_end",
                                 "after_sleep",
                                 "tel_start",
                                 "tel_end",
                                 "stumble",
                                 "after_stumble_look",
                                 "eat01",
                                 "eat02",
                                 "eat03",
                                 "eat04",
                                 "eat05",
                                 "onsen"};
  return all.contains(action);
}

void Chara::setAction(const QString& wanted, bool forced) {
  // A walk that has just ended may have a stand pending; the action wanted now takes its place, or
  // the stand would cut it short on the next update.
  if (std::exchange(willStand_, false)) clearUpdateFunc();
  QString action = wanted == "%satisfied%" ? getSatsfiedActionName() : wanted;
  // An unforced repeat neither restarts the clip nor ends a walk, so a second walk in the same
  // direction goes on without a jerk.
  if (mc->currentLabel() == action && !forced) {
    currentAction = action;
    return;
  }
  if (isWalking_) endMove();
  if (!mc->hasLabel(action) && action != Stand) {
    if (DebugConfig::isDevelopment) {
      Notice::toast(QStringLiteral("chara%1 %2 not found").arg(id).arg(action), 10);
    }
    // This goes only one level deep, since Stand is exempt from the label check and play copes
    // with a clip that lacks it.
    return setAction(Stand);
  }
  play(action);
}

void Chara::play(const QString& action) {
  currentAction = action;
  isPlaying = true;
  if (mc->hasLabel(action)) {
    mc->gotoAndPlay(action);
  } else {
    mc->gotoAndPlay(1);  // a clip that can't even stand shows what it begins with
  }
  // The drawing of an action may be a clip of its own inside the label. It has to be set to its
  // beginning too, or it would go on from wherever it was.
  auto inner = mc->numChildren() > 0 ? mc->childAt(0).as<Clip>() : nullptr;
  if (inner) inner->gotoAndPlay(1);
  if (soundObserver && isGraphicSymbol(action)) {
    // The last argument is the number of frames before the label: 40 for one that starts on frame
    // 41. An inner clip begins at its own first frame and so passes 0.
    soundObserver->start(mc, action, mc->currentFrame() - 1);
  } else if (soundObserver && inner) {
    soundObserver->start(inner, action, 0);
  }
  observe(action);
}

void Chara::observe(const QString& action) {
  endObservation();
  if (observer->willRemoved())
    observer = make<CharaClipObserver>();  // the old one is on its way out
  // The listener has to be there before startObserve, which reports a label of one frame from
  // inside the call.
  observer->sigEndOfLabel.add(this, [this, action] {
    mc->stop();
    isPlaying = false;
    endObservation();
    sigGraphicSymbolStop.dispatch(action);
  });
  observer->startObserve(mc);
  // The action may be over by now, or a listener may have started another one, which has then set
  // up its own observation.
  if (!isPlaying || currentAction != action) return;
  // While a scene is being built, the running one is still the scene before.
  Ref<Scene> scene = Director::runningScene();
  // The loop doesn't stop at the first hit, so the outermost scene above wins. A character under
  // no scene is observed in the running one.
  for (Container* above = parent(); above; above = above->parent()) {
    if (auto* own = dynamic_cast<Scene*>(above)) scene = own;
  }
  if (!scene) return;
  observedIn_ = scene;
  scene->addActor(observer);
}

void Chara::endObservation() {
  if (observer) observer->stopObserve();
  // The scene is the one the observer was added to, even if the character has changed parents
  // since. The weak reference lets that scene go in the meantime.
  if (auto scene = observedIn_.lock()) scene->removeActor(observer);
  observedIn_ = {};
}

void Chara::stepAction(int step) {
  static const QSet<QString> empty{
      "unhappy2", "sleep_down",         "sleep_front",       "sleep_back", "stumble",
      "eat01",    "after_stumble_look", "after_stumble_cry", "eat03",      "eat04"};
  const auto& labels = mc->currentLabels();
  auto own = std::find_if(labels.begin(), labels.end(),
                          [this](auto& label) { return label.name == currentAction; });
  if (own == labels.end()) return;
  size_t at = own - labels.begin();
  for (size_t tries = 0; tries < labels.size(); ++tries) {
    // Adding the size first keeps a step back from falling below zero: of 5 labels, 0 with step -1
    // gives 4.
    at = (at + labels.size() + step) % labels.size();
    if (!isNewFormat || !empty.contains(labels[at].name)) return setAction(labels[at].name);
  }
}

void Chara::pauseClip() {
  if (!isPlaying) return;
  mc->stop();
  // Remembers that the stop came from here, so that resumeClip doesn't restart an action that has
  // reached its end.
  paused_ = true;
}

void Chara::resumeClip() {
  if (isPlaying && paused_) mc->play();
  paused_ = false;
}

Ref<Clip> Chara::clipOf(const Ref<Node>& content) {
  if (auto clip = content.as<Clip>()) return clip;
  // Content that is a still picture, or null, gets an empty clip around it, so callers can rely on
  // a clip.
  auto clip = make<Clip>();
  if (content) clip->addChild(content);
  return clip;
}

Ref<Clip> Chara::replaceClip(Ref<Clip> clip, const QString& action, bool notPomul) {
  Ref<Clip> old = std::exchange(mc, std::move(clip));
  // The new clip takes the old one's place among the children, so a name or an emotion stays in
  // front of it.
  int index = std::max(0, indexOf(old.get()));
  if (old->parent() == this) removeChild(old.get());
  addChildAt(mc, index);
  if (!notPomul) isNewFormat = detectNewFormat(*mc);
  if (action != Stand) setAction(action);
  currentAction = action;
  return old;
}

// Walks.

void Chara::walkYoko(double x) {
  moveYoko(x, "walk_left", "walk_right", speedYoko_);
}

void Chara::runYoko(double x) {
  moveYoko(x, "run_left", "run_right", 3 * speedYoko_);
}

void Chara::walkTate(double y) {
  moveTate(y, "walk_back", "walk_front", speedTate_);
}

void Chara::runTate(double y) {
  moveTate(y, "run_back", "fastwalk_front", 3 * speedTate_);
}

void Chara::moveYoko(double x, const char* left, const char* right, int speed) {
  goalX_ = x;
  goalY_ = y();
  // Without a distance there is no direction to choose. The walk still completes in the usual way,
  // with its signal.
  if (x == this->x()) return completeMove();
  bool isLeft = x < this->x();
  setAction(isLeft ? left : right);
  // The speed is set after setAction, because that may end a former walk and zero it.
  dx_ = isLeft ? -speed : speed;
  dy_ = 0;
  isWalking_ = true;
  setUpdateFunc(&Chara::stepMove);
}

void Chara::moveTate(double y, const char* back, const char* front, int speed) {
  goalX_ = x();
  // The goal may end up higher than asked for, so direction and distance are taken from the
  // adjusted value.
  goalY_ = adjustYNoOverlapBanner(y);
  double distance = goalY_ - this->y();
  if (std::abs(distance) <= 0.1) return completeMove();
  setAction(distance < 0 ? back : front);
  dx_ = 0;
  dy_ = distance < 0 ? -speed : speed;
  isWalking_ = true;
  setUpdateFunc(&Chara::stepMove);
}

void Chara::stepMove(double delta) {
  double toX = x() + dx_ * delta, toY = y() + dy_ * delta;
  // The product tells whether the goal is reached in the direction of the walk: at -100 towards
  // 200, a step to 210 gives -1000 and goes on, one to 199 gives 100 and ends. The axis that rests
  // gives 0 and passes.
  bool isThere = (toX - goalX_) * dx_ >= 0 && (toY - goalY_) * dy_ >= 0;
  if (isThere) return completeMove();
  if (dx_ != 0) setX(toX);
  if (dy_ != 0) setY(toY);
}

void Chara::endMove() {
  dx_ = dy_ = 0;
  isWalking_ = false;
  clearUpdateFunc();
}

void Chara::completeMove() {
  endMove();
  setPosition(goalX_, goalY_);
  // The signal isn't sent from inside the walk call, so a walk that ends at once can still be
  // cancelled or listened to. The counters match signals under way with cancellations: with two to
  // come and one cancelled, the first is swallowed and the second sent.
  ++signalsToCome_;
  Clock::next(this, [this] {
    --signalsToCome_;
    if (signalsToCancel_ > 0) {
      --signalsToCancel_;
    } else {
      sigCompleteMove.dispatch();
    }
  });
  // Only a plain stand may be dropped by a setAction in between; an action named beforehand still
  // follows. A new walk replaces the update function below, so the named action then waits for the
  // end of that walk.
  willStand_ = actionAfterCompleteMove.isEmpty();
  // Who was there already may be told only now what is to follow.
  setUpdateFunc([this] { restFromMove(std::exchange(actionAfterCompleteMove, {})); });
}

void Chara::restFromMove(const QString& action) {
  willStand_ = false;
  clearUpdateFunc();
  setAction(action.isEmpty() ? Stand : action);
}

void Chara::stopMove() {
  endMove();
  willStand_ = true;
  // Standing waits for the next update, so a setAction before then passes straight from the walk
  // into the new action.
  setUpdateFunc([this] { restFromMove({}); });
}

void Chara::cancelDispatchSigCompleteMove() {
  // Never more cancellations than signals under way, or the surplus would swallow the signal of a
  // later walk.
  if (signalsToCancel_ < signalsToCome_) ++signalsToCancel_;
}

void Chara::changeWalkSpeed(double ratio) {
  // The ratio applies to the constants, not to the present speed, and fractions are cut off: 0.25
  // gives 25 and 12. A walk under way keeps its speed.
  speedYoko_ = static_cast<int>(WALK_SPEED_YOKO * ratio);
  speedTate_ = static_cast<int>(WALK_SPEED_TATE * ratio);
}

double Chara::adjustYNoOverlapBanner(double roomY) {
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  const AdBannerManager& banners = AdBannerManager::instance();
  // Banners are measured in screen units, so the room's y is scaled up for the test and the
  // result, one unit above the banner, scaled back down.
  if (!banners.checkOverlapBottomBanner(roomY * Scale)) return roomY;
  return (banners.adAreaSize()->top() - 1) / Scale;
}

// Looks.

void Chara::setPosition(double x, double y) {
  ActorSprite::setPosition(x, y);
  if (autoScale) applyDepth();
}

void Chara::onMoved() {
  ActorSprite::onMoved();
  // Catches moves that don't come through setPosition above. Sideways ones leave the size alone.
  if (autoScale && y() != depthY_) applyDepth();
}

void Chara::applyDepth() {
  depthY_ = y();
  // Farther down means nearer and larger: with the header counted in, feet at 170 give 0.664 and
  // feet at 370 give 1.004.
  setScale(0.375 + (y() + LayoutConst::PC_HEADER_HEIGHT) * 0.0017);
}

void Chara::watchPosition() {
  QPointF place(x(), y());
  // Runs once a frame, so several moves within a frame make a single signal, and a move there and
  // back makes none.
  if (place == std::exchange(seenAt_, place)) return;
  sigPositionChanged.dispatch();
}

void Chara::addEmotion(unsigned id, double offsetY) {
  removeEmotion();
  emotion_ = addChild(make<EmotionEffect>(id));
  emotion_->setY(emotion_->y() + offsetY);
  // A balloon may be showing already, and the new emotion has to obey it.
  showOverHead();
  if (name_) addChild(name_);  // it stays readable
}

void Chara::removeEmotion() {
  if (auto old = std::exchange(emotion_, nullptr)) old->removeFromParent();
}

void Chara::addCharaName(const QString& name) {
  if (name_) name_->removeFromParent();
  name_ = FTETextFieldBuilder::build(name)
              .width(234)
              .size(24)
              .color(0x534128)
              .alignCenter()
              .border()
              .scale(1 / LayoutConst::ROOM_OBJECT_SCALE)
              .addTo(this);
  nameOffset_ = {};
  placeName();
}

void Chara::setPomulNamePosition(double x, double y) {
  nameOffset_ = {x, y};
  placeName();
}

void Chara::clearHeadFor(Node& balloon) {
  auto note = [this](bool shown) {
    // The state is kept as well as applied, for an emotion that is added while the balloon shows.
    isUnderBalloon_ = shown;
    showOverHead();
  };
  balloon.sigAddedToStage().add(this, [note] { note(true); });
  balloon.sigRemovedFromStage().add(this, [note] { note(false); });
}

void Chara::showOverHead() {
  // A name that was given an offset of its own stays visible under a balloon.
  if (name_) name_->setVisible(!isUnderBalloon_ || !nameOffset_.isNull());
  if (!emotion_) return;
  // Upwards is negative: an emotion centred at -100 lies on the face and stays, one at -150 is
  // over the head and hides.
  bool isOnFace = emotion_->bounds().center().y() > -defaultHeight;
  emotion_->setVisible(!isUnderBalloon_ || isOnFace);
}

void Chara::placeName() {
  if (!name_) return;
  // Half the scaled field width to the left centres the name over the feet: 234 wide at scale 2
  // starts at -234.
  name_->setPosition(-name_->fieldWidth() / 2 * name_->scaleX() + nameOffset_.x(),
                     -120 - name_->height() + nameOffset_.y());
}

QString Chara::getSatsfiedActionName() const {
  return satisfiedAction(id, PartyHelper::getPlayingPartyGuestsAsPartyGuest());
}

QString Chara::satisfiedAction(int id, const std::vector<Ref<PartyGuest>>& guests) {
  constexpr const char* actions[] = {"komaru", "kyorokyoro", "yorokobi",
                                     "age",    "jumping",    "ukiuki"};
  constexpr int Pleased = 2;
  int satisfied = Pleased;
  if (id >= 3) {
    // Guests count from id 3, so id 4 reads guests[1]. An id without a guest stays at Pleased.
    if (size_t slot = id - 3; slot < guests.size()) satisfied = guests[slot]->satisfied;
  } else if (!guests.empty()) {
    satisfied = 0;
    // The creature and its companions show the mood of the happiest guest: 1 and 4 give "jumping".
    for (const auto& own : guests) satisfied = std::max(satisfied, own->satisfied);
  }
  // Values beyond the table fall back to "yorokobi", negative ones to "komaru". The cast keeps the
  // comparison signed, or -1 would count as huge.
  return satisfied < static_cast<int>(std::size(actions)) ? actions[std::max(satisfied, 0)]
                                                          : actions[Pleased];
}
