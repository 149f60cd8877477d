#pragma once

#include <functional>

#include "platform/base/Value.h"

/// What is done with the values that a scene hands back when it closes. The callback takes them one
/// by one, where missing ones are nothing, or as a list:
///
///     Director::pushScene(classOf<PickScene>(), {}, {this, [this](const Value& v) { wear(v); }});
///     Director::pushScene(classOf<PickScene>(), {}, {this, &ItemRow::wear});
///
/// It holds its owner while it waits, and is dropped when that is disposed of.
class PopCallback {
 public:
  static constexpr int MaxValues = 10;

  PopCallback() = default;
  template <class Owner, class F>
  PopCallback(Owner* owner, F function) : owner_(owner, Tie::Holding) {
    if constexpr (std::is_member_function_pointer_v<F>) {
      take(std::bind_front(function, owner));
    } else {
      take(std::move(function));
    }
  }

  explicit operator bool() const { return static_cast<bool>(call_); }
  void operator()(const ValueList& values) const {
    if (Ref<Object> owner = owner_.owner()) call_(values);
  }

  /// For the scene in which it waits: when that is the owner, it must not hold itself.
  void waitIn(Object* scene) {
    if (owner_.owner() == scene) owner_ = Tie(scene, Tie::Weak);
  }

 private:
  template <class F>
  void take(F function) {
    call_ = [function = std::move(function)](const ValueList& values) mutable {
      callWith<0>(function, values);
    };
  }
  template <size_t N, class F>
  static void callWith(F& function, const ValueList& values) {
    if constexpr (takes<F>(std::make_index_sequence<N>())) {
      pass(function, values, std::make_index_sequence<N>());
    } else if constexpr (N < MaxValues) {
      callWith<N + 1>(function, values);
    } else {
      static_assert(std::is_invocable_v<F&, const ValueList&>,
                    "the callback takes values one by one, or as a list");
      function(values);
    }
  }
  template <size_t>
  using Each = const Value&;
  template <class F, size_t... I>
  static constexpr bool takes(std::index_sequence<I...>) {
    return std::is_invocable_v<F&, Each<I>...>;
  }
  template <class F, size_t... I>
  static void pass(F& function, const ValueList& values, std::index_sequence<I...>) {
    function((I < values.size() ? values[I] : Value())...);
  }

  Tie owner_;
  std::function<void(const ValueList&)> call_;
};
