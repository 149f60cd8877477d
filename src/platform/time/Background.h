#pragma once

#include <any>
#include <functional>

/// Work that would cost the game a frame, such as decoding a picture, done on other threads.
class Background {
 public:
  Background() = delete;

  /// Runs `work` on another thread and hands what it gives back to `done` on the main thread, never
  /// during this call. `work` gets and gives plain values: no `Ref`, and nothing that others use.
  template <class Work, class Done>
  static void run(Work work, Done done) {
    using Result = std::invoke_result_t<Work&>;
    start([work = std::move(work)]() mutable { return std::any(work()); },
          [done = std::move(done)](std::any& result) mutable {
            done(std::move(*std::any_cast<Result>(&result)));
          });
  }

  /// Runs the call on the main thread, on a later turn of its loop. For any thread; what the call
  /// holds is copied and freed there too.
  static void toMain(std::function<void()> call);

 private:
  static void start(std::function<std::any()> work, std::function<void(std::any&)> done);
};
