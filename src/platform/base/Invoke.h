#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <functional>
#include <type_traits>
#include <utility>

/// Calls a listener with as many of the given arguments as it takes: all of them or none. So a
/// signal's listener that doesn't care for the values need not name them. Member functions are
/// called on the owner.
template <class Owner, class F, class... Args>
decltype(auto) invokeListener(Owner* owner, F& listener, Args&&... args) {
  if constexpr (std::is_member_function_pointer_v<std::remove_cvref_t<F>>) {
    if constexpr (std::is_invocable_v<F&, Owner*, Args...>) {
      return std::invoke(listener, owner, std::forward<Args>(args)...);
    } else {
      return std::invoke(listener, owner);
    }
  } else if constexpr (std::is_invocable_v<F&, Args...>) {
    return listener(std::forward<Args>(args)...);
  } else {
    static_assert(std::is_invocable_v<F&>, "the listener takes neither these arguments nor none");
    return listener();
  }
}

/// What `invokeListener` gives back for such a listener.
template <class Owner, class F, class... Args>
using ListenerResult =
    decltype(invokeListener(std::declval<Owner*>(), std::declval<F&>(), std::declval<Args>()...));

/// Tells member functions of owners apart, so that adding one twice can be noticed. Empty for
/// lambdas, which are all different.
struct ListenerKey {
  const void* owner = nullptr;
  std::array<std::uintptr_t, 2> method{};

  template <class Owner, class F>
  static ListenerKey of(const Owner* owner, const F& listener) {
    ListenerKey key;
    if constexpr (std::is_member_function_pointer_v<F>) {
      static_assert(sizeof(F) <= sizeof(method));
      key.owner = owner;
      std::memcpy(key.method.data(), &listener, sizeof(F));
    }
    return key;
  }
  explicit operator bool() const { return owner != nullptr; }
  friend bool operator==(const ListenerKey&, const ListenerKey&) = default;
};
