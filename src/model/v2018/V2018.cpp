/*
 * Takes level and experience from the changes, then reads the party's result from the JSON text in
 * `additional` and counts the visit.
 */
#include "model/v2018/V2018.h"

#include "model/player/ChangeValues.h"
#include "zel/core/Console.h"

void V2018::applyChangeValues(const ChangeValues& changes) {
  if (changes.v2018Level.isChanged()) level = changes.v2018Level.current;
  if (changes.v2018Exp.isChanged()) exp = changes.v2018Exp.current;
  if (changes.v2018NeedExp.isChanged()) needExp = changes.v2018NeedExp.current;

  // Cleared first, so that an earlier party's result doesn't stay when there is no text or it
  // can't be read.
  lastTravelResult = nullptr;
  if (!changes.additional.isText() || changes.additional.toText().isEmpty()) return;
  auto result = Json::parse<Ref<V2018TravelResult>>(changes.additional.toText().toUtf8());
  if (!result) return Console::log("valentine party: " + result.error().toString());
  lastTravelResult = *result;
  if (!lastTravelResult) return;

  const V2018TravelResult& visit = *lastTravelResult;
  V2018SatisfiedCounter& counter = getSatisfiedCounter(visit.guestId);
  // `count` already includes this visit, so the totals are set, while the grades below go up by
  // one.
  guestCounter[visit.guestId] = counter.total = visit.count;
  counter.sokosoko += visit.satisfied == V2018TravelResult::Sokosoko;
  counter.manzoku += visit.satisfied == V2018TravelResult::Manzoku;
  counter.daimanzoku += visit.satisfied == V2018TravelResult::Daimanzoku;
}
