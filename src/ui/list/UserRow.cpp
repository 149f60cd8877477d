/*
 * Turns a player into a record for a list row. The record's keys are the ids in the layout, apart
 * from "data", which carries the player himself so that `visit` can find him again after a tap.
 */
#include "ui/list/UserRow.h"

#include "ui/parts/ProfileImageSprite.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/text/FTETextFieldBuilder.h"

const QString UserRow::LAYOUT = R"(
  <frame>
    <imageLoader id="image" scale="false">88</imageLoader>
    <label id="name" x="104" y="0" width="570" alignH="fill" autosize="true">
      <font color="#003399" size="28"/></label>
    <image id="favo" x="688" y="2" scale="false">138,28</image>
    <label id="level" x="104" y="37" width="720" alignH="fill"><font color="#B07A3C" size="20"/></label>
    <label id="message_oneline" x="104" y="65" width="720" alignH="fill">
      <font color="#524027" size="20"/></label>
  </frame>)";

ValueMap UserRow::record(const Ref<UserData>& user, const ProfileImageHelper::Options& marks) {
  return {{"image", picture(*user, marks)},
          {"name", user->userName},
          {"level", QString("レベル:%1  ぽむる友数:%2/%3人")
                        .arg(user->level)
                        .arg(user->friendIds.size())
                        .arg(user->maxFriendNum)},
          {"message_oneline", firstLine(user->message)},
          {"data", user}};
}

void UserRow::visit(const Value& record) {
  TransitSceneUtil::transitOtherUserRoomScene(record["data"].toObject<UserData>());
}

Ref<Node> UserRow::picture(const UserData& user, const ProfileImageHelper::Options& marks) {
  auto sprite = ProfileImageHelper::createProfileImage(user.personId, PICTURE_SIZE, marks);
  sprite->autoDispose = false;  // a covered list comes back with its pictures
  return sprite;
}

// Only the first line is kept, whichever line break ends it. A line of up to 36 characters passes
// unmeasured, as 36 letters of size 20 take at most 720, the width of the label.
QString UserRow::firstLine(const QString& message) {
  QString line = message.section('\n', 0, 0).section('\r', 0, 0);
  // So many of the widest letters fill a row, or twice as many narrow ones.
  constexpr int Room = 36, Size = 20;
  if (line.size() <= Room) return line;
  auto field =
      FTETextFieldBuilder::build(line).size(Size).width(Size * line.size()).asFTETextField();
  // The first test measures the whole line, so one of 50 narrow letters that fits comes back
  // uncut. Otherwise it starts from 72 characters and loses one per turn, measured together with
  // its "…" until both fit. The result is read from the field, since `line` has already been
  // shortened further.
  for (line.truncate(2 * Room); field->textWidth() > Room * Size; line.chop(1)) {
    field->setText(line + "…");
  }
  return field->text();
}
