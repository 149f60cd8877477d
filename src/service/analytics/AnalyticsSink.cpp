#include "service/analytics/AnalyticsSink.h"

#include "zel/core/Console.h"

void AnalyticsSink::record(const QString& name, const ValueMap& parameters) {
  constexpr size_t MostKept = 200;
  if (events_.size() == MostKept) events_.pop_front();
  events_.push_back({name, parameters});
  Console::log("analytics: " + name + " " + Value(parameters).toString());
}
