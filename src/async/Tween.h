#pragma once

#include <QPointF>
#include <optional>

#include "async/Future.h"
#include "platform/time/PendingWork.h"

class Node;

/// How a movement spends its time.
enum class Ease : unsigned char {
  Linear,
  QuadIn,
  QuadOut,
  QuadInOut,
  CubicIn,
  CubicOut,
  CubicInOut,
  QuartIn,
  QuartOut,
  QuartInOut,
  SineIn,
  SineOut,
  SineInOut,
  BackIn,
  BackOut,
  BackInOut,
  BounceIn,
  BounceOut,
  BounceInOut,
};

/// A movement from the present state to another one, a step each frame:
///
///     Tween::to(window, 0.3, {.y = 0, .alpha = 1}, Ease::CubicOut)->done().then(this, …);
///
/// It belongs to the node that it moves and ends with it. Two at a time may move different traits.
class Tween : public Object {
 public:
  struct Traits {
    std::optional<double> x, y, alpha, scaleX, scaleY, rotation, width, height;
  };

  static Ref<Tween> to(Node* node, double seconds, const Traits& traits, Ease ease = Ease::Linear,
                       double delay = 0);
  /// From where the node stands to that place, along a quadratic curve that bends to `control`.
  static Ref<Tween> curveTo(Node* node, double seconds, QPointF control, QPointF to,
                            Ease ease = Ease::Linear, double delay = 0);

  struct Leg {
    double seconds;
    Traits to;
    Ease ease = Ease::Linear;
  };
  /// One leg after the other, round and round until `stop` or the node's end. Every round starts
  /// from where the first one did:
  ///
  ///     Tween::endless(balloon, {{0.3, {.y = 6}, Ease::QuadOut}, {0.3, {.y = 0}, Ease::QuadOut}});
  static Ref<Tween> endless(Node* node, const std::vector<Leg>& legs);

  /// Calls with the share that is done, eased, the last time with 1.
  static Ref<Tween> run(Object* owner, double seconds, std::function<void(double)> step,
                        Ease ease = Ease::Linear, double delay = 0);

  /// Settles when the movement has reached its end; never after `stop`.
  Future<> done() const { return done_.future(); }
  /// Leaves everything where it is.
  void stop();
  bool isRunning() const { return running_; }

  static double curve(Ease ease, double t);

  Tween(Object* owner, double seconds, std::function<void(double)> step, Ease ease, double delay);

 protected:
  void setUp() override;

 private:
  friend class TweenLoop;
  void advance(double seconds);
  void end();

  Object* owner_;
  Tie tie_;
  double seconds_;
  std::function<void(double)> step_;
  Ease ease_;
  double elapsed_;
  bool running_ = true;
  bool endless_ = false;  // its step gets the rounds so far, and the share of this one
  std::optional<PendingWork> awaited_{PendingWork::Movement};
  Completer<> done_;
};
