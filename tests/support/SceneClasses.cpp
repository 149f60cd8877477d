#include "support/SceneClasses.h"

#include <QDirIterator>
#include <QRegularExpression>

#include "platform/files/Assets.h"

QSet<QString> SceneClasses::all() {
  static const QRegularExpression declared(R"(^class (\w+)(?: final)?\s+: public (\w+))",
                                           QRegularExpression::MultilineOption);
  static const QRegularExpression ofAScene(R"((?<!Base)Scene\d*$)");
  QSet<QString> scenes, bases;
  QDirIterator files(Assets::path("art") + "/../../src/scenes", {"*.h"}, QDir::Files,
                     QDirIterator::Subdirectories);
  while (files.hasNext()) {
    QFile file(files.next());
    if (file.fileName().contains("/development/") || !file.open(QIODevice::ReadOnly)) continue;
    for (const auto& match : declared.globalMatch(QString::fromUtf8(file.readAll()))) {
      if (match.captured(1).contains(ofAScene)) scenes << match.captured(1);
      bases << match.captured(2);
    }
  }
  return scenes - bases;
}
