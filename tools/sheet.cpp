// Draws pictures side by side with the game's own art reader. What to draw comes as JSON on the
// standard input, from tools/art:
//   [{"picture": "out.png", "scale": 1.5, "columns": 8, "bare": false,
//     "cells": [{"name": "…", "file": "a.svg", "box": [x, y, w, h], "label": "walk", "at": 0.5}]}]
// With "frames" in place of "label" and "at", a picture has played so long, with all clips in it.
// All cells of a sheet have one size, in which the largest fits, and the origin in one place.
// "bare" gives the first cell's box alone, on nothing, with all cells in it at their "x" and "y",
// and turned round if they "flip".
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <cmath>
#include <cstdio>
#include <map>

#include "platform/clip/Clip.h"
#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"

namespace {

constexpr int SheetWidth = 1290, Caption = 20, Margin = 4, LeastCell = 110;
bool anyBroken = false;

Ref<Node> played(Ref<Node> picture, int frames) {
  if (frames == 0) return picture;
  Stage::get().addChild(picture);
  for (int i = 0; i < frames; ++i) Stage::get().runFrame();
  picture->removeFromParent();
  return picture;
}

/// An empty picture for a file that the game would turn away.
Ref<Node> pictureOf(const QString& name, int frames) {
  static std::map<std::pair<QString, int>, Ref<Node>> known;
  auto [at, isNew] = known.try_emplace({name, frames});
  if (!isNew) return at->second;
  QFile file(name);
  QString error = "it can't be opened";
  auto art = file.open(QFile::ReadOnly) ? Art::parse(file.readAll(), &error) : nullptr;
  if (art) return at->second = played(art->build(), frames);
  std::fprintf(stderr, "%s: %s\n", qUtf8Printable(name), qUtf8Printable(error));
  anyBroken = true;
  return at->second = make<Container>();
}

/// The cell's picture, so far into its label.
Ref<Node> posed(const QJsonObject& cell) {
  Ref<Node> picture = pictureOf(cell["file"].toString(), cell["frames"].toInt());
  Ref<Clip> clip = picture.as<Clip>();
  if (!clip || cell.contains("frames")) return picture;
  int first = 1, end = clip->totalFrames() + 1;
  if (QString wanted = cell["label"].toString(); clip->hasLabel(wanted)) {
    clip->gotoAndStop(wanted);
    first = clip->currentFrame();
    for (const TimeLine::Label& label : clip->currentLabels()) {
      if (label.frame > first) end = std::min(end, label.frame);
    }
    if (auto loop = clip->numChildren() ? clip->childAt(0).as<Clip>() : nullptr;
        loop && end == first + 1) {
      clip = loop;
      first = 1;
      end = loop->totalFrames() + 1;
    }
  }
  clip->gotoAndStop(std::min(end - 1, first + int(cell["at"].toDouble() * (end - first))));
  return picture;
}

QRectF boxOf(const QJsonObject& cell) {
  QJsonArray box = cell["box"].toArray();
  if (box.size() < 4) return {};
  return {box[0].toDouble(), box[1].toDouble(), box[2].toDouble(), box[3].toDouble()};
}

QImage drawBare(const QJsonArray& cells, double scale) {
  QRectF box = boxOf(cells[0].toObject());
  Pixels picture(qRound(box.width() * scale), qRound(box.height() * scale));
  for (const QJsonValue& cell : cells) {
    bool flip = cell["flip"].toBool();
    double x = cell["x"].toDouble() + (flip ? boxOf(cell.toObject()).right() : 0);
    picture.draw(*posed(cell.toObject()),
                 Matrix::scaling(scale, scale) *
                     Matrix::translation(x - box.x(), cell["y"].toDouble() - box.y()) *
                     Matrix::scaling(flip ? -1 : 1, 1));
  }
  return *picture.image();
}

QImage drawSheet(const QJsonArray& cells, double scale, int columns) {
  QRectF reach;
  for (const QJsonValue& cell : cells) {
    Ref<Node> picture = posed(cell.toObject());
    reach |= boxOf(cell.toObject()) | picture->boundsIn(*picture);
  }
  const int width = std::max(LeastCell, int(std::ceil(reach.width() * scale)) + 2 * Margin);
  const int height = int(std::ceil(reach.height() * scale)) + 2 * Margin + Caption;
  const int count = int(cells.size());
  if (columns == 0) columns = std::clamp(SheetWidth / (width + 1), 1, count);
  const Matrix place = Matrix::translation(width / 2.0 - reach.center().x() * scale,
                                           Margin + Caption - reach.top() * scale) *
                       Matrix::scaling(scale, scale);
  Pixels sheet(columns * (width + 1), (count + columns - 1) / columns * (height + 1), 0xFFFFFFFF);
  for (int i = 0; i < count; ++i) {
    const QJsonObject cell = cells[i].toObject();
    const QRectF box = boxOf(cell);
    Pixels drawn(width, height, 0xFFF3E2C0);
    auto ground = make<Shape>();
    ground->fill(0xFDF1D6).rect(box.x(), box.y(), box.width(), box.height());
    drawn.draw(*ground, place);
    drawn.draw(*posed(cell), place);
    TextStyle style{.size = 13, .color = 0x524027};
    style.width = width - 2 * Margin;
    style.shrink = true;
    drawn.draw(*make<Text>(cell["name"].toString(), style), Matrix::translation(Margin, 2));
    sheet.draw(drawn, QRect(0, 0, width, height),
               QPoint(i % columns * (width + 1), i / columns * (height + 1)));
  }
  return *sheet.image();
}

}  // namespace

int main() {
  QFile input;
  if (!input.open(stdin, QFile::ReadOnly)) return 2;
  const QJsonArray sheets = QJsonDocument::fromJson(input.readAll()).array();
  Driver driver;
  for (const QJsonValue& sheet : sheets) {
    const QJsonArray cells = sheet["cells"].toArray();
    if (cells.isEmpty()) continue;
    QImage picture = sheet["bare"].toBool()
                         ? drawBare(cells, sheet["scale"].toDouble(1))
                         : drawSheet(cells, sheet["scale"].toDouble(1), sheet["columns"].toInt());
    const QString name = sheet["picture"].toString();
    const bool saved = picture.save(name);
    std::printf(saved ? "%s\n" : "%s can't be written\n", qUtf8Printable(name));
    anyBroken |= !saved;
  }
  std::fflush(stdout);
  // The pictures that are kept must not outlive the driver.
  std::_Exit(anyBroken);
}
