/*
 * Finds the internal name of a character by its number, which is its place in a fixed list.
 */
#include "model/player/PersonalityInfo.h"

QString PersonalityIds::getName(int id) {
  // Two slashes mark characters that no creature gets any more.
  static const char* const names[] = {
      "hiyokko",       "normal",     "okashi_lover", "//edo_guy",  "//japanese",  "kuishin_boy",
      "roman",         "positive",   "gentleman",    "gamba_man",  "ukkari",      "//koakuma",
      "sawayaka",      "amaen_boy",  "negative",     "zatsugaku",  "ochoushi",    "slow_pase",
      "wagamama",      "sabishi",    "hikkomi",      "kokishin",   "sewazuki",    "okubyo",
      "kikubarijouzu", "naturalist", "wild",         "shakouteki", "makezugirai", "kireizuki",
      "nihonzuki",     "sweetsmania"};
  // Slashed entries keep their places so that later numbers don't shift: 3 gives "//edo_guy",
  // slashes included, 31 the last name, 32 no text.
  return id >= 0 && id < static_cast<int>(std::size(names)) ? names[id] : QString();
}
