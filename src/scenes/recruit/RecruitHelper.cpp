/*
 * Supplies the choices and the wording for the notice pages. The list functions pass plain numbers
 * through choicesOf, which labels each with the matching text function, so a row and the page that
 * later shows its value use the same words.
 */
#include "scenes/recruit/RecruitHelper.h"

#include "model/player/UserData.h"

namespace {

// Level 10 becomes a row with the label "自分のレベル±10以内", an empty "sub" and the value 10, which is
// what the draft stores.
ValueList choicesOf(const std::vector<int>& values, QString (*label)(int)) {
  ValueList rows;
  for (int value : values)
    rows.push_back(ValueMap{{"label", label(value)}, {"sub", ""}, {"value", value}});
  return rows;
}

}  // namespace

ValueList RecruitHelper::levelItems() {
  return choicesOf({5, 10, 15, 20, 30, 0}, createLevelText);
}

ValueList RecruitHelper::nademawariTimes() {
  return choicesOf({Recruit::EveryFewDays, Recruit::OnceADay, Recruit::TwiceADay,
                    Recruit::ThriceADay, Recruit::NoPreference},
                   createStrokeFrequencyText);
}

ValueList RecruitHelper::periodTimes() {
  return choicesOf({2, 3, 4, 5, 6, 7}, createPeriodText);
}

// Room for 3 friends gives four rows: no limit, 1, 2 and 3. With no room only the first is left.
ValueList RecruitHelper::createNumLabels() {
  std::vector<int> numbers{Recruit::NO_LIMIT};
  for (int i = 1; i <= roomForFriends(); ++i) numbers.push_back(i);
  return choicesOf(numbers, createNumText);
}

int RecruitHelper::roomForFriends() {
  const UserData& player = *UserData::viewer();
  // The cast keeps the subtraction signed: 32 friends with a maximum of 30 give -2, not a huge
  // number.
  return player.maxFriendNum - static_cast<int>(player.friendIds.size());
}

QString RecruitHelper::createLevelText(int level) {
  return level == 0 ? "こだわらない" : "自分のレベル±" + QString::number(level) + "以内";
}

QString RecruitHelper::createStrokeFrequencyText(int value) {
  switch (value) {
    case Recruit::EveryFewDays:
      return "数日に1回ぐらい";
    case Recruit::OnceADay:
      return "1日1回ぐらい";
    case Recruit::TwiceADay:
      return "1日2回ぐらい";
    case Recruit::ThriceADay:
      return "1日3回以上";
    // Covers NoPreference and any value not listed above.
    default:
      return "こだわらない";
  }
}

QString RecruitHelper::createNumText(int value) {
  return value == Recruit::NO_LIMIT ? "制限なし" : QString::number(value) + "人";
}

QString RecruitHelper::createPosterText(const UserData& poster, const QString& colon) {
  QString text = "レベル" + colon + QString::number(poster.level) + "　";
  // A record that says nothing of friends has no room for any either.
  if (poster.friendIds.empty() && poster.maxFriendNum == 0) return text;
  return text + "ぽむる友数" + colon +
         QString("%1/%2人").arg(poster.friendIds.size()).arg(poster.maxFriendNum);
}

// The counter moves only on '\r', as the second test is skipped for other characters. "a\rb\rc\rd"
// becomes "a\rb\rcd".
QString RecruitHelper::trimLineBreaks(const QString& text) {
  QString trimmed;
  int returns = 0;
  for (QChar unit : text) {
    if (unit != '\r' || ++returns <= 2) trimmed += unit;
  }
  return trimmed;
}
