#include "async/Futures.h"

#include <numeric>

#include "platform/time/Clock.h"

namespace {

/// Counts the entries of one `parallel` in.
class Gathering : public Object {
 public:
  explicit Gathering(size_t size) : left_(size), results_(size), progress_(size, 0.0) {}

  void add(size_t index, const AnyFuture& future) {
    if (!future) return settle(index, make<ParallelResult>(std::any()));
    future.core()->listenToProgress(this, [this, index](double ratio) {
      progress_[index] = ratio;
      result_->setProgress(std::accumulate(progress_.begin(), progress_.end(), 0.0) /
                           static_cast<double>(progress_.size()));
    });
    future.core()->listen(
        {.owner = Tie(this, Tie::Holding),
         .valueKey = {},
         .errorKey = {},
         .onValue =
             [this, index](const std::any& value) {
               values_.resize(results_.size());
               values_[index] = value;
               settle(index, make<ParallelResult>(value));
             },
         .onError = [this,
                     index](const Error& error) { settle(index, make<ParallelResult>(error)); },
         .onCancelled = nullptr,
         .result = result_});
  }
  const Ref<FutureCore>& result() const { return result_; }

 private:
  void settle(size_t index, Ref<ParallelResult> result) {
    failed_ |= result->isError();
    results_[index] = result;
    if (!result->isError()) progress_[index] = 1;
    if (--left_ > 0) return;
    if (failed_) {
      ValueList list(results_.begin(), results_.end());
      result_->fail(Error(Error::Kind::General, "parallel", 0, list));
    } else {
      values_.resize(results_.size());
      result_->complete(ParallelValues(std::move(values_)));
    }
  }

  size_t left_;
  bool failed_ = false;
  std::vector<Ref<ParallelResult>> results_;
  std::vector<std::any> values_;
  std::vector<double> progress_;
  Ref<FutureCore> result_ = make<FutureCore>();
};

/// The value's text for logs; of types that have none, the type's name.
QString textOf(const std::any& value) {
  if (const auto* text = std::any_cast<QString>(&value)) return *text;
  if (const auto* number = std::any_cast<int>(&value)) return QString::number(*number);
  if (const auto* number = std::any_cast<double>(&value)) return QString::number(*number);
  if (const auto* loose = std::any_cast<Value>(&value)) return loose->toString();
  return value.has_value() ? ClassInfo::plainName(value.type()) : "null";
}

}  // namespace

QString ParallelResult::toString() const {
  return QString("ParallelResult{_isError=%1,_data=%2}")
      .arg(isError_ ? "true" : "false", isError_ ? error_.toString() : textOf(value_));
}

Future<> Futures::delayed(double seconds) {
  auto core = make<FutureCore>();
  Clock::after(core.get(), seconds, [core = core.get()] { core->complete({}); });
  return Future<>(core);
}

void Futures::settleLater(const Ref<FutureCore>& core, std::any outcome) {
  Clock::next(core.get(), [core = core.get(), outcome = std::move(outcome)] {
    if (const Error* error = std::any_cast<Error>(&outcome)) {
      core->fail(*error);
    } else {
      core->complete(outcome);
    }
  });
}

Future<ParallelValues> Futures::parallel(std::vector<AnyFuture> futures) {
  if (futures.empty()) return success(ParallelValues());
  auto gathering = make<Gathering>(futures.size());
  for (size_t i = 0; i < futures.size(); ++i) gathering->add(i, futures[i]);
  return Future<ParallelValues>(gathering->result());
}

Ref<FutureCore> Futures::firstOf(const std::vector<AnyFuture>& futures) {
  auto result = make<FutureCore>();
  auto errors = std::make_shared<ValueList>();
  for (const AnyFuture& future : futures) {
    future.core()->listen(
        {.owner = Tie(result.get(), Tie::Holding),
         .valueKey = {},
         .errorKey = {},
         .onValue = [core = result.get()](const std::any& v) { core->complete(v); },
         .onError =
             [core = result.get(), errors, size = futures.size()](const Error& e) {
               errors->push_back(e.toString());
               if (errors->size() < size) return;
               core->fail(Error(Error::Kind::General, "first", 0, *errors));
             },
         .onCancelled = nullptr,
         .result = result});
  }
  return result;
}
