#pragma once

#include <QByteArray>
#include <functional>
#include <vector>

/// Shows what came from outside the way the game does, for tests, figures and fuzzers. There must
/// be a `Driver`.
namespace outside {

/// Reads art, builds it, and draws some of its frames, small and large. False when it is refused.
bool showArt(const QByteArray& bytes);
/// Lays a page out, with the same bytes for whatever it links to, and draws it. False when it is
/// refused.
bool showPage(const QByteArray& bytes);

/// Input that was made to crash the game, or to take all its time or memory.
struct Attack {
  const char* name;
  bool (*show)(const QByteArray&);
  bool isShown;  // within bounds; otherwise it is refused
  std::function<QByteArray()> bytes;
};
const std::vector<Attack>& attacks();

/// Honest art, richer than any that the game has, by name.
std::vector<std::pair<const char*, QByteArray>> richArt();

}  // namespace outside
