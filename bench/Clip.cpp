#include "platform/clip/Clip.h"

#include <QRegularExpression>

#include "Measures.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "platform/stage/Stage.h"
#include "platform/window/GameWindow.h"

namespace {

constexpr double RoomScale = 1.73;
constexpr int Actions = 60;

/// The creature's file, with copies of its actions until it has that many.
QByteArray fullCreature() {
  QString file = QString::fromUtf8(Assets::read("art/chara/pomul.svg"));
  qsizetype end = file.indexOf("</metadata>\n\n  <!-- Parts");
  QString timeLine = file.left(end).section("<metadata>", 1);
  QRegularExpression label("^( *)(\\w+)( (?:loop )?[1-9]\\d*\\b(?!:))",
                           QRegularExpression::MultilineOption);
  int own = 0;
  for (auto at = label.globalMatch(timeLine); at.hasNext(); at.next()) ++own;
  QString copies;
  for (int have = own, round = 2; have < Actions; have += own, ++round) {
    copies += QString(timeLine).replace(label, QStringLiteral("\\1\\2_%1\\3").arg(round));
  }
  // The poses that others take over have no frames and keep their names; one of each is enough.
  QRegularExpression pose("^ *\\w+ 0( like \\w+)?\\n( {4,}.*\\n)*",
                          QRegularExpression::MultilineOption);
  copies.remove(pose);
  return file.insert(end, copies).toUtf8();
}

AddMeasure load("clip.load", [] {
  Driver driver;
  QByteArray file = fullCreature();
  Art::load("common.svg");
  int labels = 0;
  double time = medianMs([&] {
    QString error;
    auto art = Art::parse(file, &error);
    if (!art) throw std::runtime_error(error.toStdString());
    labels = static_cast<int>(art->build().as<Clip>()->currentLabels().size());
  });
  if (labels < Actions) throw std::runtime_error("the creature has too few actions");
  return time;
});

/// The mean over all actions, each seen for ten seconds as the room shows it. That includes making
/// the pictures of the parts, which a loop does once. Walks also move on.
AddMeasure frame("clip.frame", [] {
  Driver driver;
  Stage& stage = Stage::get();
  auto background = stage.addChild(make<Shape>());
  background->fill(0xFDF1D6).rect(0, 0, 960, 640);
  auto creature = stage.addChild(Art::make<Clip>("chara/pomul.svg"));
  creature->setScale(RoomScale);
  GameWindow* window = GameWindow::current();
  window->present();
  int frames = 0;
  auto before = std::chrono::steady_clock::now();
  for (const TimeLine::Label& label : creature->currentLabels()) {
    bool walks = label.name.contains("walk_") || label.name.contains("run_");
    creature->gotoAndPlay(label.frame);
    bool loops = static_cast<bool>(creature->childAt(0).as<Clip>());
    for (int i = 0; i < 10 * Stage::FrameRate; ++i, ++frames) {
      if (loops) creature->stop();
      creature->setPosition(walks ? 200 + 4.2 * (i % 130) : 430, 580);
      stage.runFrame();
      window->present();
      if (!loops && creature->currentLabel() != label.name) break;
    }
  }
  std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - before;
  return time.count() / frames;
});

}  // namespace
