#include "support/Outside.h"

#include <malloc.h>

#include <QFile>

#include "Measures.h"
#include "platform/art/Art.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"

namespace {

void forgetPeakMemory() {
  malloc_trim(0);
  QFile file("/proc/self/clear_refs");
  if (file.open(QIODevice::WriteOnly)) file.write("5");
}

double peakMegabytes() {
  QFile file("/proc/self/status");
  file.open(QIODevice::ReadOnly);
  return QString(file.readAll()).section("VmHWM:", 1).section("kB", 0, 0).toDouble() / 1024;
}

/// What each attack takes of the processor, and the most memory that the whole program has then.
const bool attacked = (measures()["outside"] = [] {
  Driver driver;
  std::vector<Figure> figures;
  for (const outside::Attack& attack : outside::attacks()) {
    QByteArray bytes = attack.bytes();
    forgetPeakMemory();
    double before = processorMs();
    attack.show(bytes);
    QString name = QStringLiteral("outside.") + attack.name;
    figures.push_back({name + ".time", processorMs() - before, "ms"});
    figures.push_back({name + ".memory", peakMegabytes(), "MB"});
  }
  return figures;
}, true);

/// How much of the budget for one file honest art takes, and how long showing it really takes.
const bool budgeted = (measures()["art.budget"] = [] {
  Driver driver;
  auto all = outside::richArt();
  all.emplace_back("pomul", Assets::read("art/chara/pomul.svg"));
  std::vector<Figure> figures;
  for (const auto& [name, bytes] : all) {
    ArtBudget budget;
    Art::parse(bytes, nullptr, &budget);
    figures.push_back({QStringLiteral("art.budget.") + name, 100 * budget.share(), "%"});
    figures.push_back({QStringLiteral("art.show.") + name, medianMs([&] { outside::showArt(bytes); }), "ms"});
  }
  return figures;
}, true);

}  // namespace
