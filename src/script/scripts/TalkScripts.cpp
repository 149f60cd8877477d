/*
 * Picks the talk script for a creature that is spoken to and loads it. The feeling decides first,
 * then whether a talk is available, then the points for a change of personality; what is left is a
 * weighted draw from the personality's folder. Drawn talks are noted in ClientStatus, which the
 * next draw reads to leave them out.
 */
#include "script/scripts/TalkScripts.h"

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "model/player/ClientStatus.h"
#include "model/player/PersonalityInfo.h"
#include "model/player/UserData.h"
#include "platform/files/Assets.h"
#include "script/PomulFeeling.h"
#include "script/ScriptLoader.h"
#include "zel/time/GameClock.h"
#include "zel/util/random/WeightedRandomChoicer.h"

namespace {

constexpr int PointsForChange = 8;

// Empty when the folder or its talks are lacking; load turns that into a failed future.
QString drawTalk(const QString& personality) {
  QString folder = contentPath("script/talk/personality/", personality, "");
  if (folder.isEmpty()) return {};
  auto urlOf = [&](const QString& file) -> QString { return "app:/" + folder + "/" + file; };
  ClientStatus& status = ClientStatus::instance();

  const QStringList all = Assets::list(folder, ".tlk");
  if (all.isEmpty()) return {};
  QStringList fresh = all;
  fresh.removeIf([&](const QString& file) { return status.hasChoicedScriptUrl(urlOf(file)); });

  WeightedRandomChoicer<QString> talks;
  // When all have been told, the whole list is used again, so the draw is never made from nothing.
  for (const QString& file : fresh.isEmpty() ? all : fresh) {
    talks.add(urlOf(file),
              TalkScripts::weightOf(file, UserData::viewer()->created, GameClock::now()));
  }
  QString url = talks.choice();
  status.addChoicedScriptUrl(url);
  status.save();
  return url;
}

}  // namespace

// A null personality is allowed: the feelings and no_talk are settled before the name is used.
Future<Ref<Script>> TalkScripts::load(const Ref<PersonalityInfo>& personality) {
  QString url = choose(personality ? personality->name : QString());
  if (url.isEmpty()) {
    return Futures::error<Ref<Script>>(Error(Error::Kind::Data, "この性格の会話がありません。"));
  }
  return ScriptLoader::load(url);
}

QString TalkScripts::choose(const QString& personality) {
  switch (*PomulFeeling::current) {
    case PomulFeeling::CRY:
      return "app:/script/talk/status/cant_talk_cry.tlk";
    case PomulFeeling::OTIKOMI:
      return "app:/script/talk/status/cant_talk_otikomi.tlk";
    case PomulFeeling::NAYAMI:
      return "app:/script/talk/status/cant_talk_nayami.tlk";
  }
  const UserData& player = *UserData::viewer();
  if (!player.isAvailableTalk()) return "app:/script/talk/no_talk.tlk";
  // With 7 points a talk is drawn, with 8 the change file comes. That one is not noted as told.
  if (player.personalityChangePoint >= PointsForChange) {
    return contentPath("app:/script/talk/personality/_change/", personality, ".tlk");
  }
  return drawTalk(personality);
}

int TalkScripts::weightOf(const QString& file, const QDateTime& playerCreated,
                          const QDateTime& now) {
  // Both limits are local midnights. A player without a valid date counts as an old one.
  bool knowsFirstSeries =
      !playerCreated.isValid() || playerCreated < QDate(2022, 5, 1).startOfDay();
  bool isNews = file.startsWith("p2_") && now < QDate(2022, 9, 15).startOfDay();
  return isNews && knowsFirstSeries ? 20 : 10;
}
