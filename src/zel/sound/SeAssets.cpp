/*
 * Loads a fixed list of mp3 assets into a map of ready XSound objects, once, and hands them out by
 * name. The list decides which names exist, while the map holds what loading made of them. Since a
 * name gives the same object each time, its volume and playing state are shared by whoever plays
 * it.
 */
#include "zel/sound/SeAssets.h"

#include <QDebug>
#include <algorithm>
#include <map>

#include "platform/base/ClassInfo.h"

namespace {

constexpr const char* names[] = {"after_sleep",
                                 "age",
                                 "babaan",
                                 "cry",
                                 "dokidoki",
                                 "eat_donut",
                                 "eat_noodles",
                                 "emotion_big_shock",
                                 "emotion_hatena",
                                 "emotion_hungry",
                                 "emotion_kira",
                                 "emotion_light",
                                 "emotion_shock",
                                 "good_taste",
                                 "hands1",
                                 "hands2",
                                 "hee",
                                 "houki",
                                 "jumping",
                                 "kiran",
                                 "land",
                                 "put",
                                 "shake_hip",
                                 "sit",
                                 "sleep",
                                 "stumble",
                                 "sys_exp",
                                 "sys_lvup",
                                 "sys_money",
                                 "sys_mouseover",
                                 "sys_nextmessage",
                                 "sys_param_up",
                                 "sys_select",
                                 "taiso1_1",
                                 "taiso1_2",
                                 "tameiki",
                                 "tel_open",
                                 "tel_push",
                                 "ukiuki",
                                 "yorokobi",
                                 "poon1",
                                 "poon2",
                                 "guest_levelup"};

std::map<QString, Ref<XSound>>& sounds() {
  static auto* all = new std::map<QString, Ref<XSound>>;
  return *all;
}

}  // namespace

void SeAssets::initialize() {
  // A sound that failed to load still gets an entry, a null one, so the map is filled after the
  // first run and failures aren't tried again.
  if (!sounds().empty()) return;
  for (QString name : names) {
    auto sound = Sound::fromAsset("sound/se/" + name + ".mp3");
    if (!sound) qWarning().noquote() << sound.error().toString();
    sounds()[name] = sound ? make<XSound>(*sound, 1, name) : nullptr;
  }
}

bool SeAssets::has(const QString& name) {
  // Asks the list and not the map, so it is true before initialize and also for a sound that
  // failed to load. Callers still have to check getXSound for null.
  return std::ranges::any_of(names, [&](const char* one) { return name == QLatin1String(one); });
}

Ref<XSound> SeAssets::getXSound(const QString& name) {
  // Looking up with [] would insert a null entry for an unknown name, and initialize would then
  // take the map for loaded.
  auto found = sounds().find(name);
  return found == sounds().end() ? nullptr : found->second;
}
