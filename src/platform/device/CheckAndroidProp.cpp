/*
 * Reads a file of key=value lines and puts the value of each known key into its own QString field.
 * The constructor loads the whole text, has it cut into lines by convertStringToArray, and looks
 * each line up in a table that pairs a key with a pointer to the member it fills. Fields without a
 * matching line stay empty.
 */
#include "platform/device/CheckAndroidProp.h"

#include <QFile>

namespace {

struct Property {
  const char* key;
  QString CheckAndroidProp::* field;
};

using Prop = CheckAndroidProp;

// A line belongs to the first key that it begins with. Two keys end in "=" since others go on from
// the same words.
const Property properties[] = {
    {"ro.build.id", &Prop::build_id},
    {"ro.build.display.id", &Prop::build_display_id},
    {"ro.build.version.incremental", &Prop::build_version_incremental},
    {"ro.build.version.sdk", &Prop::build_version_sdk},
    {"ro.build.version.codename", &Prop::build_version_codename},
    {"ro.build.version.release", &Prop::build_version_release},
    {"ro.build.date=", &Prop::build_date},
    {"ro.build.date.utc", &Prop::build_date_utc},
    {"ro.build.type", &Prop::build_type},
    {"ro.build.user", &Prop::build_user},
    {"ro.build.host", &Prop::build_host},
    {"ro.build.tags", &Prop::build_tags},
    {"ro.build.description", &Prop::build_description},
    {"ro.build.fingerprint", &Prop::build_fingerprint},
    {"ro.product.model", &Prop::product_model},
    {"ro.product.brand", &Prop::product_brand},
    {"ro.product.name", &Prop::product_name},
    {"ro.product.device", &Prop::product_device},
    {"ro.product.board", &Prop::product_board},
    {"ro.product.cpu.abi=", &Prop::product_cpu_abi},
    {"ro.product.cpu.abi2", &Prop::product_cpu_abi2},
    {"ro.product.manufacturer", &Prop::product_manufacturer},
    {"ro.product.locale.language", &Prop::product_locale_language},
    {"ro.product.locale.region", &Prop::product_locale_region},
};

}  // namespace

CheckAndroidProp::CheckAndroidProp(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) qDebug("openerror");
  QString text = file.isOpen() ? QString::fromLocal8Bit(file.readAll()) : QString();
  // Tells that some text was read, not that a known key was in it. If the file didn't open, the
  // text is empty and no field is set.
  isSuccess = !text.isEmpty();
  for (const QString& line : convertStringToArray(text)) {
    for (const Property& property : properties) {
      if (!line.startsWith(QLatin1String(property.key))) continue;
      // The value is what stands between the first "=" and the next. A key that comes twice keeps
      // its last value.
      this->*property.field = line.section('=', 1, 1);
      break;
    }
  }
}

// The pair "\r\n" goes first, or each would become two breaks: "a\r\nb\rc" gives a, b, c.
QStringList CheckAndroidProp::convertStringToArray(QString rawdata) {
  return rawdata.replace("\r\n", "\n").replace('\r', '\n').split('\n');
}
