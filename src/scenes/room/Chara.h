#pragma once

#include "platform/clip/Loader.h"
#include "scenes/room/CharaClipObserver.h"
#include "scenes/room/CharaSoundObserver.h"
#include "zel/core/ActorSprite.h"

class EmotionEffect;
class FTETextField;
class PartyGuest;
class Scene;
class UserData;

/// A character: the player's creature, somebody else's, a friend, a guest. It does what its clip
/// has a label for, walks and runs, shows what it feels, and tells when a walk or an action is
/// over.
///
///     chara->walkYoko(300);                       // in room units
///     chara->actionAfterCompleteMove = "ojigi";
///     chara->setAction("yorokobi");               // ends a walk
///
/// Its origin is at its feet, and it is larger the nearer it stands. Some actions play once and
/// stop on their last frame (`isGraphicSymbol`); the others go round until something else is set.
/// Whoever takes it off the screen disposes of it.
class Chara : public ActorSprite {
 public:
  static constexpr int WALK_SPEED_YOKO = 100;  // room units a second, sideways
  static constexpr int WALK_SPEED_TATE = 50;   // towards the wall or the player
  /// Where talk balloons begin.
  static constexpr double defaultHeight = 121;

  /// The loader's content is the character's clip. One that isn't a creature has no clothes
  /// formats.
  explicit Chara(Ref<Loader> loader, bool notPomul = false, Ref<UserData> userData = nullptr);
  ~Chara() override;

  /// Its number where several characters are: 0 the main creature, 1 and 2 its companions, from 3
  /// on the guests of a party.
  int id = 0;
  /// Off: its size stays as it was set.
  bool autoScale = true;
  Ref<Clip> mc;
  Ref<Loader> loader;
  Ref<CharaClipObserver> observer;
  Ref<CharaSoundObserver> soundObserver;  // the scene's; without it, its actions are silent
  Ref<PartyGuest> guest;
  Ref<UserData> userData;  // of the player whose creature this is
  QString currentAction;
  bool isPlaying = false;    // an action hasn't reached its end
  bool isNewFormat = false;  // clothes in which some actions aren't drawn
  /// What it does when the walk is over, once, instead of standing.
  QString actionAfterCompleteMove;

  Signal<> sigCompleteMove;
  Signal<> sigPositionChanged;
  Signal<QString> sigGraphicSymbolStop;  // the action that has reached its end

  /// A clip without that label stands in front.
  void setAction(const QString& action, bool forced = false);
  /// Whether an action plays once.
  static bool isGraphicSymbol(const QString& action);
  void nextAction() { stepAction(1); }
  void prevAction() { stepAction(-1); }
  void pauseClip();
  void resumeClip();

  /// Giving it a y also gives it the size of that depth, even where it stood already.
  void setY(double y) { setPosition(x(), y); }
  void setPosition(double x, double y);

  void walkYoko(double x);
  void runYoko(double x);
  void walkTate(double y);
  void runTate(double y);
  bool isWalking() const { return isWalking_; }
  /// Ends a walk without a signal.
  void stopMove();
  /// For those who found the walk ended: its signal, if still to come, doesn't.
  void cancelDispatchSigCompleteMove();
  void changeWalkSpeed(double ratio = 1);
  /// The lowest place from there on up where a banner doesn't hide the feet.
  static double adjustYNoOverlapBanner(double roomY);

  /// What a loader shows as a clip, also when it is a still picture.
  static Ref<Clip> clipOf(const Ref<Node>& content);
  /// Other clothes; gives back the old ones, which are the caller's from then on.
  Ref<Clip> replaceClip(Ref<Clip> clip, const QString& action = "stop_front",
                        bool notPomul = false);

  /// Replaces the one that shows. For the numbers see `EmotionEffect`.
  void addEmotion(unsigned id, double offsetY = 0);
  void removeEmotion();
  void addCharaName(const QString& name);
  void setPomulNamePosition(double x, double y);
  /// What is over the head would stick out from under that balloon, so it hides while that shows.
  void clearHeadFor(Node& balloon);

  /// What a party makes it do.
  QString getSatsfiedActionName() const;
  /// How the character of that id shows the mood of a party with these guests.
  static QString satisfiedAction(int id, const std::vector<Ref<PartyGuest>>& guests);

  void dispose() override;

 protected:
  void setUp() override;
  void onMoved() override;

 private:
  static bool detectNewFormat(Clip& clip);
  void play(const QString& action);
  void observe(const QString& action);
  void endObservation();
  void stepAction(int step);
  void moveYoko(double x, const char* left, const char* right, int speed);
  void moveTate(double y, const char* back, const char* front, int speed);
  void stepMove(double delta);
  void endMove();
  void completeMove();
  void restFromMove(const QString& action);
  void applyDepth();
  void watchPosition();
  void placeName();
  void showOverHead();

  bool notPomul_;
  bool paused_ = false;
  bool isUnderBalloon_ = false;
  bool isWalking_ = false;
  bool willStand_ = false;  // on the next frame
  double goalX_ = 0, goalY_ = 0, dx_ = 0, dy_ = 0;
  int speedYoko_ = WALK_SPEED_YOKO, speedTate_ = WALK_SPEED_TATE;
  int signalsToCome_ = 0, signalsToCancel_ = 0;
  double depthY_ = 0;
  QPointF seenAt_;
  WeakRef<Scene> observedIn_;
  Ref<EmotionEffect> emotion_;
  Ref<FTETextField> name_;
  QPointF nameOffset_;
};
