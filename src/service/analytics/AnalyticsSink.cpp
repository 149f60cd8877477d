/*
 * Keeps the latest events in memory and writes each one to the console. The fallback `Attribution`
 * has no state of its own and turns its calls into such events too, so both sources end in the
 * same list.
 */
#include "service/analytics/AnalyticsSink.h"

#include "zel/core/Console.h"

namespace {

class LoggedAttribution : public Attribution {
 public:
  void start(const Account& account) override {
    AnalyticsSink::record("attribution_start", {{"user_id", account.userId}});
  }
  void trackEvent(const QString& name, const QString& parametersJson) override {
    AnalyticsSink::record(name, {{"json", parametersJson}});
  }
  void trackPurchase(const Purchase& purchase) override {
    AnalyticsSink::record("attribution_purchase",
                          {{"price", purchase.price}, {"currency", purchase.currency}});
  }
};

}  // namespace

std::shared_ptr<Attribution> AnalyticsSink::attribution() {
  return std::make_shared<LoggedAttribution>();
}

void AnalyticsSink::record(const QString& name, const ValueMap& parameters) {
  constexpr size_t MostKept = 200;
  // The oldest event goes before the new one is added, so the list never exceeds 200: event 201
  // pushes out event 1.
  if (events_.size() == MostKept) events_.pop_front();
  events_.push_back({name, parameters});
  Console::log("analytics: " + name + " " + Value(parameters).toString());
}
