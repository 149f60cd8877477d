#pragma once

#include <functional>
#include <optional>

#include "async/Futures.h"

/// Steps that take time, one after the other: windows that follow each other, effects, calls.
class FutureUtil {
 public:
  FutureUtil() = delete;

  using Step = std::function<Future<>(int index)>;

  /// For as long as the condition holds before a step. An error ends it, and is its own.
  static Future<> whileLoop(std::function<bool()> condition, std::function<Future<>()> process);
  /// So many steps, numbered from `doneCount` on. An error ends it, and is its own.
  static Future<> forLoop(int processCount, Step process, int doneCount = 0);

  /// A step with each element and its index. Completes with the value of the last one. An error
  /// ends it too, but it never fails: it then completes with nothing.
  template <class Element, class Process>
  static auto forEachLoop(std::vector<Element> list, Process process) {
    using Made = std::invoke_result_t<Process&, const Element&, int>;
    using Value = typename future_detail::Unwrap<Made>::Type;
    auto results = std::make_shared<std::any>();
    int count = static_cast<int>(list.size());
    auto step = [results, list = std::move(list), process = std::move(process)](int index) mutable {
      Completer<> done;
      process(list[index], index)
          .core()
          ->listen({.owner = Tie(done.future().core().get(), Tie::Holding),
                    .valueKey = {},
                    .errorKey = {},
                    .onValue =
                        [results, done](const std::any& value) {
                          *results = value;
                          done.complete();
                        },
                    .onError =
                        [results, done](const Error& error) {
                          results->reset();
                          done.completeError(error);
                        },
                    .onCancelled = nullptr});
      return done.future();
    };
    return finish<Value>(forLoop(count, std::move(step)), results);
  }

 private:
  template <class Value>
  static auto finish(const Future<>& loop, const std::shared_ptr<std::any>& last) {
    if constexpr (std::is_void_v<Value>) {
      Completer<> done;
      loop.then(
          done.future().core().get(), [done] { done.complete(); }, [done] { done.complete(); });
      return done.future();
    } else {
      Completer<std::optional<Value>> done;
      auto complete = [done, last] {
        auto* value = std::any_cast<Value>(last.get());
        done.complete(value ? std::optional<Value>(*value) : std::nullopt);
      };
      loop.then(done.future().core().get(), complete, complete);
      return done.future();
    }
  }
};
