/*
 * Turns favour points into a rank from 0 to 20, and the rank into five heart pictures side by
 * side.
 */
#include "ui/status/FavoComponentCreator.h"

#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "zel/display/Layouter.h"

namespace {

int favoRank(const Ref<UserData>& other) {
  if (!other) return 0;
  int points = other->id == UserData::ID_KURAGEPOMUL ? 99999
               : other->relationship                 ? other->relationship->favo
                                                     : 0;
  // 1 point gives rank 1, 1500 give 2, and from 28500 on it stays at 20.
  return points <= 0 ? 0 : std::min(points / 1500 + 1, 20);
}

QString heartAt(int place, int rank) {
  // Each place takes two ranks, and ten more make it golden. Rank 3 is a heart, a half and three
  // blanks; rank 11 is half a golden heart and four plain ones.
  int halves = rank - 2 * place;
  return halves >= 12   ? "StrongHeartIcon"
         : halves == 11 ? "HalfStrongHeartIcon"
         : halves >= 2  ? "HeartIcon"
         : halves == 1  ? "HalfHeartIcon"
                        : "BlankHeartIcon";
}

}  // namespace

Ref<Container> FavoComponentCreator::create(const Ref<UserData>& other) {
  auto view = Art::make("ui/status.svg#FavoComponentView");
  for (int place = 0; place < 5; ++place) {
    QString heart = heartAt(place, favoRank(other));
    $(Art::make("ui/status.svg#" + heart)).name(heart).x(27 * place).addTo(view);
  }
  return view;
}
