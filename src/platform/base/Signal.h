#pragma once

#include "platform/base/SignalCore.h"

/// A typed event: whoever wants to hear of it adds a listener in the name of an object, and hears
/// no more once that object is disposed of. What the listener has captured is let go of then.
///
///     button->sigTouch.add(this, &ShopScene::onBuy);
///     meter->sigFull.addOnce(this, [this] { celebrate(); });
///
/// A dispatch calls everyone who listened when it began, in the order of adding, whatever the
/// listeners do to the signal meanwhile; only those disposed of in between are skipped. What a
/// listener throws is reported, and reaches neither the other listeners nor the sender.
template <class... Args>
class Signal : public SignalCore {
 public:
  /// Adding the same member function of the same owner again has no effect.
  template <class Owner, class F>
  Handle add(Owner* owner, F listener) {
    return listen(owner, std::move(listener), false);
  }
  /// The listener hears the next dispatch only.
  template <class Owner, class F>
  Handle addOnce(Owner* owner, F listener) {
    return listen(owner, std::move(listener), true);
  }

  void dispatch(Args... args) {
    tellEach([&](Listener& listener) { static_cast<Typed&>(listener).call(args...); });
  }
  /// Asks before each listener whether one of those before it has put an end to the matter.
  template <class Stopped>
  void dispatchUntil(Stopped stopped, Args... args) {
    tellEach([&](Listener& listener) {
      if (!stopped()) static_cast<Typed&>(listener).call(args...);
    });
  }

 private:
  struct Typed : Listener {
    virtual void call(Args... args) = 0;
  };
  template <class Owner, class F>
  struct Bound final : Typed {
    Bound(Owner* owner, F&& function) : owner(owner), function(std::move(function)) {}
    void call(Args... args) override { invokeListener(owner, function, args...); }

    Owner* owner;
    F function;
  };

  template <class Owner, class F>
  Handle listen(Owner* owner, F listener, bool once) {
    auto key = ListenerKey::of(owner, listener);
    return insert(owner, key, once, new Bound<Owner, F>(owner, std::move(listener)));
  }
};
