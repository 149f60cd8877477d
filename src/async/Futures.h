#pragma once

#include <QIODevice>

#include "async/Future.h"
#include "platform/base/Result.h"
#include "platform/net/HttpRequest.h"
#include "platform/time/Background.h"

class HttpResult;
class Node;
class UrlLoader;

/// The outcome of one entry of `Futures::parallel`, as its error's data lists them.
class ParallelResult : public Object {
 public:
  ParallelResult(std::any value) : value_(std::move(value)) {}
  ParallelResult(Error error) : isError_(true), error_(std::move(error)) {}

  bool isError() const { return isError_; }
  const Error& error() const { return error_; }
  template <class T>
  const T& value() const {
    return std::any_cast<const T&>(value_);
  }
  QString toString() const override;

 private:
  bool isError_ = false;
  std::any value_;
  Error error_;
};

/// The values of futures that were waited for together, in the order in which they were given.
class ParallelValues {
 public:
  ParallelValues() = default;
  explicit ParallelValues(std::vector<std::any> values) : values_(std::move(values)) {}

  int size() const { return static_cast<int>(values_.size()); }
  /// Throws when the entry holds another type, or nothing.
  template <class T>
  const T& get(int index) const {
    return std::any_cast<const T&>(values_.at(index));
  }
  bool isEmpty(int index) const { return !values_.at(index).has_value(); }

 private:
  std::vector<std::any> values_;
};

/// Futures that wait, futures made of others, and futures that load something.
class Futures {
 public:
  Futures() = delete;

  /// Completes after that many seconds of wall-clock time, also in the background.
  static Future<> delayed(double seconds);
  /// Completes on a later turn of the event loop.
  static Future<> later() { return delayed(0); }

  /// Both settle on a later turn, never during the call.
  template <class T>
  static Future<T> success(T value) {
    Completer<T> completer;
    settleLater(completer.future().core(), std::any(std::in_place_type<T>, std::move(value)));
    return completer.future();
  }
  static Future<> success() {
    Completer<> completer;
    settleLater(completer.future().core(), std::any());
    return completer.future();
  }
  template <class T = void>
  static Future<T> error(Error error) {
    Completer<T> completer;
    settleLater(completer.future().core(), std::move(error));
    return completer.future();
  }

  /// Waits for all of them. When any failed, the result fails only after the last has settled, and
  /// its error's data is a list with one `ParallelResult` for each entry.
  static Future<ParallelValues> parallel(std::vector<AnyFuture> futures);
  template <class... T>
  static Future<ParallelValues> parallel(const Future<T>&... futures) {
    return parallel(std::vector<AnyFuture>{futures...});
  }

  /// The first value. When all fail, the error's data lists their messages in the order of failing.
  template <class T>
  static Future<T> first(const std::vector<Future<T>>& futures) {
    return Future<T>(firstOf({futures.begin(), futures.end()}));
  }

  /// Runs a step on each element, one after the other, and completes with what they give back, or
  /// with the values of the futures that they give back. The first error ends the walk.
  template <class Element, class Step>
  static auto forEach(std::vector<Element> list, Step step) {
    using Result = typename future_detail::Unwrap<std::invoke_result_t<Step&, Element&>>::Type;
    auto walk = make<Walk<Element, Step, Result>>(std::move(list), std::move(step));
    return walk->start();
  }

  /// Runs `make` on another thread and completes with the value of its `Result`, or fails with the
  /// error. What it takes along are plain values. It may give back an object, such as a large table
  /// read from bytes, when that and all that it holds were made there and nothing else knows them.
  template <class Make>
  static auto background(Make make) {
    using Made = std::invoke_result_t<Make&>;
    using Value = std::remove_cvref_t<decltype(*std::declval<Made&>())>;
    Completer<Value> completer;
    auto work = [make = std::move(make)]() mutable -> Made {
      try {
        return make();
      } catch (const std::exception& thrown) {
        return Error(QString::fromUtf8(thrown.what()));
      }
    };
    // The result is taken over whole, so that the other thread has nothing left to let go of.
    Background::run(std::move(work), [completer](Made made) {
      made ? completer.complete(std::move(*made)) : completer.completeError(made.error());
    });
    return completer.future();
  }

  // Loading. None of these has a time limit while anything comes, and none tries again; callers add
  // what they need. A status from 400 to 599 fails with an error of kind `Http`, whose data is the
  // `HttpResult`; no reply, or a broken one, is an error of kind `Network`, and one that was given
  // up for silence is of kind `Timeout`.

  static Future<Ref<HttpResult>> urlRequest2(const HttpRequest& request);
  static Future<Ref<UrlLoader>> urlRequest(const HttpRequest& request);
  /// This and all that follow fetch a file, which is given up after ten seconds of silence.
  static Future<Ref<UrlLoader>> loadUrl(const QString& url);
  static Future<QString> loadString(const QString& url);
  static Future<QByteArray> loadByteArray(const QString& url);
  static Future<Value> loadJson(const QString& url);
  /// Shows the bytes of a picture or of art: a `Bitmap`, or what the art file holds.
  static Future<Ref<Node>> loaderLoadBytes(const QByteArray& bytes);
  static Future<Ref<Node>> loaderLoad(const QString& url);

  /// Completes with a stream that holds the file's contents.
  static Future<std::shared_ptr<QIODevice>> openFile(const QString& path);
  /// The writer gets the file's present contents at once, placed at their start, and changes what
  /// it likes. The file is then replaced whole; when anything fails it stays as it was.
  static Future<> writeFile(const QString& path, const std::function<void(QIODevice&)>& writer);

 private:
  static void settleLater(const Ref<FutureCore>& core, std::any outcome);
  static Ref<FutureCore> firstOf(const std::vector<AnyFuture>& futures);

  template <class Element, class Step, class Result>
  class Walk : public Object {
   public:
    Walk(std::vector<Element> list, Step step) : list_(std::move(list)), step_(std::move(step)) {}

    Future<std::vector<Result>> start() {
      if (list_.empty()) return success(results_);
      next();
      return completer_.future();
    }

   private:
    void next() {
      if constexpr (future_detail::Unwrap<std::invoke_result_t<Step&, Element&>>::isFuture) {
        size_t done = results_.size();
        if (done == list_.size()) return completer_.complete(results_);
        step_(list_[done])
            .onProgress(
                this, [this, done](double p) { completer_.setProgress((done + p) / list_.size()); })
            .then(
                this,
                [this](const Result& result) {
                  results_.push_back(result);
                  next();
                },
                [this](const Error& error) { completer_.completeError(error); });
      } else {
        for (Element& element : list_) results_.push_back(step_(element));
        completer_.complete(results_);
      }
    }

    std::vector<Element> list_;
    Step step_;
    std::vector<Result> results_;
    Completer<std::vector<Result>> completer_;
  };
};
