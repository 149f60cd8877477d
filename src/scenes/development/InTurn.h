#pragma once

#include "async/Futures.h"
#include "platform/base/App.h"

/// Runs a step on each element, one after the other. The first error ends the walk, and is its
/// outcome.
template <class Element, class Step>
Future<> inTurn(std::vector<Element> list, Step step) {
  auto withValue = [step](const Element& element) {
    return step(element).chain(app(), [] { return true; });
  };
  return Futures::forEach(std::move(list), withValue).withoutValue();
}
