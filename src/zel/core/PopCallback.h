#pragma once

#include <functional>

#include "platform/base/Value.h"

/// What a scene does with the values that a scene above it hands back. It takes them one by one,
/// where missing ones are nothing, or as a list:
///
///     Director::pushScene(classOf<PickScene>(), {}, [this](const Value& item) { wear(item); });
class PopCallback {
 public:
  static constexpr int MaxValues = 10;

  PopCallback() = default;
  template <class F>
  requires(!std::is_same_v<std::remove_cvref_t<F>, PopCallback>) PopCallback(F function)
      : call_([function = std::move(function)](const ValueList& values) mutable {
          callWith<0>(function, values);
        }) {}

  explicit operator bool() const { return static_cast<bool>(call_); }
  void operator()(const ValueList& values) const { call_(values); }

 private:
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

  std::function<void(const ValueList&)> call_;
};
