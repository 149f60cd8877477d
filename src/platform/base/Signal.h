#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/base/Invoke.h"
#include "platform/base/Object.h"

/// Logs, once for each listener, that its owner died without being disposed of: most often a helper
/// that nothing kept.
void reportLostListener(const std::type_info& signal);

/// A typed event: whoever wants to hear of it adds a listener in the name of an object, and hears
/// no more once that object is disposed of.
///
///     button->sigTouch.add(this, &ShopScene::onBuy);
///     meter->sigFull.addOnce(this, [this] { celebrate(); });
///
/// A dispatch calls everyone who listened when it began, in the order of adding, whatever the
/// listeners do to the signal meanwhile; only those disposed of in between are skipped.
template <class... Args>
class Signal {
 public:
  /// Names one listener, to remove it again.
  using Handle = int;

  Signal() = default;
  Signal(const Signal&) = delete;
  Signal& operator=(const Signal&) = delete;

  /// Adding the same member function of the same owner again has no effect.
  template <class Owner, class F>
  Handle add(Owner* owner, F listener) {
    return insert(owner, std::move(listener), false);
  }
  /// The listener hears the next dispatch only.
  template <class Owner, class F>
  Handle addOnce(Owner* owner, F listener) {
    return insert(owner, std::move(listener), true);
  }

  template <class Owner, class R, class C, class... Params>
  void remove(const Owner* owner, R (C::*method)(Params...)) {
    auto key = ListenerKey::of(owner, method);
    removeIf([&](const Slot& slot) { return slot.key == key; });
  }
  void remove(Handle handle) {
    removeIf([&](const Slot& slot) { return slot.handle == handle; });
  }
  /// Removes everything that was added in the owner's name.
  void removeOwner(const Object* owner) {
    removeIf([&](const Slot& slot) { return slot.tie.owner() == owner; });
  }
  void removeAll() { slots_.reset(); }

  template <class Owner, class R, class C, class... Params>
  bool has(const Owner* owner, R (C::*method)(Params...)) const {
    return find(ListenerKey::of(owner, method)) != nullptr;
  }
  int numListeners() const {
    int count = 0;
    if (slots_) {
      for (const SlotPtr& slot : *slots_) count += slot->tie.owner() != nullptr;
    }
    return count;
  }

  void dispatch(Args... args) {
    dispatchUntil([] { return false; }, args...);
  }
  /// Asks before each listener whether one of those before it has put an end to the matter.
  template <class Stopped>
  void dispatchUntil(Stopped stopped, Args... args) {
    auto listeners = slots_;  // changes made meanwhile go to a copy
    if (!listeners) return;
    bool spent = false;
    for (const SlotPtr& slot : *listeners) spent |= slot->once || !slot->tie.owner();
    if (spent) {
      removeIf([](const Slot& slot) {
        if (slot.tie.ownerDied()) reportLostListener(typeid(Signal));
        return slot.once || !slot.tie.owner();
      });
    }
    for (const SlotPtr& slot : *listeners) {
      Ref<Object> owner(slot->tie.owner());
      if (stopped()) return;
      if (owner) slot->call(args...);
    }
  }

 private:
  struct Slot {
    Tie tie;
    ListenerKey key;
    Handle handle;
    bool once;
    std::function<void(Args...)> call;
  };
  using SlotPtr = std::shared_ptr<const Slot>;
  using Slots = std::vector<SlotPtr>;

  const Slot* find(const ListenerKey& key) const {
    if (!slots_ || !key) return nullptr;
    for (const SlotPtr& slot : *slots_) {
      if (slot->key == key && slot->tie.owner()) return slot.get();
    }
    return nullptr;
  }

  template <class Owner, class F>
  Handle insert(Owner* owner, F listener, bool once) {
    auto key = ListenerKey::of(owner, listener);
    if (const Slot* known = find(key)) return known->handle;
    auto slot = std::make_shared<const Slot>(
        Slot{Tie(owner, Tie::Weak), key, ++lastHandle_, once,
             [owner, listener = std::move(listener)](Args... args) mutable {
               invokeListener(owner, listener, args...);
             }});
    own().push_back(std::move(slot));
    return lastHandle_;
  }
  template <class Test>
  void removeIf(Test test) {
    if (slots_) std::erase_if(own(), [&](const SlotPtr& slot) { return test(*slot); });
  }
  /// The list to change: a copy of its own while a dispatch walks over the present one.
  Slots& own() {
    if (!slots_) {
      slots_ = std::make_shared<Slots>();
    } else if (slots_.use_count() > 1) {
      slots_ = std::make_shared<Slots>(*slots_);
    }
    return *slots_;
  }

  std::shared_ptr<Slots> slots_;
  Handle lastHandle_ = 0;
};
