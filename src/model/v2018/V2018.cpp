#include "model/v2018/V2018.h"

#include "model/player/ChangeValues.h"
#include "model/v2018/V2018Master.h"
#include "zel/core/Console.h"

void V2018::applyChangeValues(const ChangeValues& changes) {
  if (changes.v2018Level.isChanged()) level = changes.v2018Level.current;
  if (changes.v2018Exp.isChanged()) exp = changes.v2018Exp.current;
  if (changes.v2018NeedExp.isChanged()) needExp = changes.v2018NeedExp.current;

  lastTravelResult = nullptr;
  if (!changes.additional.isText() || changes.additional.toText().isEmpty()) return;
  auto result = Json::parse<Ref<V2018TravelResult>>(changes.additional.toText().toUtf8());
  if (!result) return Console::log("valentine party: " + result.error().toString());
  lastTravelResult = *result;
  if (!lastTravelResult) return;

  const V2018TravelResult& visit = *lastTravelResult;
  V2018SatisfiedCounter& counter = getSatisfiedCounter(visit.guestId);
  guestCounter[visit.guestId] = counter.total = visit.count;
  counter.sokosoko += visit.satisfied == V2018TravelResult::Sokosoko;
  counter.manzoku += visit.satisfied == V2018TravelResult::Manzoku;
  counter.daimanzoku += visit.satisfied == V2018TravelResult::Daimanzoku;
}

void V2018::findChanges(const V2018& before, const V2018Master& master, ChangeValues& changes) {
  auto change = [](int prev, int now) { return ChangeValue{prev, now, now - prev}; };
  changes.v2018Level = change(before.level, level);
  changes.v2018NeedExp = change(before.needExp, needExp);
  changes.v2018Exp = change(before.exp, exp);
  for (int reached = before.level + 1; reached <= level; ++reached) {
    changes.v2018Exp.add += master.getLevelInfo(reached)->needExp;
  }
  for (const auto& [guestId, visits] : satisfiedCounter) {
    auto known = before.satisfiedCounter.find(guestId);
    auto old = known == before.satisfiedCounter.end() ? V2018SatisfiedCounter() : known->second;
    if (visits.total == old.total) continue;
    auto visit = lastTravelResult = make<V2018TravelResult>();
    visit->guestId = guestId;
    visit->count = visits.total;
    if (visits.manzoku > old.manzoku) visit->satisfied = V2018TravelResult::Manzoku;
    if (visits.daimanzoku > old.daimanzoku) visit->satisfied = V2018TravelResult::Daimanzoku;
    Ref<Item> bonus = master.getLevelInfo(level)->bonus;
    if (level > before.level && bonus) visit->bonus = {bonus};
  }
}
