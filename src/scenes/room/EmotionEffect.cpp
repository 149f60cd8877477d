/*
 * Looks up a feeling's drawing and its place relative to the character by number, and shows it as
 * a clip.
 */
#include "scenes/room/EmotionEffect.h"

#include <iterator>

#include "platform/clip/Clip.h"

namespace {

struct Look {
  const char* art;
  double x, y;  // from the character's feet
};

// Indexed by `EmotionEffect::Id`, so the order must stay that of the enum: `ID_HUNGRY` is 9 and
// gets `Emotion_goo` at (-77.1, -28.8). A new entry has to go into both at the same position.
constexpr Look looks[] = {
    {"Emotion_angry", -25.4, -118.3},  {"Emotion_shock_s", 0, -121.9},
    {"Emotion_shock_l", 2, -118.3},    {"Emotion_bikkuri", 0, -123.4},
    {"Emotion_tameiki", -4.5, -34.8},  {"Emotion_gucha", 40.9, -115.1},
    {"Emotion_guruguru", 5.8, -127.6}, {"Emotion_hatena", 0, -113.8},
    {"Emotion_heart", -24.8, -143.3},  {"Emotion_goo", -77.1, -28.8},
    {"Emotion_iraira", 0, -122.1},     {"Emotion_kirakira", 24, -126.6},
    {"Emotion_hirameki", 0, -128.3},   {"Emotion_onpu", -24.6, -144.7},
    {"Emotion_ase_tare", 0, -114.4},   {"Emotion_ase_tobi", -2.9, -131},
    {"Emotion_ZZZ", -29.8, -152.4},    {"Emotion_smell", 0, -123},
    {"Emotion_bikkuri_s", 0, -113.8},  {"Emotion_tenten", 0, -113.8},
};

}  // namespace

void EmotionEffect::setUp() {
  MSprite::setUp();
  // As the number is unsigned, a negative one converted to it is huge and ends here too.
  if (id_ >= std::size(looks)) return;
  const Look& look = looks[id_];
  setPosition(look.x, look.y);
  auto art = Art::make<Clip>(QStringLiteral("chara/emotions.svg#%1").arg(look.art));
  art->setPosition(0, 0);
  addChild(art);
}
