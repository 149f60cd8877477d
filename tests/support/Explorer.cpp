/*
 * Builds a map of the places met from what each one offers, and weighs the choices by how worn
 * they are. A round is arrive, then best or anySeldomTaken, then take with the index that came
 * back; the next arrive records where that choice has led. Kinds, ways and places are kept as
 * indexes into vectors that grow and don't shrink, so an index stays valid.
 */
#include "support/Explorer.h"

#include <algorithm>
#include <climits>

namespace {

// In steps that he would rather walk.
constexpr int WearOfATry = 12, WearOfADullKind = 3;
// What he doesn't find after so many steps towards it may be gone.
constexpr int MostStepsSought = 10;

}  // namespace

void Explorer::arrive(const std::vector<Option>& options) {
  size_t knownKinds = dullness_.size();
  offered_.clear();
  for (const Option& option : options) {
    if (!kindNamed_.contains(option.kind)) {
      kindNamed_[option.kind] = int(dullness_.size());
      dullness_.push_back(0);
    }
    // A way keeps the kind and the wear with which it was first offered.
    if (!wayNamed_.contains(option.name)) {
      wayNamed_[option.name] = int(ways_.size());
      ways_.push_back({kindNamed_[option.kind], option.wear});
    }
    offered_.push_back(wayNamed_[option.name]);
  }
  // Sorted, so that the same choices in another order are the same place. offered_ keeps the order
  // of the caller, whose indexes refer to it.
  std::vector<int> sorted = offered_;
  std::ranges::sort(sorted);
  auto [found, isNew] = placeOffering_.try_emplace(sorted, int(places_.size()));
  if (isNew) places_.push_back({sorted});
  here_ = found->second;
  if (last_ == None) return;
  ways_[last_].leadsTo = places_[from_].leadsTo[last_] = here_;
  // Something of a new kind has come up, so the kind that led here is fresh again.
  if (dullness_.size() > knownKinds) dullness_[ways_[last_].kind] = 0;
}

// A way of wear 0 with 2 tries, sought 10 times, of a kind with dullness 4, comes to 12 * (2 + 1)
// + 3 * 4 = 48. Dullness adds 60 at most.
int Explorer::wearOf(int way) const {
  const Way& it = ways_[way];
  return it.wear + WearOfATry * (it.tries + it.sought / MostStepsSought) +
         WearOfADullKind * std::min(dullness_[it.kind], 20);
}

// Searches breadth first from here over the known outcomes, and returns the first step towards the
// cheapest way. An untried way of a fresh kind costs 0 to 99 here and 200 to 299 two steps off,
// while one tried once costs at least 1200 here. It needs an arrive before it, for here_ is used
// as an index.
int Explorer::best() {
  struct Path {
    int place, first, length;
  };
  std::vector<Path> paths{{here_, None, 0}};
  std::vector<char> isMet(places_.size());
  isMet[here_] = true;
  int first = None, goal = None, least = INT_MAX;
  // Paths come in order of length, so once the length alone costs as much as the best found, no
  // later one can be cheaper.
  for (size_t i = 0; i < paths.size() && paths[i].length * 100 < least; ++i) {
    // A copy, because push_back below may move the vector's contents.
    const Path path = paths[i];
    const Place& place = places_[path.place];
    for (int way : place.ways) {
      int step = path.first == None ? way : path.first;
      int cost = (path.length + wearOf(way)) * 100 + int(dice_() % 100);
      if (cost < least) std::tie(first, goal, least) = std::tuple(step, way, cost);
      auto known = place.leadsTo.find(way);
      // What the way did from this very place goes before what it did last elsewhere.
      int next = known != place.leadsTo.end() ? known->second : ways_[way].leadsTo;
      if (next != None && !std::exchange(isMet[next], true)) {
        paths.push_back({next, step, path.length + 1});
      }
    }
  }
  // Counts the steps taken towards a goal that lies further on. After ten of them it weighs as
  // much as one more try, so that he gives up what he can't get to.
  if (goal != first) ++ways_[goal].sought;
  return int(std::ranges::find(offered_, first) - offered_.begin());
}

int Explorer::anySeldomTaken() {
  int best = 0, least = INT_MAX;
  for (int i = 0; i < std::ssize(offered_); ++i) {
    // The lowest lot wins. WearOfATry is added so that fresh ways don't all draw 0, which would
    // let the first of them win each time: one of wear 0 draws from 12 to 1200.
    int lot = (WearOfATry + wearOf(offered_[i])) * int(1 + dice_() % 100);
    if (lot < least) std::tie(best, least) = std::pair(i, lot);
  }
  return best;
}

void Explorer::take(int option) {
  from_ = here_;
  last_ = offered_[option];
  ++ways_[last_].tries;
  ++dullness_[ways_[last_].kind];
}

int Explorer::tried() const {
  return int(std::ranges::count_if(ways_, &Way::tries));
}
