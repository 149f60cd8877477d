/*
 * Keeps the registry of measures and the timing helpers they share, and runs one measure by name,
 * printing a line of name, value and unit for each of its figures. The words scene, start-once,
 * tour-once and list are taken before the registry is searched, so a measure of such a name could
 * not be reached from here.
 */
#include <sys/resource.h>

#include <QStringList>
#include <chrono>
#include <cstdio>

#include "Measures.h"
#include "platform/driver/Driver.h"

// Built on first use, so static objects in other files can register whatever the order of their
// initialization.
std::map<QString, Measure>& measures() {
  static std::map<QString, Measure> all;
  return all;
}

double medianMs(const std::function<void()>& call) {
  using Clock = std::chrono::steady_clock;
  std::vector<double> times;
  auto start = Clock::now();
  // Both limits must be met: a call of 200 ms fills the half second after three rounds but is
  // still made five times.
  while (Clock::now() - start < std::chrono::milliseconds(500) || times.size() < 5) {
    auto before = Clock::now();
    call();
    times.push_back(std::chrono::duration<double, std::milli>(Clock::now() - before).count());
  }
  // Only the middle element needs its place; with an even count it is the upper of the two in the
  // middle.
  std::nth_element(times.begin(), times.begin() + times.size() / 2, times.end());
  return times[times.size() / 2];
}

double processorMs() {
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  auto ms = [](const timeval& time) { return time.tv_sec * 1000.0 + time.tv_usec / 1000.0; };
  return ms(usage.ru_utime) + ms(usage.ru_stime);
}

int main(int argc, char** argv) {
  QStringList names;
  for (int i = 1; i < argc; ++i) names << QString::fromUtf8(argv[i]);
  if (names.value(0) == "scene") {
    measureScene(names.value(1), names.value(2, "1").toDouble());
    return 0;
  }
  if (names.value(0) == "start-once") return startOnce(names.value(1));
  if (names.value(0) == "tour-once") return tourOnce(names.value(1));
  if (names.value(0) == "list") {
    for (auto& [name, measure] : measures()) std::printf("%s\n", qUtf8Printable(name));
    return 0;
  }
  auto at = measures().find(names.value(0));
  if (at == measures().end()) {
    std::fprintf(stderr, "%s: no such figure\n", qUtf8Printable(names.value(0)));
    return 1;
  }
  for (const Figure& figure : at->second()) {
    std::printf("%s %.3f %s\n", qUtf8Printable(figure.name), figure.value,
                qUtf8Printable(figure.unit));
  }
  return 0;
}
