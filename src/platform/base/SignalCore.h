#pragma once

#include <memory>
#include <vector>

#include "platform/base/Invoke.h"
#include "platform/base/Object.h"

/// What stands behind every `Signal`: the list of its listeners, whatever values they take.
class SignalCore {
 public:
  /// Names one listener, to remove it again.
  using Handle = int;

  SignalCore(const SignalCore&) = delete;
  SignalCore& operator=(const SignalCore&) = delete;

  template <class Owner, class R, class C, class... Params>
  void remove(const Owner* owner, R (C::*method)(Params...)) {
    remove(find(ListenerKey::of(owner, method)));
  }
  void remove(Handle handle);
  /// Removes everything that was added in the owner's name.
  void removeOwner(const Object* owner);
  void removeAll();

  template <class Owner, class R, class C, class... Params>
  bool has(const Owner* owner, R (C::*method)(Params...)) const {
    return find(ListenerKey::of(owner, method)) != 0;
  }
  int numListeners() const;

 protected:
  struct Listener {
    virtual ~Listener() = default;
  };

  SignalCore();
  ~SignalCore();

  /// Takes the listener over.
  Handle insert(Object* owner, const ListenerKey& key, bool once, Listener* listener);
  /// Gives each listener in turn to `tell`, which knows its type and has the values.
  template <class Tell>
  void tellEach(Tell tell) {
    if (!slots_) return;
    walk([](void* context, Listener& listener) { (*static_cast<Tell*>(context))(listener); },
         &tell);
  }

 private:
  class Slot;
  using Slots = std::vector<std::shared_ptr<Slot>>;

  Handle find(const ListenerKey& key) const;  // 0 for none
  void walk(void (*tell)(void* context, Listener&), void* context);
  template <class Test>
  void removeIf(Test test);
  Slots& own();

  std::shared_ptr<Slots> slots_;
  Handle lastHandle_ = 0;
};
