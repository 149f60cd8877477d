#pragma once

#include <QStringList>
#include <functional>
#include <map>
#include <vector>

/// One figure of the project: its name, value and unit.
struct Figure {
  QString name;
  double value;
  QString unit;
};

using Measure = std::function<std::vector<Figure>()>;

/// The figures that the measuring program can find out, by name. A file adds its own like this:
///
///     static AddMeasure pass("actors.pass", [] { … return millisecondsPerCall; });
std::map<QString, Measure>& measures();

struct AddMeasure {
  AddMeasure(const char* name, std::function<double()> find, const char* unit = "ms") {
    measures()[name] = [=] { return std::vector<Figure>{{name, find(), unit}}; };
  }
};

/// Calls repeatedly for about half a second and gives back the median time of one call, in ms.
double medianMs(const std::function<void()>& call);
/// Processor time of all threads so far, in ms.
double processorMs();

/// Draws the reference scene and prints median, 95th percentile and processor ms a frame.
void measureScene(const QString& file, double scale);

/// Plays the game once, in this process and in real time, with its files in that folder, and tells
/// when something new is on the screen. What measures the start runs it as a program of its own.
int startOnce(const QString& folder);
/// Visits every screen with the game's files in that folder, which fills its cache.
int tourOnce(const QString& folder);
