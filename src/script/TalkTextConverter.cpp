/*
 * Fills names and guest lines into talk text, each in a single pass, so that what was put in isn't
 * searched again.
 */
#include "script/TalkTextConverter.h"

#include "helper/player/OwnerDataLocator.h"
#include "model/Master.h"

QString TalkTextConverter::convert(const QString& text) {
  if (!text.contains('$')) return text;
  const UserData& viewer = *UserData::viewer();
  const UserData& owner = OwnerDataLocator::get() ? *OwnerDataLocator::get() : viewer;
  // None of these begins with another, so their order doesn't matter; a new one that does must
  // stand before the shorter one.
  const std::pair<QStringView, const QString&> variables[] = {
      {u"$user_name", owner.userName},
      {u"$pomul_name", owner.pomulName},
      {u"$viewer_name", viewer.userName},
      {u"$viewer_pomul_name", viewer.pomulName}};
  // In one walk, so that a name which looks like a variable stays what it is.
  QString result;
  for (QStringView rest = text; !rest.isEmpty();) {
    auto* found = std::ranges::find_if(
        variables, [&](const auto& variable) { return rest.startsWith(variable.first); });
    bool isVariable = found != std::end(variables);
    result += isVariable ? QStringView(found->second) : rest.first(1);
    rest = rest.sliced(isVariable ? found->first.size() : 1);
  }
  return result;
}

QString TalkTextConverter::expandGuestVariables(const QString& text, const Guest& guest) {
  QString result;
  for (qsizetype at = 0; at < text.size(); ++at) {
    if (text[at] != '%') {
      result += text[at];
    } else if (qsizetype end = text.indexOf('%', at + 1); end >= 0) {
      // In "Hi %a%!" the key is "a" and the walk goes on at "!". A sign without a partner is left
      // out, and the text behind it stays.
      QString line = Master::getGuestSerifReplacement(guest, text.mid(at + 1, end - at - 1));
      result += line.isNull() ? "セリフがありません" : line;
      at = end;
    }
  }
  return result;
}
