/*
 * Counts, per item, the rounds in which its file failed, and decides when a room should load
 * without it. orElse registers a file as awaited; its arrival or failure then updates the counts
 * that outlast the round.
 */
#include "scenes/room/BrokenFiles.h"

namespace {

std::map<int, int>& failedRounds() {
  static auto* rounds = new PerProgram<std::map<int, int>>;
  return *rounds;
}

}  // namespace

bool BrokenFiles::isHopeless(int itemId, const Error& error) {
  using enum Error::Kind;
  constexpr int RoundsOfHope = 2;
  if (error.kind == Network || error.kind == Cancelled) return false;
  if (error.kind != Timeout && !bearsRefusals) return false;
  // before_ freezes the count from the start of the round, so repeated failures within it count
  // once. Counts 0 and 1 still give hope; at 2, the third failed round, it ends.
  int before = before_.try_emplace(itemId, failedRounds()[itemId]).first->second;
  failedRounds()[itemId] = before + 1;
  bool isLastOne = awaited_.size() == awaited_.count(itemId);
  return before >= RoundsOfHope || (error.kind == Timeout && isLastOne);
}

void BrokenFiles::noteArrival(int itemId) {
  awaited_.erase(itemId);
  bool hasFailedNow = !before_.try_emplace(itemId, failedRounds()[itemId]).second;
  if (!hasFailedNow) failedRounds().erase(itemId);
}

Future<> BrokenFiles::orElse(Object* scene, const AnyFuture& file, int itemId,
                             std::function<void()> doWithout) {
  awaited_.insert(itemId);
  file.then(scene, [this, itemId] { noteArrival(itemId); });
  return file.withoutValue().recover(scene, [=, this](const Error& error) -> Result<> {
    if (!isHopeless(itemId, error)) {
      // The item stays in awaited_, so a later timeout of another file doesn't pass for the last
      // one.
      errors_.insert_or_assign(itemId, error);
      return error;
    }
    awaited_.erase(itemId);
    doWithout();
    return {};
  });
}

const Error* BrokenFiles::errorOf(int itemId) const {
  auto found = errors_.find(itemId);
  return found == errors_.end() ? nullptr : &found->second;
}
