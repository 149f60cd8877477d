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
    if (!Stage::get().isActive()) return;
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

namespace {

std::function<void(double)> moverOf(Node* node, const Tween::Traits& to) {
  using Traits = Tween::Traits;
  // With a delay, the movement starts from where the node stands then.
  auto from = std::make_shared<std::optional<Traits>>();
  return [node, to, from](double t) {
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
}

}  // namespace

Ref<Tween> Tween::to(Node* node, double seconds, const Traits& to, Ease ease, double delay) {
  return run(node, seconds, moverOf(node, to), ease, delay);
}

Ref<Tween> Tween::curveTo(Node* node, double seconds, QPointF control, QPointF to, Ease ease,
                          double delay) {
  auto step = [node, control, to, from = std::optional<QPointF>()](double t) mutable {
    if (!from) from = QPointF(node->x(), node->y());
    QPointF at = (1 - t) * (1 - t) * *from + 2 * t * (1 - t) * control + t * t * to;
    node->setPosition(at.x(), at.y());
  };
  return run(node, seconds, step, ease, delay);
}

Ref<Tween> Tween::endless(Node* node, const std::vector<Leg>& legs) {
  double round = 0;
  std::vector<std::function<void(double)>> movers;
  for (const Leg& leg : legs) {
    round += leg.seconds;
    movers.push_back(moverOf(node, leg.to));
  }
  if (!(round > 0)) throw std::invalid_argument("a round of an endless tween must take time");
  auto step = [legs, movers, round, at = size_t(0), legStart = 0.0](double rounds) mutable {
    double now = rounds * round;
    while (now >= legStart + legs[at].seconds) {
      movers[at](1);
      legStart += legs[at].seconds;
      at = (at + 1) % legs.size();
    }
    movers[at](curve(legs[at].ease, (now - legStart) / legs[at].seconds));
  };
  Ref<Tween> tween = run(node, round, step);
  tween->endless_ = true;
  // Nobody can wait for its end, and it would hold the node for ever.
  tween->awaited_.reset();
  tween->tie_ = Tie(node, Tie::Weak);
  return tween;
}

void Tween::advance(double seconds) {
  Ref<Object> owner(tie_.owner());
  if (!owner) return stop();
  if (!isRunning()) return;
  elapsed_ += seconds;
  if (elapsed_ < 0) return;
  if (endless_) return step_(elapsed_ / seconds_);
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
  running_ = false;
  awaited_.reset();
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
