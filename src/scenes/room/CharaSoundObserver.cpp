/*
 * Ties sounds to single frames of an action by way of a fixed table. `start` picks the row for the
 * action and hooks `check` into the actor's updates; `check` then turns the clip's frame into the
 * action's own frame and plays what the row has for it. The row is held as a plain pointer, which
 * stays valid because the table is a static constant.
 */
#include "scenes/room/CharaSoundObserver.h"

#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

const std::map<QString, CharaSoundObserver::Sounds>& CharaSoundObserver::table() {
  // One row for `eat01` to `eat04`, so a change here reaches all four; `eat05` and `special_eat`
  // have frames of their own.
  static const Sounds noodles{{15, "sit"},          {37, "land"},         {55, "hands1"},
                              {113, "eat_noodles"}, {153, "eat_noodles"}, {193, "eat_noodles"},
                              {223, "put"},         {237, "hands2"}};
  static const std::map<QString, Sounds> all{
      {"banzai", {{9, "after_sleep"}}},
      {"hatena", {{9, "shake_hip"}}},
      {"ojigi", {{7, "taiso1_1"}}},
      {"tel_talk", {{101, "age"}}},
      {"age", {{13, "age"}}},
      {"tameiki", {{9, "tameiki"}}},
      {"good_taste", {{3, "good_taste"}, {9, "good_taste"}}},
      {"dokidoki", {{9, "dokidoki"}}},
      {"kiran", {{5, "shake_hip"}, {12, "shake_hip"}}},
      {"shake_hip", {{15, "kiran"}}},
      {"cry", {{1, "cry"}}},
      {"yorokobi", {{3, "yorokobi"}}},
      {"babaan", {{11, "babaan"}}},
      {"jumping", {{3, "jumping"}}},
      {"ukiuki", {{1, "ukiuki"}, {13, "ukiuki"}}},
      {"houki", {{13, "houki"}}},
      {"sit_front", {{13, "sit"}}},
      {"sit_left", {{13, "sit"}}},
      {"after_sleep", {{10, "after_sleep"}}},
      {"tel_start", {{39, "tel_open"}}},
      {"tel_end", {{11, "tel_push"}, {19, "tel_open"}}},
      {"stumble", {{5, "stumble"}}},
      {"taiso1", {{13, "taiso1_1"}, {29, "taiso1_1"}, {55, "taiso1_2"}}},
      {"eat01", noodles},
      {"eat02", noodles},
      {"eat03", noodles},
      {"eat04", noodles},
      {"eat05",
       {{15, "sit"},
        {37, "land"},
        {55, "hands1"},
        {103, "eat_donut"},
        {143, "eat_donut"},
        {183, "eat_donut"},
        {229, "put"},
        {243, "hands2"}}},
      {"kyorokyoro", {{1, "after_sleep"}, {17, "after_sleep"}}},
      {"shock", {{6, "emotion_shock"}}},
      {"bikkuri", {{3, "emotion_big_shock"}}},
      {"hee", {{11, "hee"}, {29, "hee"}}},
      {"special_siko", {{29, "good_taste"}, {65, "good_taste"}}},
      {"special_eat",
       {{26, "sit"},
        {47, "land"},
        {65, "hands1"},
        {113, "eat_donut"},
        {153, "eat_donut"},
        {193, "eat_donut"},
        {239, "put"},
        {253, "hands2"}}},
  };
  return all;
}

void CharaSoundObserver::start(Ref<Clip> clip, const QString& action, int offset) {
  // Comes before the lookup, so that an action without a row also ends the following of the one
  // before it.
  clearUpdateFunc();
  auto row = table().find(action);
  if (row == table().end()) return;
  clip_ = std::move(clip);
  sounds_ = &row->second;
  offset_ = offset;
  // No action has a frame of this number, so the first check is never taken for a repeat.
  lastFrame_ = -1;
  setUpdateFunc(&CharaSoundObserver::check);
  check();  // by the next step the clip has left its first frame
}

void CharaSoundObserver::check() {
  // With an offset of 100, the clip's frame 115 is the action's frame 15.
  int frame = clip_->currentFrame() - offset_;
  // The exchange runs before `ignore` is looked at, so the frame is remembered in silence too, and
  // lifting `ignore` doesn't sound the present frame late. A frame that lasts for several updates
  // sounds once.
  if (frame == std::exchange(lastFrame_, frame) || ignore) return;
  auto sound = sounds_->find(frame);
  if (sound == sounds_->end()) return;
  if (auto effect = SeAssets::getXSound(sound->second)) XSoundManager::playSe(effect);
}
