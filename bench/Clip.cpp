#include "platform/clip/Clip.h"

#include <QImage>
#include <QRegularExpression>
#include <cmath>

#include "Measures.h"
#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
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
  QRegularExpression pose("^ *\\w+ 0( like \\w+)?\\n( {4,}.*\\n)*", QRegularExpression::MultilineOption);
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

/// All actions one after the other, as in the game; the first pass, which fills the caches, is the
/// longest part of a visit's first seconds and counts too.
AddMeasure frame("clip.frame", [] {
  Driver driver;
  Stage& stage = Stage::get();
  auto background = stage.addChild(make<Shape>());
  background->fill(0xFDF1D6).rect(0, 0, 960, 640);
  auto creature = stage.addChild(Art::make<Clip>("chara/pomul.svg"));
  creature->setPosition(430, 580);
  creature->setScale(RoomScale);
  GameWindow* window = GameWindow::current();
  std::vector<double> times;
  for (int round = 0; round < 5; ++round) {
    for (const TimeLine::Label& label : creature->currentLabels()) {
      creature->gotoAndStop(label.frame);
      for (int i = 0; i < 48; ++i) {
        auto before = std::chrono::steady_clock::now();
        stage.runFrame();
        window->present();
        std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - before;
        times.push_back(time.count());
      }
    }
  }
  std::nth_element(times.begin(), times.begin() + times.size() / 2, times.end());
  return times[times.size() / 2];
});

}  // namespace

void drawSheet(const QString& file, const QString& picture, const QStringList& wanted) {
  constexpr int Columns = 12, Width = 150, Height = 170;
  Driver driver;
  auto clip = Art::make<Clip>(file);
  std::vector<TimeLine::Label> labels = clip->currentLabels();
  if (labels.empty()) labels.push_back({file, 1});
  auto sheet = make<Container>();
  int row = 0;
  std::vector<std::pair<QImage, QPoint>> frames;
  for (size_t i = 0; i < labels.size(); ++i) {
    const TimeLine::Label& label = labels[i];
    if (!wanted.isEmpty() && !wanted.contains(label.name)) continue;
    int end = i + 1 < labels.size() ? labels[i + 1].frame : clip->totalFrames() + 1;
    clip->gotoAndStop(label.frame);
    Ref<Clip> moving = clip;
    int first = label.frame, length = end - first;
    if (auto loop = clip->numChildren() ? clip->childAt(0).as<Clip>() : nullptr;
        loop && length == 1) {
      moving = loop;
      first = 1;
      length = loop->totalFrames();
    }
    int rows = length > 60 ? 3 : 1, shown = std::min(length, Columns * rows);
    for (int at = 0; at < shown; ++at) {
      moving->gotoAndStop(first + at * length / shown);
      Pixels cell(Width, Height, 0xFFFDF1D6);
      auto name = make<Text>(QString::number(at * length / shown + 1) + (at ? "" : " " + label.name),
                             TextStyle{.size = 13, .color = 0x524027});
      cell.draw(*name, Matrix::translation(4, 2));
      cell.draw(*clip, Matrix::translation(Width / 2.0, Height - 16) * Matrix::scaling(1.1, 1.1));
      frames.emplace_back(*cell.image(), QPoint(at % Columns * Width, (row + at / Columns) * Height));
    }
    row += rows;
  }
  Pixels all(Columns * Width, std::max(row, 1) * Height, 0xFFFFFFFF);
  for (auto& [image, place] : frames) all.draw(Pixels(image), image.rect(), place);
  QImage(*all.image()).save(picture);
}
