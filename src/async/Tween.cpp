#include "async/Tween.h"

#include "platform/base/Guard.h"
#include "platform/display/Node.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"

/// Moves all tweens on, once a frame.
class TweenLoop : public Object {
 public:
  static TweenLoop& get() {
    static Ref<TweenLoop> loop = make<TweenLoop>();
    return *loop;
  }

  void add(Ref<Tween> tween) {
    if (tweens_.empty()) last_ = Clock::now();
    tweens_.push_back(std::move(tween));
  }

 protected:
  void setUp() override { Stage::get().sigFrame.add(this, &TweenLoop::advance); }

 private:
  void advance() {
    // After a pause the movement goes on where it was.
    double seconds = std::min((Clock::now() - last_) / 1000, 0.1);
    last_ = Clock::now();
    auto tweens = tweens_;
    for (const Ref<Tween>& tween : tweens) {
      if (!Guard::run("tween", [&] { tween->advance(seconds); })) tween->stop();
      // Here and not in `stop`, which the step itself may call.
      if (!tween->isRunning()) tween->step_ = nullptr;
    }
    std::erase_if(tweens_, [](const Ref<Tween>& tween) { return !tween->isRunning(); });
  }

  std::vector<Ref<Tween>> tweens_;
  double last_ = 0;
};

Tween::Tween(Object* owner, double seconds, std::function<void(double)> step, Ease ease,
             double delay)
    : owner_(owner), seconds_(seconds), step_(std::move(step)), ease_(ease), elapsed_(-delay) {}

void Tween::setUp() {
  tie_ = Tie(owner_, Tie::Holding);
}

Ref<Tween> Tween::run(Object* owner, double seconds, std::function<void(double)> step, Ease ease,
                      double delay) {
  auto tween = make<Tween>(owner, seconds, std::move(step), ease, delay);
  TweenLoop::get().add(tween);
  return tween;
}

Ref<Tween> Tween::to(Node* node, double seconds, const Traits& to, Ease ease, double delay) {
  // With a delay, the movement starts from where the node stands then.
  auto from = std::make_shared<std::optional<Traits>>();
  auto step = [node, to, from](double t) {
    if (!*from) {
      *from = Traits{node->x(),      node->y(),        node->alpha(), node->scaleX(),
                     node->scaleY(), node->rotation(), node->width(), node->height()};
    }
    auto move = [&](std::optional<double> Traits::* trait, void (Node::*set)(double)) {
      if (!(to.*trait)) return;
      double start = *((**from).*trait);
      (node->*set)(t == 1 ? *(to.*trait) : start + (*(to.*trait) - start) * t);
    };
    move(&Traits::x, &Node::setX);
    move(&Traits::y, &Node::setY);
    move(&Traits::alpha, &Node::setAlpha);
    move(&Traits::scaleX, &Node::setScaleX);
    move(&Traits::scaleY, &Node::setScaleY);
    move(&Traits::rotation, &Node::setRotation);
    move(&Traits::width, &Node::setWidth);
    move(&Traits::height, &Node::setHeight);
  };
  return run(node, seconds, step, ease, delay);
}

void Tween::advance(double seconds) {
  Ref<Object> owner(tie_.owner());
  if (!owner) return stop();
  if (!isRunning()) return;
  elapsed_ += seconds;
  if (elapsed_ < 0) return;
  bool over = elapsed_ >= seconds_;
  step_(over ? 1 : curve(ease_, elapsed_ / seconds_));
  if (!over || !isRunning()) return;
  end();
  done_.complete();
}

void Tween::stop() {
  if (!isRunning()) return;
  Ref<Tween> self(this);
  end();
  done_.abandon();
}

void Tween::end() {
  running_.reset();
  tie_ = {};
}

double Tween::curve(Ease ease, double t) {
  if (ease == Ease::Linear) return t;
  auto in = [](int family, double t) {
    constexpr double Overshoot = 1.70158;
    switch (family) {
      case 0:
        return t * t;
      case 1:
        return t * t * t;
      case 2:
        return t * t * t * t;
      case 3:
        return 1 - std::cos(t * M_PI / 2);
      case 4:
        return t * t * ((Overshoot + 1) * t - Overshoot);
      default: {
        // A ball that falls three more times, each time from a quarter of the height.
        double u = 1 - t, middle = 0, height = 0;
        if (u >= 1 / 2.75) middle = 1.5 / 2.75, height = 0.75;
        if (u >= 2 / 2.75) middle = 2.25 / 2.75, height = 0.9375;
        if (u >= 2.5 / 2.75) middle = 2.625 / 2.75, height = 0.984375;
        return 1 - (7.5625 * (u - middle) * (u - middle) + height);
      }
    }
  };
  int index = static_cast<int>(ease) - 1, family = index / 3;
  switch (index % 3) {
    case 0:
      return in(family, t);
    case 1:
      return 1 - in(family, 1 - t);
    default:
      return t < 0.5 ? in(family, 2 * t) / 2 : 1 - in(family, 2 - 2 * t) / 2;
  }
}
