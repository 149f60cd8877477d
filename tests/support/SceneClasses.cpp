/*
 * Searches the game's sources as text for scene classes that are declared, used as a base or made
 * by name, and answers with the declared ones less the pure bases.
 */
#include "support/SceneClasses.h"

#include <QDirIterator>
#include <QRegularExpression>

#include "platform/files/Assets.h"

QSet<QString> SceneClasses::all() {
  static const QRegularExpression declared(R"(^class (\w+)(?: final)?\s+: public (\w+))",
                                           QRegularExpression::MultilineOption);
  static const QRegularExpression opened(R"(make<(\w+)>|Scene\w*\(\s*classOf<(\w+)>)");
  static const QRegularExpression scene(R"(Scene\d?$)");
  QSet<QString> scenes, bases, made;
  QDirIterator files(Assets::path("art") + "/../../src", {"*.h", "*.cpp"}, QDir::Files,
                     QDirIterator::Subdirectories);
  while (files.hasNext()) {
    QFile file(files.next());
    if (file.fileName().contains("/development/") || !file.open(QIODevice::ReadOnly)) continue;
    const QString source = QString::fromUtf8(file.readAll());
    for (const auto& match : declared.globalMatch(source)) {
      if (match.captured(1).contains(scene) && match.captured(1) != "Scene") {
        scenes << match.captured(1);
      }
      bases << match.captured(2);
    }
    for (const auto& match : opened.globalMatch(source)) {
      // One of the two alternatives matched and the other captured nothing, so the last captured
      // group is the name.
      made << match.captured(match.lastCapturedIndex());
    }
  }
  scenes.remove("DebugLogScene");  // its row is in the menu of the developers' accounts alone
  // A base that is also made stays in: bases {A, B} less made {A} takes away B alone.
  return scenes - (bases - made);
}
